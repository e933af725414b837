/*
 * Joins several sections into one that lies in two columns, and passes each call on to its parts.
 * Those that the viewer has no right to are neither drawn nor told that the tab was entered or the
 * record renewed.
 */
import { mayAny } from '#shared/console-ui/rights';
import { html } from '#shared/lib/markup';
import type { Desk } from './desk';
import type { Section } from './sections';

interface Columns {
  main: readonly Section[];
  /** Stays in view beside the others. */
  side: readonly Section[];
  className?: string;
}

/** Sections side by side, as one section of a tab. */
export function columns({ main, side, className = '' }: Columns): Section {
  const all = [...main, ...side];
  // Worked out on each call, since a refresh can replace the tournament and with it the viewer's
  // rights.
  const allowed = (sections: readonly Section[], { tournament }: Desk) =>
    sections.filter(({ needs }) => mayAny(tournament, needs));
  const draw = (sections: readonly Section[], desk: Desk) =>
    allowed(sections, desk).map((section) => section.draw(desk));
  // The events of all parts are gathered, whatever the rights, because no desk is known yet at
  // this point.
  return {
    on: all.flatMap(({ on }) => on ?? []),
    enter(desk) {
      for (const section of allowed(all, desk)) void section.enter?.(desk);
    },
    follow(desk) {
      for (const section of allowed(all, desk)) void section.follow?.(desk);
    },
    draw: (desk) => html`
      <div class="qlmr-tn-columns ${className}" data-key="columns">
        <div class="qlmr-tn-main">${draw(main, desk)}</div>
        <div class="qlmr-tn-side">${draw(side, desk)}</div>
      </div>`,
  };
}
