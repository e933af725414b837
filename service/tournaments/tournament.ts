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

/** Somebody on the list of a tournament. */
export interface Entrant {
  readonly id: string;
  name: string;
  /** Null for guests, who have no account. */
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
  /** Opens the seat on the phone that it was handed to. */
  claimCode: string | null;
}

export interface Team {
  readonly id: string;
  name: string;
  members: Entrant[];
}

/** Who waits for a seat: a player or, with two members, a team. */
export interface Waiting {
  readonly id: string;
  name: string;
  members: Entrant[];
}

/** What a player or a team pays for the seats. */
export interface PaidEntry {
  readonly id: string;
  entrants: Entrant[];
  method: EntryMethod;
  state: 'paid' | 'pending_payment' | 'refunded' | 'refund_pending';
  amountCents: number;
  readonly enteredAt: Date;
  refundedAt: Date | null;
  /** Until when a seat is kept that isn't paid yet. */
  heldUntil: Date | null;
}

/** What the players settled of a match and how its games ended. */
export type MatchPlay = Omit<MatchState, 'format' | 'stage' | 'p1' | 'p2'>;

interface MatchOutcome {
  winnerId: string | null;
  isDraw: boolean;
  /** Who has played it, by entrant id, where somebody else has the seat by now; null for guests. */
  playedBy?: Map<string, PlayerRecord | null>;
}

export interface Match {
  readonly id: string;
  readonly pairedAt: Date;
  table: number | null;
  readonly stage: TournamentStage;
  /** Players or, in team events, teams. Nobody on the other side is a bye. */
  readonly sides: readonly [string, string | null];
  play: MatchPlay;
  result: MatchOutcome | null;
  /** What one of its players says of the game, until the other agrees. */
  claim: { by: Entrant; report: GameReport } | null;
}

export interface Organizer {
  readonly player: PlayerRecord;
  role: TournamentRole;
  grants: StaffGrants;
  isPrimary: boolean;
  /** Invited, and hasn't accepted yet. */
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
  /** Once check-in has been opened, only those who are checked in are paired. */
  checkIn: 'unused' | 'open' | 'closed';

  readonly joinCode: string;
  readonly viewCode: string;
  /** Handed to those who run the tournament without an account elsewhere. They decide nothing here. */
  ownerKey: string;
  helperKeys: string[];
  staff: Organizer[];

  host: { shop: Shop; isVerified: boolean } | null;
  event: ShopEvent | null;
  /** The event was made for the tournament, and goes with it. */
  bringsEvent: boolean;
  entryFeeCents: number | null;
  entries: PaidEntry[];

  entrants: Entrant[];
  teams: Team[];
  waitlist: Waiting[];

  rounds: Match[][];
  /** Those before a top cut. */
  roundCount: number | null;
  /** Ids of who plays in each group. */
  groups: string[][] | null;
  /** Ids of those in the elimination stage, best first, once it has begun. */
  cut: string[] | null;

  clock: RoundClockState;
  /** The length of rounds to come. Time that is added to one changes nothing of the next. */
  roundMinutes: number;
  view: ViewSettings;
  branding: TournamentBranding;
  /** Oldest first. */
  announcements: { message: string; sentAt: Date }[];
  readonly demo: Demo | null;
}

/** Replaces the name of an erased player, also within the name of their team, and deletes their address. */
export function forgetPlayer({ entrants, entries, teams }: Tournament, player: PlayerRecord): void {
  for (const team of teams) {
    const own = team.members.find((one) => one.player === player);
    if (own) team.name = team.name.replace(own.name, DELETED_PLAYER_NAME);
  }
  // The entries also hold players who were taken off the list.
  for (const entrant of [...entrants, ...entries.flatMap((entry) => entry.entrants)]) {
    if (entrant.player === player) Object.assign(entrant, { name: player.displayName, contactEmail: '' });
  }
}

const CLOSED: readonly TournamentStatus[] = ['complete', 'cancelled', 'archived'];
export const isClosed = ({ status }: Tournament) => CLOSED.includes(status);
export const isTeamEvent = ({ format }: Tournament) => format.teamSize === 2;

/** By whose clocks a tournament is told: those of its place, if it has one. */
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

/** Gives the seat to somebody else, who goes on from there: what was played stays the one's who played it. */
export function handOver(tournament: Tournament, entrant: Entrant, newcomer: Partial<Entrant>): void {
  for (const { sides, result } of tournament.rounds.flat()) {
    const isOwn = sides.some((side) => playersOf(tournament, side ?? '').includes(entrant));
    if (!result || !isOwn) continue;
    result.playedBy ??= new Map();
    if (!result.playedBy.has(entrant.id)) result.playedBy.set(entrant.id, entrant.player);
  }
  Object.assign(entrant, newcomer);
}

/** The players on one side of a match; the first speaks for a team. */
export function playersOf(tournament: Tournament, side: string): Entrant[] {
  const team = teamOf(tournament, side);
  const entrant = entrantOf(tournament, side);
  return team?.members ?? (entrant ? [entrant] : []);
}
