import { type Change, isBusy } from '#modules/kit/frame/changes';
import type { PageEvents } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { Question } from '#modules/kit/frame/questions';
import type { Content } from '#modules/kit/pieces/button';
import { change } from '#modules/organizer-hub/change';
import type { House } from '#shared/api/houses';
import type { HouseAction } from '#shared/permissions/action-labels';
import type { HouseHost } from './house-host';

/** A house that its staff runs: what the tabs of the console draw, and what their handlers are given. */
export interface HouseDesk {
  readonly frame: PageFrame;
  readonly host: HouseHost;
  /** The newest that has come, with what the viewer may do there. */
  house: House;
  /** Loads the house anew, and what the open tab shows beside it and doesn't have. */
  refresh(): Promise<void>;
  /** Once the house is no more. */
  close(): void;
}

export interface HouseTab {
  draw(desk: HouseDesk): Content;
  on?: readonly PageEvents<HouseDesk>[];
  /** Loads what it shows beside the house, unless that is there already. */
  ensure?(desk: HouseDesk): unknown;
  /** The question before something unsaved is lost, also while another tab is open; null when nothing would be. */
  unsaved?(desk: HouseDesk): string | null;
}

/** Where the service answers about the house: `housePath(desk, 'events', event.id)`. */
export function housePath({ house }: Pick<HouseDesk, 'house'>, ...parts: string[]): string {
  return ['/groups', ...[house.id, ...parts].map(encodeURIComponent)].join('/');
}

/** Whether the viewer may do this in the house. No control is drawn without it, and the service checks again. */
export function houseAllows({ house }: Pick<HouseDesk, 'house'>, action: HouseAction): boolean {
  return house.viewerCan.includes(action);
}

/** What came of the last change is said above the tabs, where what was changed may be gone. */
export const HOUSE = 'house';

/** The handler of something that changes the house. One at a time: each changes what the next ones may be. */
export function houseChange<Data extends object = object>(given: Omit<Change<Data, HouseDesk>, 'place'>) {
  return change<Data, HouseDesk>({ ...given, place: HOUSE });
}

export const isChanging = (desk: HouseDesk) => isBusy(desk, HOUSE);

/** Asks before something that can't be taken back. */
export function sure(message: string, yes: string): Question {
  return { message, yes, danger: true };
}
