/*
 * Builds the state with which a match opens, from the room's terms and its list of players.
 * Starting values are settled first, then one player is made per seat, and the trackers are read
 * from those finished players. Nobody is connected or ready yet, and the pregame is in its setup
 * phase.
 */
import { randomUUID } from 'node:crypto';
import { type GamePlayer, type GameState, PREGAME_SETUP_SECONDS } from '#shared/api/game-state';
import { deckStartKind } from '#shared/cards/deck-rules';
import { CP_START } from '#shared/dice-throne/combat-points';
import { SETTLED_IN_DRAFT } from '#shared/formats/first-player';
import { findFormat, mainTracker } from '#shared/formats/formats';
import { DEFAULT_START_LIFE } from '#shared/formats/tracker-values';
import { hasHeroes } from '#shared/games/has-heroes';
import { defaultStartingHealth } from '#shared/lobby/start-values';
import { TeamMode, teamOfSeat } from '#shared/lobby/team-modes';
import type { GameRoom } from '../game-rooms';

/** The phase in which each turn starts. Empty in card games, whose phases the service doesn't track. */
export const firstPhaseOf = (gameType: GameState['gameType']) => (hasHeroes(gameType) ? 'UPKEEP' : '');

/** The state of a match before anybody has joined the table. */
export function firstState(room: GameRoom, nameOf: (playerId: string) => string): GameState {
  const { code, hostId, playerIds, terms } = room;
  const { settings, heroes, decks, firstPlayerId, tournamentRound } = terms;
  const { gameType = 'DICE_THRONE', format, tier, selectionMode } = settings;
  // The first value that isn't zero or missing wins: the room's own setting, then the default of
  // the game and format, then the general one. A setting of 0 therefore counts as not set.
  const start = settings.startingHealth || defaultStartingHealth(gameType, format) || DEFAULT_START_LIFE;
  const isFromDeck = tier === 'ranked' && deckStartKind(gameType) !== null;

  const { mode = TeamMode.DUEL } = settings;
  const countsUp = findFormat(gameType, format)?.countUp;
  const players = playerIds.map((id, seat): GamePlayer => {
    const deck = decks[id];
    // In ranked games whose decks define a start, the deck's value goes before the common one, so
    // players can start with different health. A missing or zero value falls back to `start`.
    const health = (isFromDeck && deck?.startValue) || start;
    const hero = heroes[id];
    // The team depends on the position in `playerIds`, so reordering that list would change the
    // sides.
    const team = teamOfSeat(mode, seat);
    // Where the format counts up, a start of 20 gives health 0 and maxHealth 20. Optional fields
    // are left out entirely when they have no value.
    return {
      id,
      displayName: nameOf(id),
      ...(hero && { characterId: hero }),
      ...(team && { team }),
      health: countsUp ? 0 : health,
      maxHealth: health,
      cp: hasHeroes(gameType) ? CP_START : 0,
      isEliminated: false,
      isConnected: false,
      statusEffects: [],
      ...(deck && {
        deck: {
          name: deck.name,
          identity: deck.identity,
          ...(deck.anchorName && { anchorName: deck.anchorName }),
        },
      }),
    };
  });

  const counted = mainTracker(gameType, format) ?? 'life';
  // Uses the health set above, so a tracker in a format that counts up also begins at 0.
  const trackers = players.map(({ id, health }) => [id, { [counted]: health }]);
  const isCardGame = !hasHeroes(gameType);
  const id = randomUUID();
  // Without a known first player, `indexOf` gives -1, which is raised to 0, so the first seat
  // begins. If the terms name a first player, the roll-off is entered as already decided.
  return {
    roomCode: code,
    id,
    dbGameId: id,
    gameType,
    ...(format && { format }),
    mode,
    ranked: tier === 'ranked',
    tier: tier ?? null,
    style: isCardGame
      ? null
      : selectionMode === 'pick'
        ? 'select'
        : selectionMode === 'random'
          ? 'random'
          : 'bring3ban1',
    ...(tournamentRound && { source: 'tournament', tournamentRound }),
    ...(settings.matchLength && { matchLength: settings.matchLength }),
    startingHealth: start,
    timerEnabled: settings.timerEnabled ?? false,
    timerDuration: settings.timerDuration ?? null,
    ...(!isCardGame && { diceInputMethod: settings.diceInputMethod ?? 'manual' }),
    players,
    activePlayerIndex: Math.max(0, playerIds.indexOf(firstPlayerId ?? '')),
    turnNumber: 1,
    currentPhase: firstPhaseOf(gameType),
    hostId,
    announcerIds: [],
    isFinished: false,
    winnerId: null,
    healthChangeLog: [],
    cameraUnconfirmed: [],
    pregame: {
      phase: 'setup',
      playersReady: [],
      cameraConfirmed: [],
      joined: [],
      countdownStarted: false,
      setupTimeRemaining: PREGAME_SETUP_SECONDS,
    },
    trackers: isCardGame ? Object.fromEntries(trackers) : {},
    rolloff: firstPlayerId
      ? {
          method: SETTLED_IN_DRAFT,
          winnerChooses: false,
          submissions: [],
          result: { winnerId: firstPlayerId },
        }
      : null,
  };
}
