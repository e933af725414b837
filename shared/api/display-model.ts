import type { DisplayRotation } from '#shared/displays/model/ad-rotation';
import type {
  DisplayEvent,
  DisplayShop,
  MonthCell,
  ShownTakeover,
  WeekDay,
} from '#shared/displays/model/display-model';
import type { DisplayTournament } from '#shared/displays/model/display-tournament';
import type { ScreenOrientation, ScreenTextSize } from '#shared/displays/screen-choices';
import type { ScreenDesign } from '#shared/displays/screen-view';
import type { GameType } from '#shared/games/game-types';

/**
 * What a TV shows: GET `/api/shops/<id>/display-preview`, for one of its screens with `?screenId=<id>`. Whoever draws
 * it reads it with `normalizeDisplayModel`.
 */
export interface DisplayModel {
  screen: { orientation: ScreenOrientation; textSize: ScreenTextSize };
  view: ScreenDesign;
  shop: DisplayShop;
  /** Soonest first. */
  events: (Omit<DisplayEvent, 'game'> & { game: GameType | null })[];
  week: WeekDay[];
  month: MonthCell[];
  announcements: { title: string; body: string; pinned: boolean }[];
  releases: { name: string; date: string; imageUrl?: string }[];
  /** What runs where the ad playlist stands. */
  ads?: { seconds: number; items: { url: string; title: string }[] };
  /** What covers the whole screen from time to time. */
  rotation?: DisplayRotation;
  takeover: { mode: ShownTakeover; tournament: DisplayTournament } | null;
  message: { text: string; expiresAt: string | null } | null;
}
