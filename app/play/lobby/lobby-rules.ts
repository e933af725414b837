import type { LobbyState } from '#shared/api/lobbies';
import { hasHeroes } from '#shared/games/has-heroes';
import { deckCountValid } from '#shared/lobby/deck-modes';
import { DraftMode } from '#shared/lobby/draft-modes';
import { hasDraft } from '#shared/lobby/has-draft';
import { lobbySettingsTier } from '#shared/lobby/lobby-defaults';
import { deckChoiceReason } from '../decks/deck-choice';

/** The heroes for each seat if nobody has chosen one. */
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
  /** The player's camera profile contains a dice zone. */
  isZonesReady: boolean;
  /** The random hero that the player has chosen. */
  randomHero: string | null;
}

/**
 * Whether the player chooses among random heroes. Only the host does: the choice is sent with `start_game`, which only
 * the host can send.
 */
export function choosesRandomHero(lobby: LobbyState | null, playerId: string | null): boolean {
  const { gameType = 'DICE_THRONE', selectionMode } = lobby?.settings ?? {};
  const isHost = Boolean(lobby?.hostId) && lobby?.hostId === playerId;
  return isHost && gameType === 'DICE_THRONE' && selectionMode === DraftMode.RANDOM;
}

/** What the player can do in the lobby now, and what is missing. */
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
    /** Whether the player can start the match and change the settings. */
    canManage: isHost || !hasHost,
    me,
    isDiceThrone,
    deckMode,
    decksOk,
    /** Why the player's decks aren't valid. */
    deckHint: isDiceThrone ? null : deckChoiceReason(deckMode, deckCount),
    allReady: players.length >= 2 && players.every(({ isReady }) => isReady),
    cameraBlocked: settings.diceInputMethod === 'cv' && !isZonesReady,
    choosesRandomHero: needsHero,
    needsRandomPick: needsHero && randomHero === null,
    goesToDraft,
    /** Ranked matches need a draft, so that nobody gets a hero they haven't chosen. */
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

/** Player id → hero at the start of the match. For "" the service draws one. */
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
