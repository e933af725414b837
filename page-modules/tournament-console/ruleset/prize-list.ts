import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { html, type Markup } from '#shared/lib/markup';
import { cutText } from '#shared/lib/texts';
import type { PrizeRow } from '#shared/tournament/formats/prizes';
import './prize-list.css';
import { maxPrizeLabel, maxPrizeRows } from '#modules/tournament-console/host-choices';

/** `key` identifies the row while others are added and removed. */
export interface PrizeDraft extends PrizeRow {
  key: number;
}

/** The prize editor, shared by the wizard ('builder') and the Format tab ('format'). */
export interface PrizeEditor {
  /** Where the editor is shown. Part of the names of its controls, which scripts of the host use. */
  readonly place: 'builder' | 'format';
  prizes: readonly PrizeDraft[];
  change(prizes: PrizeDraft[]): void;
}

/** The initial rows of the editor: the existing prizes, or empty rows for the first three places. */
export function prizeDrafts(prizes: readonly PrizeRow[]): PrizeDraft[] {
  const rows = prizes.length > 0 ? prizes : [1, 2, 3].map((place) => ({ place, label: '' }));
  return rows.map((row, index) => ({ ...row, key: index + 1 }));
}

/** Leaves out rows without a prize. */
export function namedPrizes(prizes: readonly PrizeDraft[]): PrizeRow[] {
  return prizes
    .map(({ place, label }) => ({ place, label: label.trim() }))
    .filter(({ label }) => label !== '')
    .slice(0, maxPrizeRows());
}

function addPrize(_: object, { prizes, change }: PrizeEditor): void {
  const key = Math.max(0, ...prizes.map((row) => row.key)) + 1;
  change([...prizes, { place: prizes.length + 1, label: '', key }]);
}

function removePrize({ index }: { index: string }, { prizes, change }: PrizeEditor): void {
  change(prizes.filter((_, at) => at !== Number(index)));
}

const on = pageEvents<PrizeEditor>()({
  actions: {
    'builder-prize-add': addPrize,
    'format-prize-add': addPrize,
    'builder-prize-remove': removePrize,
    'format-prize-remove': removePrize,
  },
  inputs: {
    'prize-label'({ index, value }: Entered & { index: string }, { prizes, change }) {
      const label = cutText(value, maxPrizeLabel());
      change(prizes.map((row, at) => (at === Number(index) ? { ...row, label } : row)));
    },
  },
});

export const prizeListEvents = on;

const FIELDS = {
  builder: { id: 'tn-prize', name: 'prizeLabel' },
  format: { id: 'tn-fp', name: 'formatPrizeLabel' },
};

export function drawPrizeList({ place: side, prizes }: PrizeEditor): Markup {
  const field = FIELDS[side];
  return html`
    <ol class="qlmr-tn-prizes">
      ${prizes.map(
        ({ place, label, key }, index) => html`
          <li class="qlmr-tn-prizes__row" data-key="${key}">
            <span class="qlmr-tn-prizes__place">#${place}</span>
            <input id="${field.id}-${key}" data-field="${field.name}" aria-label="Prize for place ${place}" placeholder="Prize label"
              maxlength="${maxPrizeLabel()}" value="${label}"${on.input('prize-label', { index })}>
            <button type="button" class="qlmr-btn qlmr-btn--ghost qlmr-btn--icon"
              aria-label="Remove prize #${place}"${on.action(`${side}-prize-remove`, { index })}>✕</button>
          </li>`,
      )}
    </ol>
    ${
      prizes.length < maxPrizeRows() &&
      html`<div>${button('+ Add prize', { size: 'sm', on: on.action(`${side}-prize-add`) })}</div>`
    }`;
}
