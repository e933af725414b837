import { DELETED_PLAYER_NAME } from '#shared/account/deleted-players';
import type { PlayerRecord } from '#shared/api/players';
import type { EntryMethod } from '#shared/api/tournament-calls';
import type {
  BanList,
  ResultConfirmMode,
  TournamentBranding,
  TournamentStage,
  TournamentStatus,
  ViewSettings,
} from '#shared/api/tournaments';
import type { GameType } from '#shared/games/game-types';
import type { TournamentRole } from '#shared/permissions/domains';
import type { StaffGrants } from '#shared/permissions/staff-permissions';
import { eventTimeZone, type TimeZone } from '#shared/times/zones';
import type { RoundClockState } from '#shared/tournament/clock/round-clock';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import type { PrizeRow } from '#shared/tournament/formats/prizes';
import type { GameReport } from '#shared/tournament/matches/match-actions';
import type { MatchState } from '#shared/tournament/matches/match-state';
import type { CustomField } from '#shared/tournament/setup/custom-fields';
import type { Shop, ShopEvent } from '../shops/shop';

/** A player in a tournament. */
export interface Entrant {
  readonly id: string;
  name: string;
  /** Null for guests without an account. */
  player: PlayerRecord | null;
  isWalkIn: boolean;
  isBot: boolean;
  roster: string[];
  lockedHeroes: readonly string[];
  playedHeroes: readonly string[];
  isApproved: boolean;
  isCheckedIn: boolean;
  isDropped: boolean;
  seed: number | null;
  customValues: Record<string, number | string>;
  contactEmail: string;
  /** The code in the link with which this entry was handed to a player's phone. */
  claimCode: string | null;
}

export interface Team {
  readonly id: string;
  name: string;
  members: Entrant[];
}

/** An entry on the waiting list: one player, or two for a team. */
export interface Waiting {
  readonly id: string;
  name: string;
  members: Entrant[];
}

/** The payment for the seat of a player or team. */
export interface PaidEntry {
  readonly id: string;
  entrants: Entrant[];
  method: EntryMethod;
  state: 'paid' | 'pending_payment' | 'refunded' | 'refund_pending';
  amountCents: number;
  readonly enteredAt: Date;
  refundedAt: Date | null;
  /** For unpaid seats: when they are released. */
  heldUntil: Date | null;
}

/** The steps and games of a match so far. */
export type MatchPlay = Omit<MatchState, 'format' | 'stage' | 'p1' | 'p2'>;

interface MatchOutcome {
  winnerId: string | null;
  isDraw: boolean;
  /** Entrant id → who actually played the match, if somebody else has taken over the seat since. Null for guests. */
  playedBy?: Map<string, PlayerRecord | null>;
}

export interface Match {
  readonly id: string;
  readonly pairedAt: Date;
  table: number | null;
  readonly stage: TournamentStage;
  /** Ids of entrants or, in team events, of teams. The second one is null for a bye. */
  readonly sides: readonly [string, string | null];
  play: MatchPlay;
  result: MatchOutcome | null;
  /** A result that one player has reported and the opponent hasn't confirmed. */
  claim: { by: Entrant; report: GameReport } | null;
}

export interface Organizer {
  readonly player: PlayerRecord;
  role: TournamentRole;
  grants: StaffGrants;
  isPrimary: boolean;
  /** True until the organizer accepts the invitation. */
  isPending: boolean;
  readonly invitedAt: Date;
}

export interface Demo {
  shop: Shop;
  expiresAt: Date;
  autoplaySeconds: number | null;
}

export interface Tournament {
  readonly id: string;
  name: string;
  status: TournamentStatus;
  readonly gameType: GameType;
  readonly customGameName: string | null;
  readonly isUnrated: boolean;
  startsAt: Date | null;
  readonly createdAt: Date;
  playerCap: number | null;
  format: FormatConfigV2;
  banList: BanList;
  prizes: PrizeRow[];
  readonly customFields: readonly CustomField[];

  requireApproval: boolean;
  lateRegistration: boolean;
  allowSelfLeave: boolean;
  resultConfirmMode: ResultConfirmMode;
  /** After check-in has been opened, only players who have checked in are paired. */
  checkIn: 'unused' | 'open' | 'closed';

  readonly joinCode: string;
  readonly viewCode: string;
  /**
   * Keys for other clients that open the console by a link instead of an account. This service stores them, but they
   * give no permissions here.
   */
  ownerKey: string;
  helperKeys: string[];
  staff: Organizer[];

  host: { shop: Shop; isVerified: boolean } | null;
  event: ShopEvent | null;
  /** True if the event was created for the tournament and must be removed with it. */
  bringsEvent: boolean;
  entryFeeCents: number | null;
  entries: PaidEntry[];

  entrants: Entrant[];
  teams: Team[];
  waitlist: Waiting[];

  rounds: Match[][];
  /** The number of rounds before a top cut. */
  roundCount: number | null;
  /** The ids of the contestants in each group. */
  groups: string[][] | null;
  /** The ids of the contestants in the elimination stage, best first; null until it begins. */
  cut: string[] | null;

  clock: RoundClockState;
  /** The length of future rounds. Adding time to the clock only affects the current one. */
  roundMinutes: number;
  view: ViewSettings;
  branding: TournamentBranding;
  /** Oldest first. */
  announcements: { message: string; sentAt: Date }[];
  readonly demo: Demo | null;
}

/** Replaces the name of an erased player, including in the name of their team, and deletes their e-mail address. */
export function forgetPlayer({ entrants, entries, teams }: Tournament, player: PlayerRecord): void {
  for (const team of teams) {
    const own = team.members.find((one) => one.player === player);
    if (own) team.name = team.name.replace(own.name, DELETED_PLAYER_NAME);
  }
  // Entries also refer to players who have been removed from the list.
  for (const entrant of [...entrants, ...entries.flatMap((entry) => entry.entrants)]) {
    if (entrant.player === player) Object.assign(entrant, { name: player.displayName, contactEmail: '' });
  }
}

const CLOSED: readonly TournamentStatus[] = ['complete', 'cancelled', 'archived'];
export const isClosed = ({ status }: Tournament) => CLOSED.includes(status);
export const isTeamEvent = ({ format }: Tournament) => format.teamSize === 2;

/** The time zone of the event or host shop; null without either. */
export function timeZoneOf({ event, host }: Tournament): TimeZone | null {
  const shop = event?.shop ?? host?.shop;
  return shop ? eventTimeZone(event ?? {}, shop) : null;
}

export function stageOf({ cut, groups }: Tournament): TournamentStage {
  if (cut) return 'elimination';
  return groups ? 'groups' : 'swiss';
}

export const openMatches = ({ rounds }: Tournament) => rounds.at(-1)?.filter(({ result }) => !result) ?? [];
export const teamOf = ({ teams }: Tournament, id: string) => teams.find((team) => team.id === id) ?? null;
export const entrantOf = ({ entrants }: Tournament, id: string) =>
  entrants.find((one) => one.id === id) ?? null;
export const entryOf = ({ entries }: Tournament, entrant: Entrant) =>
  entries.findLast(({ entrants }) => entrants.includes(entrant)) ?? null;

/** Gives the entry to another player. Matches so far still count for the one who played them. */
export function handOver(tournament: Tournament, entrant: Entrant, newcomer: Partial<Entrant>): void {
  for (const { sides, result } of tournament.rounds.flat()) {
    const isOwn = sides.some((side) => playersOf(tournament, side ?? '').includes(entrant));
    if (!result || !isOwn) continue;
    result.playedBy ??= new Map();
    if (!result.playedBy.has(entrant.id)) result.playedBy.set(entrant.id, entrant.player);
  }
  Object.assign(entrant, newcomer);
}

/** The players of one side; the first one represents a team. */
export function playersOf(tournament: Tournament, side: string): Entrant[] {
  const team = teamOf(tournament, side);
  const entrant = entrantOf(tournament, side);
  return team?.members ?? (entrant ? [entrant] : []);
}
