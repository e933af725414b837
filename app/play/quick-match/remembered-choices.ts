/*
 * Keeps the game, format and style of the last search as stored text, so that a later visit can
 * begin with them. One function writes all three values after a search; three readers check what
 * they get against the known games, formats and styles, and fall back to a default or null.
 */
import { storedText } from '#modules/kit/device/stored-value';
import { DT_FORMAT_SELECT_HERO } from '#shared/formats/format-table';
import { defaultFormat, isKnownFormat } from '#shared/formats/formats';
import { type GameType, isGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { DraftMode } from '#shared/lobby/draft-modes';

const storedGame = storedText('player', 'qv_matchmaking_gameType');
const storedFormat = storedText('player', 'qv_matchmaking_format');
const storedStyle = storedText('player', 'qv_matchmaking_dtStyle');

/** The selection style of the last Dice Throne search. */
export type RememberedStyle = 'select' | 'draft' | 'random';

export function rememberedGame(): GameType {
  const gameType = storedGame.read();
  return isGameType(gameType) ? gameType : 'DICE_THRONE';
}

/** The format of the last search if the game has it, otherwise the default. "" for games without formats. */
export function rememberedFormat(gameType: GameType): string {
  // One stored format serves all games, so it may belong to another game than the one asked for.
  const format = storedFormat.read();
  return format && isKnownFormat(gameType, format) ? format : (defaultFormat(gameType)?.id ?? '');
}

export function rememberedStyle(): RememberedStyle | null {
  const style = storedStyle.read();
  return style === 'select' || style === 'draft' || style === 'random' ? style : null;
}

interface Search {
  gameType: GameType;
  format: string;
  selectionMode?: DraftMode | undefined;
}

export function rememberSearch({ gameType, format, selectionMode }: Search): void {
  storedGame.write(gameType);
  if (format) storedFormat.write(format);
  if (!hasHeroes(gameType)) return;
  const isRandom = selectionMode === DraftMode.RANDOM;
  // Draft and random searches share a format, so only the selection mode tells them apart.
  storedStyle.write(format === DT_FORMAT_SELECT_HERO ? 'select' : isRandom ? 'random' : 'draft');
}
