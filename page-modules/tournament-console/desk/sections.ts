import type { PageEvents } from '#modules/kit/frame/page-events';
import type { Content } from '#modules/kit/pieces/button';
import type { TournamentAction } from '#shared/permissions/action-labels';
import type { Desk } from './desk';

/** A part of a tab, in its own file: what it draws, its event handlers and the data it loads. */
export interface Section {
  /** Only viewers with at least one of these rights see it. Without `needs`, everybody does. */
  needs?: readonly TournamentAction[];
  draw(desk: Desk): Content;
  on?: PageEvents<Desk> | readonly PageEvents<Desk>[];
  /** Loads data that isn't part of the tournament record. Called whenever the tab is opened. */
  load?(desk: Desk): unknown;
  /**
   * Returns the question to ask before unsaved changes are lost (even while another tab is open), or null if there are
   * none.
   */
  unsaved?(desk: Desk): string | null;
}

export interface Tab {
  label: string;
  needs?: readonly TournamentAction[];
  sections: readonly Section[];
}
