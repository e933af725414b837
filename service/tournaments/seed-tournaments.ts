import type { TournamentStatus } from '#shared/api/tournaments';
import type { GameType } from '#shared/games/game-types';
import type { TournamentRole } from '#shared/permissions/domains';
import type { FormatPresetId } from '#shared/tournament/formats/format-config';
import type { Cast } from '../players/players';
import type { Tournament } from './tournament';

type Named = keyof Cast;

/** Describes a sample tournament and how far it has been played. */
export interface TournamentSeed
  extends Partial<Pick<Tournament, 'playerCap' | 'prizes' | 'lateRegistration' | 'checkIn'>> {
  id: string;
  name: string;
  owner: Named;
  startsInHours: number;
  preset?: FormatPresetId;
  gameType?: GameType;
  staff?: Partial<Record<Named, TournamentRole>>;
  invited?: Partial<Record<Named, TournamentRole>>;
  /** Players with an account, and the number of guests without one. */
  playing?: readonly Named[];
  guests?: number;
  /** How many players, counted from the end, still need approval. */
  unapproved?: number;
  /** The number of guests on the waiting list. */
  waiting?: number;
  shop?: string;
  /** True if the shop hasn't approved the tournament yet. */
  isVenuePending?: boolean;
  /** The id of the shop's event that the tournament belongs to. It then starts at the time of the event. */
  event?: string;
  feeCents?: number;
  /** The number of finished rounds, and of finished tables in the next one. */
  rounds?: number;
  tables?: number;
  /** True if a player at the last table has reported a result that the opponent hasn't confirmed. */
  hasClaim?: boolean;
  /** For how many minutes the round clock has been running. */
  minutesPlayed?: number;
  /** True if there is a helper link, which older tournaments used before organizers could be invited. */
  hasHelperLink?: boolean;
  /** The final status. For "complete" and "archived" the tournament is played to its end first. */
  end?: Exclude<TournamentStatus, 'registration' | 'active'>;
  isDemo?: boolean;
}

const PRIZES = [
  { place: 1, label: 'The good dice tray' },
  { place: 2, label: '$25 of store credit' },
  { place: 3, label: 'A mug that says 3rd' },
];

export const TOURNAMENT_SEEDS: readonly TournamentSeed[] = [
  {
    id: 'paper-crown-open',
    name: 'Paper Crown Open',
    owner: 'juniper',
    startsInHours: -2,
    preset: 'qualifier_elim',
    shop: 'ninth-pip',
    event: 'paper-crown-open',
    staff: { hollis: 'scorekeeper', lou: 'venue' },
    playing: ['otto', 'wren', 'thistle', 'saffron'],
    guests: 13,
    rounds: 2,
    tables: 3,
    hasClaim: true,
    minutesPlayed: 12,
    hasHelperLink: true,
    prizes: PRIZES,
    lateRegistration: true,
  },
  {
    id: 'lantern-cup',
    name: 'The Lantern Cup',
    owner: 'marlo',
    startsInHours: 5 * 24,
    shop: 'crooked-lantern',
    event: 'lantern-cup',
    staff: { hollis: 'scorekeeper' },
    invited: { juniper: 'host' },
    playing: ['pim', 'basil', 'otto'],
    guests: 6,
    playerCap: 32,
    unapproved: 2,
  },
  {
    id: 'velvet-pawn',
    name: 'Velvet Pawn Invitational',
    owner: 'juniper',
    startsInHours: 3,
    shop: 'ninth-pip',
    staff: { hollis: 'scorekeeper' },
    playing: ['wren', 'fern', 'saffron', 'basil'],
    guests: 8,
    playerCap: 12,
    waiting: 3,
    feeCents: 1500,
    prizes: PRIZES,
    checkIn: 'open',
  },
  {
    id: 'kettle-and-castle',
    name: 'Kettle & Castle',
    owner: 'juniper',
    startsInHours: -1,
    preset: 'groups_topcut',
    shop: 'badger-and-bishop',
    isVenuePending: true,
    playing: ['pim'],
    guests: 11,
    rounds: 1,
    tables: 2,
  },
  {
    id: 'two-by-two',
    name: 'Two by Two',
    owner: 'juniper',
    startsInHours: -1,
    preset: 'teams_2v2',
    guests: 12,
    rounds: 1,
    tables: 1,
  },
  {
    id: 'inkwell-evening',
    name: 'Inkwell Evening',
    owner: 'otto',
    startsInHours: -1,
    preset: 'custom',
    gameType: 'LORCANA',
    playing: ['juniper'],
    guests: 7,
    rounds: 1,
  },
  {
    id: 'spring-thaw',
    name: 'Spring Thaw',
    owner: 'juniper',
    startsInHours: -7 * 24,
    preset: 'lockout_national',
    playing: ['wren', 'otto'],
    guests: 10,
    end: 'complete',
    prizes: PRIZES,
  },
  {
    id: 'rained-off',
    name: 'Rooftop Rumble',
    owner: 'juniper',
    startsInHours: -3 * 24,
    guests: 3,
    end: 'cancelled',
  },
  {
    id: 'long-auction',
    name: 'The Long Auction',
    owner: 'marlo',
    startsInHours: -6 * 24,
    shop: 'late-bid',
    guests: 12,
    feeCents: 1000,
    end: 'complete',
  },
  {
    id: 'first-frost',
    name: 'First Frost',
    owner: 'juniper',
    startsInHours: -90 * 24,
    preset: 'single_hero',
    guests: 8,
    end: 'archived',
  },
  {
    id: 'pip-showcase',
    name: 'DEMO — The Ninth Pip Showcase',
    owner: 'hollis',
    startsInHours: 0,
    shop: 'ninth-pip',
    playing: ['fern'],
    guests: 15,
    rounds: 1,
    isDemo: true,
  },
];
