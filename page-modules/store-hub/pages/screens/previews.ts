import { kept } from '#modules/kit/frame/kept';
import { type DisplayOverrides, displayThumb } from '#modules/store-hub/kit/display-thumb';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { DisplayModel } from '#shared/api/display-model';
import { html, type Markup } from '#shared/lib/markup';
import { themeName } from './screen-looks';
import '#shared/displays/styles/displays.css';
import './previews.css';

/**
 * Previews of screens, of which a page shows dozens. Each stands in an element that the page's own drawing leaves alone,
 * and is drawn anew only when something of it has changed, not with every key that is typed beside it.
 */

interface Preview {
  model: DisplayModel | null;
  overrides: DisplayOverrides;
}

const drawn = kept((_: StoreVisit) => new Map<string, Preview>());

/** What stands in an element already. */
const shown = new WeakMap<Element, string>();

const numbers = new WeakMap<object, number>();
let lastNumber = 0;

function numberOf(model: DisplayModel | null): number {
  if (!model) return 0;
  const number = numbers.get(model) ?? ++lastNumber;
  numbers.set(model, number);
  return number;
}

/** Stands where a screen will be seen once it is known what it shows. */
export function themePlaceholder({ theme }: { theme: string }): Markup {
  const look = /^[a-z]{1,12}$/.test(theme) ? theme : 'neon';
  return html`<div class="qlmr-sh-unseen sd-th-${look}" data-key="unseen">${themeName(theme)}</div>`;
}

/** A screen as it is, or null as long as that isn't known. */
export function screenPreview(visit: StoreVisit, model: DisplayModel | undefined): Markup | null {
  return model ? preview(visit, model) : null;
}

/** A design, be it with nothing of the shop in it yet. */
export function preview(
  visit: StoreVisit,
  model: DisplayModel | null = null,
  overrides: DisplayOverrides = {},
): Markup {
  const name = `${numberOf(model)} ${JSON.stringify(overrides)}`;
  drawn(visit).set(name, { model, overrides });
  return html`<div class="qlmr-sh-preview" data-preview="${name}" aria-hidden="true"></div>`;
}

/** The frame in which the next preview is drawn. */
const turns = new WeakMap<StoreVisit, number>();

/**
 * To be called after each drawing of the page. One is drawn at once and the others in a frame each: with its own fonts
 * and layout, every one of them is as much work as a page.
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
