import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { HouseConsoleTab } from '#shared/houses/house-console';
import type { HouseDesk } from './house-desk';
import type { HouseHost } from './house-host';

/** A mounted console: what it shows around the tabs of a house. */
export interface HouseConsole {
  readonly frame: PageFrame;
  readonly host: HouseHost;
  /** Null before a house is founded here, and once it is disbanded. */
  houseId: string | null;
  isDisbanded: boolean;
  /** Null until the house has come. */
  desk: HouseDesk | null;
  /** Why it didn't. */
  error: string;
  /** The tab that was asked for. The viewer may not have it. */
  tab: string;
  openTab(tab: HouseConsoleTab['id']): void;
  /** Goes on to the house that was founded. */
  open(houseId: string): void;
  refresh(): Promise<void>;
}
