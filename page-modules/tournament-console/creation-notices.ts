import type { TournamentRecord } from '#shared/api/tournaments';

const NAMES = ['fee-not-set', 'host-shop-refused'] as const;
type NoticeName = (typeof NAMES)[number];

interface Notice {
  tournamentId: string;
  text: string;
}

/** Global, because some hosts mount a new console for a newly created tournament. */
const notices = new Map<NoticeName, Notice>();

/** Remembers a setting that failed while the tournament was being created. The notice is shown in that tournament. */
export function keepNotice(name: NoticeName, notice: Notice): void {
  notices.set(name, notice);
}

/** Notices of this tournament, except those whose setting has been set since. */
export function noticesOf({
  id,
  entryFee,
  hostShop,
}: TournamentRecord): { name: NoticeName; text: string }[] {
  const isSetNow = { 'fee-not-set': entryFee !== null, 'host-shop-refused': hostShop !== null };
  return NAMES.flatMap((name) => {
    const notice = notices.get(name);
    return notice?.tournamentId === id && !isSetNow[name] ? [{ name, text: notice.text }] : [];
  });
}
