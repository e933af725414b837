import type { PageEvents } from '#modules/kit/frame/page-events';
import type { Content } from '#modules/kit/pieces/button';
import type { TournamentAction } from '#shared/permissions/action-labels';
import type { Desk } from './desk';

/** A part of a tab, in a file of its own: what it draws, what its controls do and what it loads. */
export interface Section {
  /** Who holds none of these doesn't see it. Everybody does without. */
  needs?: readonly TournamentAction[];
  draw(desk: Desk): Content;
  on?: PageEvents<Desk> | readonly PageEvents<Desk>[];
  /** Loads what it shows beside the tournament, whenever its tab opens. */
  load?(desk: Desk): unknown;
  /** The question before something unsaved is lost, also while another tab is open; null when nothing would be. */
  unsaved?(desk: Desk): string | null;
}

export interface Tab {
  label: string;
  needs?: readonly TournamentAction[];
  /** From top to bottom. */
  sections: readonly Section[];
}
