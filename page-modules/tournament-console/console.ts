import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { ConsoleHost, ConsoleView } from './console-host';

/** One mounted console: what stays while its views come and go. */
export interface Console {
  readonly host: ConsoleHost;
  /** Brings another view, in the host's address too. */
  switchConsoleView(view: ConsoleView, tournamentId?: string): void;
  /** Ends the page that is shown, with all that it waits for, and answers the frame of the next one. */
  newFrame(): PageFrame;
  /** The tab that shows in whichever tournament is open. */
  activeTab: string;
  /** Empty until `loadHeroRoster` has brought them. */
  heroRoster: readonly { slug: string; name: string }[];
  /** The section that the list is to bring into view once it has come. */
  focusSection: string | null;
}
