import type { DisplayOverrides } from '#modules/store-hub/kit/display-thumb';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { DisplayModel } from '#shared/api/display-model';
import { html, type Markup } from '#shared/lib/markup';
import { preview } from './previews';

interface Tile {
  model: DisplayModel | null;
  design: DisplayOverrides;
  name: string;
  /** What the design is suited for. */
  use?: string;
  isChosen: boolean;
  /** The attributes that select it. */
  on: Markup;
}

/** A selectable design with a preview of the shop's content. */
export function designTile(visit: StoreVisit, { model, design, name, use, isChosen, on }: Tile): Markup {
  return html`
    <button type="button" class="qlmr-sh-design" aria-pressed="${isChosen}"${on}>
      ${preview(visit, model, design)}
      <b>${name}</b>
      ${use && html`<span class="qlmr-sh-mut">${use}</span>`}
    </button>`;
}
