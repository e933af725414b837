import { DT_FORMAT_BRING3BAN1 } from '#shared/formats/format-table';
import { defaultFormat, formatSupportsMode, isRankedAllowed } from '#shared/formats/formats';
import { isWebcamGame } from '#shared/games/catalog';
import { TeamMode } from './team-modes';
import { isLobbyTier } from './tiers';

export const OPEN_PLAYER_COUNT = 2;

export const LOBBY_SHAPE_BLOCKED = { message: 'Coming soon: only 1v1 lobbies are open right now' } as const;

/**
 * True if a lobby with this game, mode and number of players can be created or queued. The default format is used if
 * none is given.
 */
export function isLobbyShapeOpen(
  gameType: unknown,
  mode: unknown,
  maxPlayers: unknown,
  formatId?: string | null,
): boolean {
  const isDuel = mode === TeamMode.DUEL && maxPlayers === OPEN_PLAYER_COUNT;
  const format = formatId ?? defaultFormat(gameType)?.id;
  return isDuel && isWebcamGame(gameType) && formatSupportsMode(gameType, format, '1v1');
}

/** True if this tier allows the format. */
export function isTierAllowed(tier: unknown, gameType: unknown, formatId: unknown): boolean {
  if (!isLobbyTier(tier) || typeof formatId !== 'string') return false;
  if (!isLobbyShapeOpen(gameType, TeamMode.DUEL, OPEN_PLAYER_COUNT, formatId)) return false;
  return tier !== 'ranked' || isRankedFormat(gameType, formatId);
}

function isRankedFormat(gameType: unknown, formatId: string): boolean {
  const isOpen = gameType !== 'DICE_THRONE' || formatId === DT_FORMAT_BRING3BAN1;
  return isOpen && isRankedAllowed(gameType, formatId, '1v1');
}
