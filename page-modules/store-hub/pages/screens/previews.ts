import { kept } from '#modules/kit/frame/kept';
import { type DisplayOverrides, displayThumb } from '#modules/store-hub/kit/display-thumb';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { DisplayModel } from '#shared/api/display-model';
import { html, type Markup } from '#shared/lib/markup';
import { themeName } from './screen-looks';
import '#shared/displays/styles/displays.css';
import './previews.css';

/**
 * Previews of TVs. A page can have dozens, and each is as expensive to draw as a whole page. So they are drawn into
 * elements that the page's own redraws leave alone, and only when their content has changed.
 */

interface Preview {
  model: DisplayModel | null;
  overrides: DisplayOverrides;
}

const drawn = kept((_: StoreVisit) => new Map<string, Preview>());

/** The name of the preview that each element currently contains. */
const shown = new WeakMap<Element, string>();

const numbers = new WeakMap<object, number>();
let lastNumber = 0;

function numberOf(model: DisplayModel | null): number {
  if (!model) return 0;
  const number = numbers.get(model) ?? ++lastNumber;
  numbers.set(model, number);
  return number;
}

/** A placeholder until the content of the screen is loaded. */
export function themePlaceholder({ theme }: { theme: string }): Markup {
  const look = /^[a-z]{1,12}$/.test(theme) ? theme : 'neon';
  return html`<div class="qlmr-sh-unseen sd-th-${look}" data-key="unseen">${themeName(theme)}</div>`;
}

/** A preview of a screen's current content; null until that is loaded. */
export function screenPreview(visit: StoreVisit, model: DisplayModel | undefined): Markup | null {
  return model ? preview(visit, model) : null;
}

/** A preview of a design. `model` is null while the shop's content isn't loaded. */
export function preview(
  visit: StoreVisit,
  model: DisplayModel | null = null,
  overrides: DisplayOverrides = {},
): Markup {
  const name = `${numberOf(model)} ${JSON.stringify(overrides)}`;
  drawn(visit).set(name, { model, overrides });
  return html`<div class="qlmr-sh-preview" data-preview="${name}" aria-hidden="true"></div>`;
}

/** Animation frame request of the next preview. */
const turns = new WeakMap<StoreVisit, number>();

/**
 * Draws outdated previews. Call it after each redraw of the page. Only the first preview is drawn at once and each
 * other one in a frame of its own, to keep the page responsive.
 */
export function fillPreviews(visit: StoreVisit): void {
  const stale = [...visit.frame.root.querySelectorAll<HTMLElement>('[data-preview]')].flatMap((place) => {
    const { preview: name = '' } = place.dataset;
    const wanted = drawn(visit).get(name);
    return wanted && shown.get(place) !== name ? [{ place, name, ...wanted }] : [];
  });
  drawn(visit).clear();
  cancelAnimationFrame(turns.get(visit) ?? 0);

  function fillNext(): void {
    const next = stale.shift();
    if (!next || !visit.frame.isOpen) return;
    const { place, name, model, overrides } = next;
    place.innerHTML = displayThumb(model, overrides).toString();
    shown.set(place, name);
    turns.set(visit, requestAnimationFrame(fillNext));
  }
  fillNext();
}
