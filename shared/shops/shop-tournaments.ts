import { ownValue } from '#shared/lib/records';
import { GLOSSARY } from '#shared/organizer/glossary';

/** Join codes have six letters or digits. */
export function isJoinCode(value: unknown): value is string {
  return typeof value === 'string' && /^[a-z0-9]{6}$/i.test(value);
}

export interface StatusBadge {
  label: string;
  tone: 'gold' | 'cyan' | 'muted';
}

const BADGES: Readonly<Record<string, StatusBadge>> = {
  registration: { label: GLOSSARY.registrationOpen, tone: 'gold' },
  active: { label: GLOSSARY.live, tone: 'cyan' },
  complete: { label: GLOSSARY.complete, tone: 'muted' },
};

/** Null for statuses that players don't see. */
export function tournamentStatusBadge(status: unknown): StatusBadge | null {
  return ownValue(BADGES, status) ?? null;
}

export function tournamentStatusLabel(status: string): string {
  const others = { archived: GLOSSARY.archived, cancelled: GLOSSARY.cancelled };
  return tournamentStatusBadge(status)?.label ?? ownValue<string>(others, status) ?? status;
}

export interface TournamentLink {
  label: string;
  /** Path on the service, without origin. */
  path: string;
  kind: 'signup' | 'watch';
}

/** The service's page to sign up for a tournament or to watch it, or null. */
export function tournamentShortLink(status: unknown, code: unknown): TournamentLink | null {
  if (!isJoinCode(code) || !tournamentStatusBadge(status)) return null;
  return status === 'registration'
    ? { label: GLOSSARY.signUp, path: `/r/${code}`, kind: 'signup' }
    : { label: GLOSSARY.watchStandings, path: `/t/${code}`, kind: 'watch' };
}

export function tournamentJoinPath({ id }: { id: string }): string {
  return `/tournament/join/${encodeURIComponent(id)}`;
}

export function isListedTournament({ name, status }: { name: string; status: string }): boolean {
  return name !== '' && tournamentStatusBadge(status) !== null;
}
