import type { GameType } from '#shared/games/game-types';
import { GAME_SHORT_NAMES } from '../game-names';

/** The option for all games. */
export const ALL_GAMES_OPTION = 'all';

export type CarouselValue = GameType | typeof ALL_GAMES_OPTION;

export interface CarouselGame {
  gameType: GameType;
  label?: string;
  count?: number;
  disabled?: boolean;
  badge?: string;
  title?: string;
}

export interface AllOption {
  label?: string;
  count?: number;
}

export interface CarouselItem {
  value: CarouselValue;
  label: string;
  count?: number;
  disabled: boolean;
  badge?: string;
  title: string;
}

/** The items of the carousel. "All" is the first one if it is offered. */
export function carouselItems(games: readonly CarouselGame[], allOption?: AllOption): CarouselItem[] {
  const all = allOption && itemOf(ALL_GAMES_OPTION, allOption.label ?? 'All', allOption);
  const each = games.map((game) =>
    itemOf(game.gameType, game.label ?? GAME_SHORT_NAMES[game.gameType], game),
  );
  return all ? [all, ...each] : each;
}

function itemOf(value: CarouselValue, label: string, game: Omit<CarouselGame, 'gameType'>): CarouselItem {
  return {
    value,
    label,
    count: game.count,
    disabled: game.disabled ?? false,
    badge: game.badge,
    title: game.title ?? label,
  };
}

/** The item that can be reached with Tab: the selected one, or the first if it is disabled. */
export function tabStop(
  items: readonly CarouselItem[],
  value: CarouselValue | null,
): CarouselItem | undefined {
  const enabled = items.filter((item) => !item.disabled);
  return enabled.find((item) => item.value === value) ?? enabled[0];
}
