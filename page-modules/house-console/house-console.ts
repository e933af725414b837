import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { HouseConsoleTab } from '#shared/houses/house-console';
import type { HouseDesk } from './house-desk';
import type { HouseHost } from './house-host';

/** The state of a mounted console, apart from that of its tabs. */
export interface HouseConsole {
  readonly frame: PageFrame;
  readonly host: HouseHost;
  /** Null until a House was founded, and again after it was disbanded. */
  houseId: string | null;
  isDisbanded: boolean;
  /** Null until the House is loaded. */
  desk: HouseDesk | null;
  /** Why loading failed, or "". */
  error: string;
  /** The requested tab. The viewer may not have access to it: see `currentSubView`. */
  tab: string;
  openTab(tab: HouseConsoleTab['id']): void;
  /** Opens a House that was just founded. */
  open(houseId: string): void;
  refresh(): Promise<void>;
}
