import type { ServiceApi } from '#modules/kit/frame/edits';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { Asking } from '#modules/kit/frame/questions';
import type { Console } from '#modules/tournament-console/console';
import type { TournamentRecord } from '#shared/api/tournaments';

/** An open tournament: what its tabs draw, and what their handlers are given. */
export interface Desk {
  readonly console: Console;
  readonly frame: PageFrame;
  /** The newest record. Each answer brings another, so nothing is to be changed in it. */
  tournament: TournamentRecord;
  /** An accent that is being tried out. */
  triedAccent: string | null;
  /** A request about this tournament; the path continues its own: `desk.api('POST', '/next-round', {})`. */
  api: ServiceApi;
  /** Loads the newest record. When none comes the last one stays. */
  refresh(): Promise<void>;
  openTab(id: string): void;
  confirm: NonNullable<Asking['confirm']>;
}
