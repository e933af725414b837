/*
 * Turns the summary of a lobby into short labels for display and answers whether it is full and
 * which match type it has. Modes and games without a known name are shown as they came, while
 * details that are missing or don't fit the game are left out.
 */
import type { LobbySummary } from '#shared/api/lobbies';
import { findFormat } from '#shared/formats/formats';
import { isGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { ownValue } from '#shared/lib/records';
import { deckStartSourceText, START_VALUE_LABELS } from '#shared/lobby/start-values';
import { lobbySettingsConstraints } from '#shared/lobby/tier-rules';
import { isLobbyTier, type LobbyTierId } from '#shared/lobby/tiers';
import { timerUnitOf } from '#shared/lobby/timers';
import { GAME_SHORT_NAMES } from '../../content/games/game-names';

const LOBBY_MODE_NAMES = {
  '1v1': '1v1 Duel',
  '2v2': '2v2 Teams',
  ffa: 'Free-for-All',
  '2v2v2': '2v2v2',
  pod3: '3-Player Pod',
  pod4: '4-Player Pod',
  multi: 'Multiplayer',
} as const;

const SELECTION_NAMES = { draft: 'Draft', pick: 'Pick', random: 'Random' } as const;
const DICE_INPUT_NAMES = { cv: 'Camera', manual: 'Manual' } as const;
export const MATCH_LENGTH_LABELS = { bo1: 'Best of 1', bo3: 'Best of 3' } as const;

export function lobbyModeName(mode: string): string {
  return ownValue(LOBBY_MODE_NAMES, mode) ?? mode;
}

export function lobbyTierOf({ tier, settings }: Pick<LobbySummary, 'tier' | 'settings'>): LobbyTierId {
  // Only null or undefined falls through to the settings. An unknown tier is kept here and then
  // fails the check below, so the ranked flag decides.
  const named = tier ?? settings.tier;
  if (isLobbyTier(named)) return named;
  return settings.ranked ? 'ranked' : 'unranked';
}

export function isLobbyFull({ playerCount, maxPlayers }: LobbySummary): boolean {
  // Also true if there are more players than seats.
  return playerCount >= maxPlayers;
}

/** The starting health or life of all players. */
function startText(lobby: LobbySummary): string | undefined {
  const { gameType, settings } = lobby;
  const { format: formatId, startingHealth } = settings;
  // A start value that comes from the deck wins over startingHealth. A ranked One Piece lobby in
  // the standard format names the Leader and not its 5.
  const deckCard = lobbySettingsConstraints(lobbyTierOf(lobby), gameType, formatId)?.startFromDeck;
  if (deckCard) return deckStartSourceText(deckCard);
  if (startingHealth === undefined) return undefined;
  if (hasHeroes(gameType)) return `${startingHealth} HP`;
  const format = findFormat(gameType, formatId);
  // Other games need a known format as well as a label, because the number alone would say little.
  // Riftbound's duel with 8 gives "8 Points to win", as its format counts up.
  const label = format && ownValue(START_VALUE_LABELS, gameType);
  return label ? `${startingHealth} ${label}${format.countUp ? ' to win' : ''}` : undefined;
}

function timerText({ gameType, settings }: LobbySummary): string | undefined {
  const { timerEnabled, timerDuration } = settings;
  // A duration without an enabled timer is ignored.
  if (!timerEnabled || timerDuration === undefined) return undefined;
  // The unit depends on the game: 30 becomes "30s" for Dice Throne and 45 becomes "45m" for
  // Riftbound.
  return `${timerDuration}${timerUnitOf(gameType) === 'sec' ? 's' : 'm'}`;
}

export interface LobbyFact {
  key: string;
  label: string;
  tone: 'gold' | 'teal' | 'navy' | 'muted';
}

/** The facts about a lobby for its row, the most important one first. */
export function lobbyRowFacts(lobby: LobbySummary): LobbyFact[] {
  const { code, gameType, mode, settings } = lobby;
  const isHeroGame = hasHeroes(gameType);
  // The order of these entries is the order in the row. Values that are false or undefined are
  // dropped below, so each game shows only the details that fit it.
  const details = {
    life: startText(lobby),
    selection: isHeroGame && ownValue(SELECTION_NAMES, settings.selectionMode),
    input: isHeroGame && ownValue(DICE_INPUT_NAMES, settings.diceInputMethod),
    format: !isHeroGame && findFormat(gameType, settings.format)?.name,
    matchLength: !isHeroGame && ownValue(MATCH_LENGTH_LABELS, settings.matchLength),
    timer: timerText(lobby),
  };
  return [
    { key: 'mode', label: lobbyModeName(mode), tone: 'gold' },
    { key: 'game', label: isGameType(gameType) ? GAME_SHORT_NAMES[gameType] : gameType, tone: 'teal' },
    { key: 'code', label: code, tone: 'navy' },
    ...Object.entries(details).flatMap(([key, label]) =>
      label ? [{ key, label, tone: 'muted' } as const] : [],
    ),
  ];
}
