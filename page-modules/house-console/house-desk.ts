import { type Change, isBusy } from '#modules/kit/frame/changes';
import type { PageEvents } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { Question } from '#modules/kit/frame/questions';
import type { Content } from '#modules/kit/pieces/button';
import { change } from '#modules/organizer-hub/change';
import type { House } from '#shared/api/houses';
import type { HouseAction } from '#shared/permissions/action-labels';
import type { HouseHost } from './house-host';

/** The context of the console's tabs and their handlers. */
export interface HouseDesk {
  readonly frame: PageFrame;
  readonly host: HouseHost;
  /** The House as last loaded, with the viewer's permissions. */
  house: House;
  /** Reloads the House, and the data of the open tab if it is missing or outdated. */
  refresh(): Promise<void>;
  /** Call after the House was disbanded. */
  close(): void;
}

export interface HouseTab {
  draw(desk: HouseDesk): Content;
  on?: readonly PageEvents<HouseDesk>[];
  /** Loads the data of the tab, unless it is already there. */
  load?(desk: HouseDesk): unknown;
  /**
   * The question to ask before unsaved input is discarded, or null if there is none. Also asked while another tab is
   * open.
   */
  unsaved?(desk: HouseDesk): string | null;
}

/** The API path of the House or something in it: `housePath(desk, 'events', event.id)`. */
export function housePath({ house }: Pick<HouseDesk, 'house'>, ...parts: string[]): string {
  return ['/groups', ...[house.id, ...parts].map(encodeURIComponent)].join('/');
}

/**
 * Whether the viewer may do this. It only decides which controls are drawn: the service checks every request itself.
 */
export function houseAllows({ house }: Pick<HouseDesk, 'house'>, action: HouseAction): boolean {
  return house.viewerCan.includes(action);
}

/** The results of all changes are shown above the tabs, because the changed element itself may be gone. */
export const HOUSE = 'house';

/** The handler of a change to the House. Only one runs at a time, because each can affect which others are allowed. */
export function houseChange<Data extends object = object>(given: Omit<Change<Data, HouseDesk>, 'place'>) {
  return change<Data, HouseDesk>({ ...given, place: HOUSE });
}

export const isChanging = (desk: HouseDesk) => isBusy(desk, HOUSE);

/** The confirmation question for an action that can't be undone. */
export function sure(message: string, yes: string): Question {
  return { message, yes, danger: true };
}
