/*
 * Builds the small labels that describe a tournament, and the list of selected items that can be
 * removed. Functions for optional labels return false when there is nothing to show, so a template
 * can include their result without a check of its own.
 */
import type { Content } from '#modules/kit/pieces/button';
import { type PillOptions, pill } from '#modules/kit/pieces/pill';
import type { TournamentRow } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { entryLabel, gameText } from './tournament-texts';

/** A pill in an element with `data-role`, by which scripts of the host find it. */
export function chip(role: string, text: Content, options?: PillOptions): Markup {
  return html`<span class="qlmr-tn-chip" data-role="${role}">${pill(text, options)}</span>`;
}

/**
 * Builds its own element instead of calling `chip`, which has no way to pass the `title` with the
 * explanation.
 */
export function unratedChip({ unrated }: Pick<TournamentRow, 'unrated'>): Markup | false {
  const hint = 'Results from this tournament do not count toward ratings or stats';
  return (
    unrated &&
    html`<span class="qlmr-tn-chip" data-role="unrated-hero-chip" title="${hint}">${pill('Unrated')}</span>`
  );
}

export function gameChip(tournament: TournamentRow): Markup | false {
  const game = gameText(tournament);
  return game !== '' && chip('custom-game-hero', `Game: ${game}`);
}

export function entryBadge(tournament: TournamentRow): Markup | false {
  const label = entryLabel(tournament);
  // Only paid entry stands out in gold; other entry types keep the pill's default tone.
  const tone = tournament.entryType === 'paid' ? 'gold' : undefined;
  return (
    label !== '' &&
    html`<span class="qlmr-tn-chip" data-entry-type="${tournament.entryType}">${pill(label, { tone })}</span>`
  );
}

/** Lists selected items, each with a button that removes it. */
export function removableChips(chosen: readonly { key: string; name: string; on: Markup }[]): Markup | false {
  // An empty selection gives no list at all. Each `on` holds ready-made attributes and is placed
  // inside the button's tag. The button shows just a cross, so its label carries the item's name.
  return (
    chosen.length > 0 &&
    html`
      <ul class="qlmr-tn-chips">
        ${chosen.map(
          ({ key, name, on }) => html`
            <li class="qlmr-tn-removable" data-key="${key}">
              ${name}
              <button type="button" aria-label="Remove ${name}"${on}>✕</button>
            </li>`,
        )}
      </ul>`
  );
}
