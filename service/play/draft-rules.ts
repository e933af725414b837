/*
 * Runs a draft between two players as a state machine: enter starts a phase with its timer, and a
 * move or the timer leads to the next. An open draft goes through rosters, ban roll, two bans,
 * order roll, order choice, picks and confirmation. A blind one goes from the rosters straight to
 * the confirmation, and a random one starts with the pick from drawn offers. All end with the
 * reveal. The functions share one mutable state object.
 */
import type { DraftPlayer, DraftRoll, DraftState } from '#shared/api/drafts';
import { SECOND_MS } from '#shared/lib/dates';
import { DraftMode, RANDOM_DRAFT_OFFER } from '#shared/lobby/draft-modes';
import type { DraftPhase } from '#shared/lobby/draft-phases';
import { isBlindDraft, remainingRoster, rosterLimit } from '#shared/lobby/draft-turns';
import type { Clock } from '../core/clock';

/** The time limit of each phase; for rolls and the reveal, how long they are shown. */
const PHASE_SECONDS: Readonly<Partial<Record<DraftPhase, number>>> = {
  ROSTER_SELECT: 60,
  BAN_ROLL: 3,
  BAN_PHASE: 20,
  ORDER_ROLL: 3,
  ORDER_CHOICE: 15,
  PICK_PHASE: 30,
  CONFIRM: 30,
  REVEAL: 6,
};
const TIE_SECONDS = 2;

export interface Drafter {
  id: string;
  displayName: string;
  /** Ids of decks, or slugs of heroes, that the player chose before the draft. */
  roster: readonly string[];
  collection: readonly string[];
}

interface DraftOptions {
  players: readonly [Drafter, Drafter];
  mode: DraftMode;
  /** The decks by id, for a draft of decks. */
  decks?: DraftState['decks'];
  time: Clock;
  /** Returns a number from 1 to 6. */
  rollDie(): number;
  draw<T>(from: readonly T[]): T | undefined;
  /**
   * First called while startDraft is still running, so before the caller has the returned draft.
   */
  onChange(): void;
  /**
   * Called at most once, after the last onChange.
   */
  onDone(result: DraftResult): void;
}

export interface DraftResult {
  /** Player id → the hero or deck that the player plays. */
  picks: Readonly<Record<string, string>>;
  /**
   * Includes a ban of a rival's only item, although that item stays playable.
   */
  bans: readonly string[];
  /** Everything that the players brought, including banned and unused items. */
  brought: readonly string[];
  /**
   * Missing if the draft had no choice of order.
   */
  firstPlayerId?: string;
}

/** Makes a move. Returns the reason if it isn't allowed. */
type Move<Args extends unknown[] = []> = (playerId: string, ...args: Args) => string | undefined;

const NOT_YOUR_TURN = "It isn't your turn.";
const NOT_ON_OFFER = 'That one is not on offer.';

/**
 * Runs one draft from the first choice to the reveal. When a player's time is up, it makes a random legal move for
 * them.
 */
export function startDraft(options: DraftOptions) {
  const { mode, time, rollDie, draw, onChange, onDone } = options;
  const isBlind = isBlindDraft({ selectionMode: mode });
  const state: DraftState = {
    phase: 'WAITING',
    selectionMode: mode,
    ...(options.decks && { itemKind: 'deck' }),
    players: options.players.map(
      ({ id, displayName, roster, collection }): DraftPlayer => ({
        id,
        displayName,
        roster: [...roster],
        collection: [...collection],
        bannedCharacterId: null,
        pickedCharacterId: null,
        confirmed: false,
      }),
    ),
    banFirstPlayerId: null,
    orderChoicePlayerId: null,
    pickOrder: [],
    currentPickerIndex: 0,
    bannedCharacterIds: [],
    banRollResults: [],
    orderRollResults: [],
    timerEndsAt: null,
    decks: options.decks ?? {},
  };
  let stopTimer = () => {};
  // Counts turns instead of banned items, because a turn in which nothing could be banned must
  // also count.
  let bansMade = 0;

  const limitOf = (player: DraftPlayer) => rosterLimit(state, player);
  const playerOf = (id: string | null) => state.players.find((player) => player.id === id);
  // For an id that isn't in the draft this finds the first player, so moves must also check whose
  // turn it is.
  const rivalOf = (id: string | null) => state.players.find((player) => player.id !== id);
  const choicesOf = (player: DraftPlayer) =>
    mode === DraftMode.RANDOM ? (player.offers ?? []) : remainingRoster(player);

  function enter(phase: DraftPhase, onTimeUp: () => void, seconds = PHASE_SECONDS[phase] ?? 0): void {
    // The old timer must go first, or it would fire in the new phase. onChange comes last so that
    // listeners see the new phase with its end time.
    stopTimer();
    Object.assign(state, { phase, timerEndsAt: time.now().getTime() + seconds * SECOND_MS });
    stopTimer = time.after(seconds * SECOND_MS, onTimeUp);
    onChange();
  }

  function bring(player: DraftPlayer, item: string): void {
    player.roster.push(item);
    // In a blind draft, the item brought is also the pick.
    if (isBlind) choose(player, item);
  }

  function choose(player: DraftPlayer, item: string): void {
    player.pickedCharacterId = item;
    player.hasPicked = true;
  }

  function selectRosters(): void {
    enter('ROSTER_SELECT', () => {
      for (const player of state.players) {
        while (player.roster.length < limitOf(player)) {
          const item = draw(player.collection.filter((hero) => !player.roster.includes(hero)));
          // A collection smaller than the limit is used up before the roster is full.
          if (!item) break;
          bring(player, item);
        }
      }
      afterRosters();
    });
  }

  const haveRosters = () => state.players.every((player) => player.roster.length >= limitOf(player));
  const afterRosters = () => (isBlind ? confirm() : rollFor('BAN_ROLL'));

  /** Both players roll until one roll is higher; a tie is shown for a moment before the next roll. */
  function rollFor(phase: 'BAN_ROLL' | 'ORDER_ROLL'): void {
    const rolls: DraftRoll[] = state.players.map(({ id }) => ({ playerId: id, roll: rollDie() }));
    const [one, other] = rolls;
    if (phase === 'BAN_ROLL') state.banRollResults = rolls;
    else state.orderRollResults = rolls;
    // A 5 against a 3 wins; two equal rolls give null, and the same phase is entered again, for 2
    // seconds instead of 3.
    const winner = one && other && one.roll !== other.roll ? (one.roll > other.roll ? one : other) : null;
    if (!winner) enter(phase, () => rollFor(phase), TIE_SECONDS);
    else if (phase === 'BAN_ROLL') enter(phase, () => askForBan(winner.playerId));
    else enter(phase, () => askForOrder(winner.playerId));
  }

  function askForBan(playerId: string): void {
    // Holds the player whose turn it is, so it changes for the second ban; ban and afterBan rely
    // on it.
    state.banFirstPlayerId = playerId;
    enter('BAN_PHASE', () => {
      // A ban through moves.ban goes on to the next turn by itself; with an empty roster there is
      // nothing to ban, so afterBan is called directly.
      const item = draw(rivalOf(playerId)?.roster ?? []);
      if (item) moves.ban(playerId, item);
      else afterBan();
    });
  }

  function afterBan(): void {
    bansMade += 1;
    const rival = rivalOf(state.banFirstPlayerId);
    // With two players, the first ban leaves bansMade at 1 and the rival bans next; the second
    // makes it 2 and the roll for the order follows.
    if (rival && bansMade < state.players.length) askForBan(rival.id);
    else rollFor('ORDER_ROLL');
  }

  function askForOrder(playerId: string): void {
    state.orderChoicePlayerId = playerId;
    enter('ORDER_CHOICE', () => void moves.chooseOrder(playerId, 'first'));
  }

  function askForPick(): void {
    enter('PICK_PHASE', () => {
      // In a blind draft both players may still be due, as they choose at the same time; otherwise
      // it is one player's turn.
      const due = isBlind ? state.players.filter((player) => !player.hasPicked) : [pickerDue()];
      for (const player of due) {
        const item = player && draw(choicesOf(player));
        if (item) moves.pick(player.id, item);
      }
    });
  }
  const pickerDue = () => playerOf(state.pickOrder[state.currentPickerIndex] ?? null);

  function confirm(): void {
    enter('CONFIRM', reveal);
  }

  function reveal(): void {
    enter('REVEAL', finish);
  }

  function finish(): void {
    stopTimer();
    if (state.phase === 'DONE') return;
    Object.assign(state, { phase: 'DONE', timerEndsAt: null });
    onChange();
    const [firstPlayerId] = state.pickOrder;
    onDone({
      picks: Object.fromEntries(state.players.map((player) => [player.id, player.pickedCharacterId ?? ''])),
      bans: state.bannedCharacterIds,
      brought: state.players.flatMap(({ roster }) => roster),
      ...(firstPlayerId && { firstPlayerId }),
    });
  }

  const bringHero: Move<[item: string]> = (playerId, item) => {
    const player = playerOf(playerId);
    if (state.phase !== 'ROSTER_SELECT' || !player) return NOT_YOUR_TURN;
    if (player.roster.length >= limitOf(player)) return 'You have brought all that you may.';
    if (!player.collection.includes(item) || player.roster.includes(item)) return NOT_ON_OFFER;
    bring(player, item);
    // The last missing item ends the phase at once, without waiting for the timer.
    if (haveRosters()) afterRosters();
    else onChange();
  };

  const ban: Move<[item: string]> = (playerId, item) => {
    const rival = rivalOf(playerId);
    if (state.phase !== 'BAN_PHASE' || playerId !== state.banFirstPlayerId || !rival) return NOT_YOUR_TURN;
    if (!rival.roster.includes(item)) return NOT_ON_OFFER;
    // A player who could only bring one item keeps it despite the ban, or they would have nothing to play.
    if (rival.roster.length > 1) rival.bannedCharacterId = item;
    state.bannedCharacterIds.push(item);
    afterBan();
  };

  const chooseOrder: Move<[choice: 'first' | 'second']> = (playerId, choice) => {
    const rival = rivalOf(playerId);
    if (state.phase !== 'ORDER_CHOICE' || playerId !== state.orderChoicePlayerId || !rival) {
      return NOT_YOUR_TURN;
    }
    state.pickOrder = choice === 'first' ? [playerId, rival.id] : [rival.id, playerId];
    askForPick();
  };

  const pick: Move<[item: string]> = (playerId, item) => {
    const player = playerOf(playerId);
    // An open draft compares with the one player whose turn it is; a blind one only asks whether
    // this player still has to pick.
    const isDue = isBlind ? !player?.hasPicked : player === pickerDue();
    if (state.phase !== 'PICK_PHASE' || !player || !isDue) return NOT_YOUR_TURN;
    if (!choicesOf(player).includes(item)) return NOT_ON_OFFER;
    choose(player, item);
    if (state.players.every(({ hasPicked }) => hasPicked)) {
      if (isBlind) reveal();
      else confirm();
    } else if (isBlind) {
      // The timer keeps running for the other player; entering the phase again would give them a
      // fresh 30 seconds.
      onChange();
    } else {
      // The index moves first, so that the state announced by askForPick already points to the
      // next player, who gets a full 30 seconds.
      state.currentPickerIndex += 1;
      askForPick();
    }
  };

  const lockIn: Move = (playerId) => {
    const player = playerOf(playerId);
    if (state.phase !== 'CONFIRM' || !player) return NOT_YOUR_TURN;
    player.confirmed = true;
    if (state.players.every(({ confirmed }) => confirmed)) reveal();
    else onChange();
  };

  const skipReveal: Move = (playerId) => {
    if (state.phase !== 'REVEAL' || !playerOf(playerId)) return NOT_YOUR_TURN;
    finish();
  };

  // The timers for bans, order and picks call these too, so an automatic move passes the same
  // checks as a player's own.
  const moves = { bringHero, ban, chooseOrder, pick, lockIn, skipReveal };

  if (mode === DraftMode.RANDOM) {
    for (const player of state.players) {
      player.offers = [];
      // The offer can't be larger than the collection, or the loop would never end: a collection
      // of one hero gives an offer of one.
      while (player.offers.length < Math.min(RANDOM_DRAFT_OFFER, player.collection.length)) {
        const { offers } = player;
        const hero = draw(player.collection.filter((slug) => !offers.includes(slug)));
        if (hero) offers.push(hero);
      }
    }
    askForPick();
  } else {
    for (const player of state.players) {
      const [brought] = player.roster;
      // An item chosen before the draft counts as the pick at once, even if the rival still has to
      // choose.
      if (isBlind && brought) choose(player, brought);
    }
    if (haveRosters()) afterRosters();
    else selectRosters();
  }

  return {
    moves,
    /** The draft as this player may see it: blind drafts hide the opponent's choice until the reveal. */
    viewOf(playerId: string): DraftState {
      const isOpen = !isBlind || state.phase === 'REVEAL' || state.phase === 'DONE';
      // The open view is the live state itself, not a copy, so callers must not change it.
      if (isOpen) return state;
      // hasPicked and confirmed stay visible, so the player sees that the rival has chosen but not
      // what.
      const players = state.players.map((player) =>
        player.id === playerId ? player : { ...player, roster: [], offers: [], pickedCharacterId: null },
      );
      return { ...state, players };
    },
    /** Updates the heroes that the player can choose from. Only has an effect while heroes are being chosen. */
    collect(playerId: string, collection: readonly string[]): void {
      const player = playerOf(playerId);
      if (state.phase !== 'ROSTER_SELECT' || !player) return;
      player.collection = [...collection];
      // Checked again because limitOf takes the player, whose collection has just changed.
      if (haveRosters()) afterRosters();
      else onChange();
    },
    // Cancels the running timer only; the phase stays as it is and onDone isn't called.
    stop: () => stopTimer(),
  };
}

export type Draft = ReturnType<typeof startDraft>;
