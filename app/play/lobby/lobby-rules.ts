import type { LobbyState } from '#shared/api/lobbies';
import { hasHeroes } from '#shared/games/has-heroes';
import { deckCountValid } from '#shared/lobby/deck-modes';
import { DraftMode } from '#shared/lobby/draft-modes';
import { hasDraft } from '#shared/lobby/has-draft';
import { lobbySettingsTier } from '#shared/lobby/lobby-defaults';
import { deckChoiceReason } from '../decks/deck-choice';

/** The heroes that players get in the order of their seats when nobody has chosen any. */
const FALLBACK_START_HEROES = [
  'barbarian',
  'moon-elf',
  'shadow-thief',
  'treant',
  'ninja',
  'paladin',
] as const;

interface Viewer {
  playerId: string | null;
  /** The camera profile has a dice zone. */
  isZonesReady: boolean;
  /** The hero that the player has taken of the random ones. */
  randomHero: string | null;
}

/**
 * Whether the player chooses among random heroes. Only the host does: nothing but their `start_game` tells the service
 * of a chosen hero, so that a guest's choice would be lost.
 */
export function choosesRandomHero(lobby: LobbyState | null, playerId: string | null): boolean {
  const { gameType = 'DICE_THRONE', selectionMode } = lobby?.settings ?? {};
  const isHost = Boolean(lobby?.hostId) && lobby?.hostId === playerId;
  return isHost && gameType === 'DICE_THRONE' && selectionMode === DraftMode.RANDOM;
}

/** What the lobby lets this player do now. */
export function lobbyRules(lobby: LobbyState | null, { playerId, isZonesReady, randomHero }: Viewer) {
  const { players = [], settings = {}, hostId } = lobby ?? {};
  const hasHost = Boolean(hostId);
  const isHost = hasHost && hostId === playerId;
  const me = players.find(({ id }) => id === playerId) ?? null;
  const isDiceThrone = (settings.gameType ?? 'DICE_THRONE') === 'DICE_THRONE';
  const needsHero = choosesRandomHero(lobby, playerId);
  const deckMode = settings.deckMode ?? 'select';
  const goesToDraft = hasDraft(settings);
  const deckCount = me?.decks?.length ?? me?.deckCount ?? 0;
  const decksOk = isDiceThrone || deckCountValid(deckMode, deckCount);
  return {
    hasHost,
    isHost,
    /** May start the match and edit its settings. */
    canManage: isHost || !hasHost,
    me,
    isDiceThrone,
    deckMode,
    decksOk,
    /** What is asked of the player when their decks don't do. */
    deckHint: isDiceThrone ? null : deckChoiceReason(deckMode, deckCount),
    allReady: players.length >= 2 && players.every(({ isReady }) => isReady),
    cameraBlocked: settings.diceInputMethod === 'cv' && !isZonesReady,
    choosesRandomHero: needsHero,
    needsRandomPick: needsHero && randomHero === null,
    goesToDraft,
    /** Ratings depend on it, so nobody gets heroes that they haven't chosen. */
    needsDraft: goesToDraft && (!isDiceThrone || lobbySettingsTier(settings) === 'ranked'),
    openSeats: lobby ? Math.max(0, (settings.maxPlayers ?? 2) - players.length) : 0,
  };
}

export type LobbyRules = ReturnType<typeof lobbyRules>;

/** Why the match can't start yet, or null. */
export function lobbyStartBlocker(
  playerCount: number,
  allReady: boolean,
  needsRandomPick: boolean,
): string | null {
  if (playerCount < 2) return 'Need 2 players';
  if (!allReady) return 'Waiting for everyone to ready';
  return needsRandomPick ? 'Pick a hero first' : null;
}

/** The heroes to start with by player id; for "" the service draws one. */
export function startHeroes(
  { players, settings }: LobbyState,
  { playerId, randomHero }: Pick<Viewer, 'playerId' | 'randomHero'>,
): Record<string, string> {
  const { gameType = 'DICE_THRONE', selectionMode, characterSlug } = settings;
  if (!hasHeroes(gameType)) return {};
  const heroOf = (id: string, seat: number): string => {
    if (selectionMode === DraftMode.RANDOM) return (id === playerId && randomHero) || '';
    if (selectionMode === DraftMode.PICK && characterSlug) return characterSlug;
    return FALLBACK_START_HEROES[seat % FALLBACK_START_HEROES.length] ?? '';
  };
  return Object.fromEntries(players.map(({ id }, seat) => [id, heroOf(id, seat)]));
}
