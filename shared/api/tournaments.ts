import { GAME_TYPES } from '#shared/games/game-types';
import {
  anything,
  date,
  either,
  filledText,
  flag,
  forgiving,
  givenNumber,
  givenText,
  id,
  idOrNone,
  list,
  madeBy,
  map,
  number,
  oneOf,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { soundFormat } from '#shared/tournament/formats/sound-format';
import { updatedMatch, updatedTimer, updatedTournament } from './older-tournaments';
import { ExtraTurnsRule, RoundClock } from './round-clocks';
import { BracketView, GroupTable } from './tournament-boards';

/**
 * Tournaments as their organizers see them: `/api/tournament/...`. Players have ids of their own there, because many
 * have no account. Heroes are identified by their slugs.
 */

export const TOURNAMENT_STATUSES = ['registration', 'active', 'complete', 'cancelled', 'archived'] as const;
export type TournamentStatus = (typeof TOURNAMENT_STATUSES)[number];

export const TOURNAMENT_STAGES = ['swiss', 'groups', 'elimination'] as const;
export type TournamentStage = (typeof TOURNAMENT_STAGES)[number];

export const HostShop = record({
  id: idOrNone,
  name: text,
  /** Whether the shop has agreed to be the venue. */
  verified: flag,
  timeZone: optional(text),
});
export type HostShop = Read<typeof HostShop>;

/** How a signed-up player is doing in a tournament. */
export const TournamentStanding = record({
  wins: number,
  losses: number,
  draws: number,
  matchPoints: number,
  /** 0 until the player is ranked. */
  rank: number,
  dropped: flag,
  approved: withDefault(flag, true),
});
export type TournamentStanding = Read<typeof TournamentStanding>;

/** GET `/api/tournament/mine` (organized by the viewer) and `/api/tournament/playing` return lists of these. */
export const TournamentRow = record(
  {
    id,
    name: text,
    /** One of `TOURNAMENT_STATUSES`, "deleted", or one added later. */
    status: text,
    gameType: oneOf(GAME_TYPES, 'DICE_THRONE'),
    /** The name of a game that the service doesn't know. */
    customGameName: orNull(text),
    unrated: flag,
    isDemo: flag,
    /** ISO time. */
    startsAt: orNull(date),
    timeZone: optional(text),
    hostShop: orNull(HostShop),
    /** The shop event that the tournament belongs to. */
    event: orNull(record({ id: idOrNone, shopId: text })),
    playerCount: number,
    playerCap: orNull(number),
    pendingApprovals: number,
    checkedIn: number,
    entryType: optional(oneOf(['free', 'paid'])),
    entryFee: orNull(record({ cents: givenNumber })),
    formatConfigV2: madeBy(soundFormat),
    /** The name of the format, if it has one. */
    formatName: optional(text),
    joinCode: text,
    /** The viewer runs the tournament from the store hub. */
    storeHub: flag,
    /** The viewer's role and permissions; null for everybody who isn't an organizer. */
    role: orNull(text),
    isPrimary: optional(flag),
    /** If it is missing, the permissions of the role apply. */
    viewerCan: optional(orNull(forgiving(list(givenText)))),
    /** Only set if the viewer plays in the tournament. */
    standing: optional(TournamentStanding),
  },
  updatedTournament,
);
export type TournamentRow = Read<typeof TournamentRow>;

/** A tournament that the viewer plays in. The id may be missing, because links use the join code. */
export const PlayedTournament = record({ ...TournamentRow.fields, id: idOrNone }, updatedTournament);

export const TournamentPlayer = record({
  id,
  /** The id of the player's account, if there is one. */
  playerId: orNull(text),
  name: text,
  avatarUrl: orNull(picture),
  /** Signed up at the venue. */
  walkIn: flag,
  /** The seat was handed over by link, and the player's phone hasn't claimed it yet. */
  pendingLink: flag,
  wins: number,
  losses: number,
  draws: number,
  roster: list(givenText),
  lockedHeroes: list(givenText),
  playedHeroes: list(givenText),
  checkedIn: flag,
  dropped: flag,
  approved: withDefault(flag, true),
  /** 0 for no seed. */
  seed: number,
  /** Values of the tournament's custom fields: field id → value. */
  customValues: map(either(givenNumber, givenText)),
  entryId: optional(text),
  /** Only sent to organizers who may edit players. */
  contactEmail: optional(text),
});
export type TournamentPlayer = Read<typeof TournamentPlayer>;

export const TournamentTeam = record({
  id,
  name: text,
  /** Player ids. */
  members: list(givenText),
  approved: withDefault(flag, true),
  wins: number,
  losses: number,
  draws: number,
});
export type TournamentTeam = Read<typeof TournamentTeam>;

const order = oneOf(['first', 'second']);
const heroChoice = record({ by: id, hero: givenText, game: givenNumber });

export const TournamentGame = record({
  gameNumber: givenNumber,
  winnerId: orNull(text),
  isDraw: flag,
  player1Character: orNull(text),
  player2Character: orNull(text),
  player1HealthRemaining: orNull(number),
  player2HealthRemaining: orNull(number),
  timeCalled: flag,
});
export type TournamentGame = Read<typeof TournamentGame>;

export const TournamentMatch = record(
  {
    id,
    table: orNull(number),
    status: oneOf(['open', 'complete'], 'open'),
    /** If it is missing, the tournament's stage applies. */
    stage: optional(oneOf(TOURNAMENT_STAGES)),
    player1Id: id,
    /** Null for a bye. */
    player2Id: orNull(text),
    /** Set in team events. `player1Id` and `player2Id` are then the first members of the teams. */
    team1Id: orNull(text),
    team2Id: orNull(text),
    winnerId: orNull(text),
    isDraw: flag,
    /** The steps that the players have to complete before the game. */
    pendingSteps: text,
    /** A result reported by one player that the other hasn't confirmed yet. Players are identified by id. */
    pendingResult: orNull(record({ reportedBy: text, winnerId: orNull(text), isDraw: flag })),
    pendingTeamResult: orNull(record({ reportedBy: text, winnerTeamId: orNull(text), isDraw: flag })),
    banRollWinnerId: orNull(text),
    banOrderChoice: orNull(order),
    bans: list(record({ by: id, hero: givenText })),
    firstPlayers: list(record({ game: givenNumber, by: id, choice: order })),
    picks: list(heroChoice),
    selections: list(heroChoice),
    /** The heroes of the current game. */
    player1Character: orNull(text),
    player2Character: orNull(text),
    games: list(TournamentGame),
  },
  updatedMatch,
);
export type TournamentMatch = Read<typeof TournamentMatch>;

export const TournamentTimer = record(
  {
    clock: RoundClock,
    /** The timer was stored in the older form, without a `clock`. */
    isOlder: optional(flag),
    serverNow: number,
    /** If it is missing, the game's default applies. */
    extraTurnsRule: optional(ExtraTurnsRule),
    extraTurnsLabel: text,
  },
  updatedTimer,
);
export type TournamentTimer = Read<typeof TournamentTimer>;

export const BanList = record({
  characters: list(givenText),
  cards: list(givenText),
  rules: list(givenText),
});
export type BanList = Read<typeof BanList>;

export const VIEW_LAYOUTS = ['pairings', 'standings', 'break'] as const;
export type ViewLayout = (typeof VIEW_LAYOUTS)[number];

/** The settings of the public View Screen. */
export const ViewSettings = record({
  layout: oneOf(VIEW_LAYOUTS, 'pairings'),
  showMatches: withDefault(flag, true),
  showStandings: flag,
  showTopTable: flag,
  showSponsors: flag,
  pinnedAnnouncement: orNull(text),
});
export type ViewSettings = Read<typeof ViewSettings>;

export const TOURNAMENT_ACCENTS = ['cyan', 'magenta', 'orange', 'gold'] as const;
export type TournamentAccent = (typeof TOURNAMENT_ACCENTS)[number];

export const TournamentBranding = record({
  bannerUrl: orNull(picture),
  iconUrl: orNull(picture),
  sponsorUrls: list(givenText),
  tagline: text,
  /** One of `TOURNAMENT_ACCENTS`, or one that is newer than this client. */
  accent: withDefault(filledText, 'cyan'),
  useShopBranding: flag,
  sponsorSlides: flag,
});
export type TournamentBranding = Read<typeof TournamentBranding>;

export const CustomFieldRecord = record({
  id,
  name: text,
  /** "number", "select" or "team"; any other value is a text field. */
  type: text,
  options: optional(list(givenText)),
});

/** A tournament played by bots, for demonstrations to shops. */
export const DemoState = record({
  shopId: text,
  shopName: text,
  bots: number,
  humans: number,
  humanCap: number,
  autoplay: record({ seconds: orNull(number) }),
  /** The number of human matches for which the automatic play is waiting. */
  waitingOnHumans: number,
  /** ISO time. */
  expiresAt: date,
});
export type DemoState = Read<typeof DemoState>;

export const RESULT_CONFIRM_MODES = ['single', 'both'] as const;
export type ResultConfirmMode = (typeof RESULT_CONFIRM_MODES)[number];

/** The next step of the tournament; null if nothing can be done now. */
export const NEXT_ACTIONS = ['next_round', 'start_top_cut', 'complete'] as const;
export type NextAction = (typeof NEXT_ACTIONS)[number];

/** An unknown action counts as "next_round". */
function nextActionOf(value: unknown): NextAction | null {
  if (isOneOf(NEXT_ACTIONS, value)) return value;
  return textOf(value) === '' ? null : 'next_round';
}

/** GET `/api/tournament/tournaments/<id>` */
export const TournamentRecord = record(
  {
    ...TournamentRow.fields,
    /** One of `TOURNAMENT_STAGES`, or one added later. */
    stage: withDefault(filledText, 'swiss'),
    /** 0 before the first round. */
    currentRound: number,
    totalRounds: orNull(number),
    rounds: list(record({ matches: list(TournamentMatch) })),
    nextAction: madeBy(nextActionOf),
    bracketView: orNull(BracketView),
    groupsView: list(GroupTable),
    /** The raw data of the board and the groups above. Only its presence is checked. */
    bracket: optional(record({ rounds: list(anything) })),
    groups: optional(list(anything)),
    /** All ranked players, best first. */
    standings: list(
      record({ rank: number, id, name: text, record: text, points: number, prize: optional(text) }),
    ),
    timer: TournamentTimer,
    players: list(TournamentPlayer),
    teams: list(TournamentTeam),
    waitlist: list(record({ id, name: text })),
    banList: BanList,
    prizeList: list(record({ place: givenNumber, label: text })),
    customFields: list(CustomFieldRecord),
    requireApproval: withDefault(flag, true),
    lateRegistration: flag,
    resultConfirmMode: oneOf(RESULT_CONFIRM_MODES, 'single'),
    allowSelfLeave: withDefault(flag, true),
    checkInOpen: flag,
    viewSettings: ViewSettings,
    /** Oldest first. */
    announcements: list(record({ message: text, sentAt: date })),
    branding: TournamentBranding,
    /** The code that opens the View Screen on a TV. Only sent to organizers. */
    viewCode: optional(text),
    /** Only sent to the primary owner. */
    coOwnerKeys: optional(list(givenText)),
    /**
     * The roles and actions that the viewer may grant. If they are missing, they are derived from the viewer's own
     * role.
     */
    viewerAssignableRoles: optional(list(givenText)),
    viewerGrantable: optional(list(givenText)),
    /** Whether the viewer may let the bots of the demo play. */
    canSimulate: flag,
    demo: orNull(DemoState),
    expiresAt: optional(date),
  },
  updatedTournament,
);
export type TournamentRecord = Read<typeof TournamentRecord>;

const { name, status, joinCode, lateRegistration, hostShop, entryType, entryFee } = TournamentRecord.fields;

/** The fields that somebody needs who wants to join. */
export const JoinableTournament = record({
  name,
  status,
  joinCode,
  lateRegistration,
  hostShop,
  entryType,
  entryFee,
});
export type JoinableTournament = Read<typeof JoinableTournament>;
