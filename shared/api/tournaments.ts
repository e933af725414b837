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
 * Tournaments as those who run them see them: `/api/tournament/...`. Players are known there by ids of their own, since
 * many have no account, and heroes by their slugs.
 */

export const TOURNAMENT_STATUSES = ['registration', 'active', 'complete', 'cancelled', 'archived'] as const;
export type TournamentStatus = (typeof TOURNAMENT_STATUSES)[number];

export const TOURNAMENT_STAGES = ['swiss', 'groups', 'elimination'] as const;
export type TournamentStage = (typeof TOURNAMENT_STAGES)[number];

export const HostShop = record({
  id: idOrNone,
  name: text,
  /** The shop agreed to be the venue. */
  verified: flag,
  timeZone: optional(text),
});
export type HostShop = Read<typeof HostShop>;

/** How a player who signed up for a tournament is doing in it. */
export const TournamentStanding = record({
  wins: number,
  losses: number,
  draws: number,
  matchPoints: number,
  /** 0 until there is one. */
  rank: number,
  dropped: flag,
  approved: withDefault(flag, true),
});
export type TournamentStanding = Read<typeof TournamentStanding>;

/** GET `/api/tournament/mine`, those that one runs, and `/api/tournament/playing` answer lists of them. */
export const TournamentRow = record(
  {
    id,
    name: text,
    /** One of `TOURNAMENT_STATUSES`, "deleted", or one that is newer than this client. */
    status: text,
    gameType: oneOf(GAME_TYPES, 'DICE_THRONE'),
    /** Of a game that the service doesn't know. */
    customGameName: orNull(text),
    unrated: flag,
    isDemo: flag,
    /** ISO time. */
    startsAt: orNull(date),
    timeZone: optional(text),
    hostShop: orNull(HostShop),
    /** The event of a shop that the tournament belongs to. */
    event: orNull(record({ id: idOrNone, shopId: text })),
    playerCount: number,
    playerCap: orNull(number),
    pendingApprovals: number,
    checkedIn: number,
    entryType: optional(oneOf(['free', 'paid'])),
    entryFee: orNull(record({ cents: givenNumber })),
    formatConfigV2: madeBy(soundFormat),
    /** What the format is called, if it has a name. */
    formatName: optional(text),
    joinCode: text,
    /** The viewer runs it from a shop's pages. */
    storeHub: flag,
    /** The viewer's own role and what it allows; null for everybody else. */
    role: orNull(text),
    isPrimary: optional(flag),
    /** Where it is missing the role decides. */
    viewerCan: optional(orNull(forgiving(list(givenText)))),
    /** Only where the viewer plays. */
    standing: optional(TournamentStanding),
  },
  updatedTournament,
);
export type TournamentRow = Read<typeof TournamentRow>;

/** One that the viewer plays in: its join code leads there. */
export const PlayedTournament = record({ ...TournamentRow.fields, id: idOrNone }, updatedTournament);

export const TournamentPlayer = record({
  id,
  /** Of the account, if the player has one. */
  playerId: orNull(text),
  name: text,
  avatarUrl: orNull(picture),
  /** Signed up at the venue. */
  walkIn: flag,
  /** The seat was handed to a phone that hasn't claimed it yet. */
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
  /** 0 is none. */
  seed: number,
  /** By the ids of the tournament's own fields. */
  customValues: map(either(givenNumber, givenText)),
  entryId: optional(text),
  /** Sent to those who may edit players. */
  contactEmail: optional(text),
});
export type TournamentPlayer = Read<typeof TournamentPlayer>;

export const TournamentTeam = record({
  id,
  name: text,
  /** Ids of players. */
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
    /** The tournament's where it is missing. */
    stage: optional(oneOf(TOURNAMENT_STAGES)),
    player1Id: id,
    /** Null in a bye. */
    player2Id: orNull(text),
    /** In team events, where the players are the first of each team. */
    team1Id: orNull(text),
    team2Id: orNull(text),
    winnerId: orNull(text),
    isDraw: flag,
    /** What the players still have to settle before they play. */
    pendingSteps: text,
    /** What a player reported and the other one has yet to confirm. Both name players by their ids. */
    pendingResult: orNull(record({ reportedBy: text, winnerId: orNull(text), isDraw: flag })),
    pendingTeamResult: orNull(record({ reportedBy: text, winnerTeamId: orNull(text), isDraw: flag })),
    banRollWinnerId: orNull(text),
    banOrderChoice: orNull(order),
    bans: list(record({ by: id, hero: givenText })),
    firstPlayers: list(record({ game: givenNumber, by: id, choice: order })),
    picks: list(heroChoice),
    selections: list(heroChoice),
    /** The heroes of the game that is being played. */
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
    /** It was stored before timers held clocks. */
    isOlder: optional(flag),
    serverNow: number,
    /** Where it is missing the game decides. */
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

/** What the public View Screen shows. */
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
  accent: oneOf(TOURNAMENT_ACCENTS, 'cyan'),
  useShopBranding: flag,
  sponsorSlides: flag,
});
export type TournamentBranding = Read<typeof TournamentBranding>;

export const CustomFieldRecord = record({
  id,
  name: text,
  /** "number", "select" or "team"; any other is for text. */
  type: text,
  options: optional(list(givenText)),
});

/** A tournament that bots play, to show a shop how one is run. */
export const DemoState = record({
  shopId: text,
  shopName: text,
  bots: number,
  humans: number,
  humanCap: number,
  autoplay: record({ seconds: orNull(number) }),
  /** Matches of people that play by itself waits for. */
  waitingOnHumans: number,
  /** ISO time. */
  expiresAt: date,
});
export type DemoState = Read<typeof DemoState>;

export const RESULT_CONFIRM_MODES = ['single', 'both'] as const;
export type ResultConfirmMode = (typeof RESULT_CONFIRM_MODES)[number];

/** What comes next: null when there is nothing to do now. */
export const NEXT_ACTIONS = ['next_round', 'start_top_cut', 'complete'] as const;
export type NextAction = (typeof NEXT_ACTIONS)[number];

/** Whatever the service calls it, there is something to go on with. */
function nextActionOf(value: unknown): NextAction | null {
  if (isOneOf(NEXT_ACTIONS, value)) return value;
  return textOf(value) === '' ? null : 'next_round';
}

/** GET `/api/tournament/tournaments/<id>` */
export const TournamentRecord = record(
  {
    ...TournamentRow.fields,
    /** One of `TOURNAMENT_STAGES`, or one that is newer than this client. */
    stage: withDefault(filledText, 'swiss'),
    /** 0 before the first. */
    currentRound: number,
    totalRounds: orNull(number),
    rounds: list(record({ matches: list(TournamentMatch) })),
    nextAction: madeBy(nextActionOf),
    bracketView: orNull(BracketView),
    groupsView: list(GroupTable),
    /** What the two above are drawn from: it only counts whether there is any. */
    bracket: optional(record({ rounds: list(anything) })),
    groups: optional(list(anything)),
    /** Everybody who is ranked, best first. */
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
    /** What the View Screen asks for on a TV, for those who run the tournament. */
    viewCode: optional(text),
    /** For the primary owner. */
    coOwnerKeys: optional(list(givenText)),
    /** The roles and actions that the viewer may give to others. Where they are missing the viewer's own role decides. */
    viewerAssignableRoles: optional(list(givenText)),
    viewerGrantable: optional(list(givenText)),
    /** The viewer may play the bots of the demo. */
    canSimulate: flag,
    demo: orNull(DemoState),
    expiresAt: optional(date),
  },
  updatedTournament,
);
export type TournamentRecord = Read<typeof TournamentRecord>;

const { name, status, joinCode, lateRegistration, hostShop, entryType, entryFee } = TournamentRecord.fields;

/** As much of it as those read who may want to play. */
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
