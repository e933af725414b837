import type { ServiceApi } from '#modules/kit/frame/edits';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { Asking } from '#modules/kit/frame/questions';
import type { Console } from '#modules/tournament-console/console';
import type { TournamentRecord } from '#shared/api/tournaments';

/** An open tournament: the context that all its tabs and handlers get. */
export interface Desk {
  readonly console: Console;
  readonly frame: PageFrame;
  /** The latest record. Never mutate it: each answer of the service replaces it. */
  tournament: TournamentRecord;
  /** The accent previewed in the Brand tab before it is saved. */
  triedAccent: string | null;
  /** Calls the API of this tournament; `path` is appended to its own: `desk.api('POST', '/next-round', {})`. */
  api: ServiceApi;
  /** Loads the latest record. If that fails, the current one stays. */
  refresh(): Promise<void>;
  openTab(id: string): void;
  confirm: NonNullable<Asking['confirm']>;
}
