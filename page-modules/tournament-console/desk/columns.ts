import { mayAny } from '#modules/tournament-console/rights';
import { html } from '#shared/lib/markup';
import type { Desk } from './desk';
import type { Section } from './sections';

interface Columns {
  main: readonly Section[];
  /** Shown in a sticky side column. */
  side: readonly Section[];
  /** In a narrow window, show `side` above `main` instead of below. */
  isSideFirst?: boolean;
  className?: string;
}

/** Combines sections into one that shows them in two columns. */
export function columns({ main, side, isSideFirst = false, className = '' }: Columns): Section {
  const all = [...main, ...side];
  const allowed = (sections: readonly Section[], { tournament }: Desk) =>
    sections.filter(({ needs }) => mayAny(tournament, needs));
  const draw = (sections: readonly Section[], desk: Desk) =>
    allowed(sections, desk).map((section) => section.draw(desk));
  return {
    on: all.flatMap(({ on }) => on ?? []),
    load(desk) {
      for (const section of allowed(all, desk)) void section.load?.(desk);
    },
    draw(desk) {
      const parts = [
        html`<div class="qlmr-tn-main" data-key="main">${draw(main, desk)}</div>`,
        html`<div class="qlmr-tn-side" data-key="side">${draw(side, desk)}</div>`,
      ];
      return html`
        <div class="qlmr-tn-columns ${className}" data-key="columns">${isSideFirst ? parts.reverse() : parts}</div>`;
    },
  };
}
