import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { ConsoleHost, ConsoleView } from './console-host';

/** State of a mounted console that is kept when its view changes. */
export interface Console {
  readonly host: ConsoleHost;
  /** Opens another view and tells the host, which updates its URL. */
  switchConsoleView(view: ConsoleView, tournamentId?: string): void;
  /** Closes the current page, including its timers and pending requests, and returns the frame for the next one. */
  newFrame(): PageFrame;
  /** Id of the open tab. Shared by all tournaments, so that switching between them keeps the tab. */
  activeTab: string;
  /** Empty until `loadHeroRoster` has finished. */
  heroRoster: readonly { slug: string; name: string }[];
  /** The section to scroll to once the list has loaded. */
  focusSection: string | null;
}
