import type { DisplayModel } from '#shared/api/display-model';
import { html, type Markup } from '#shared/lib/markup';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { type DisplayOverrides, displayThumb } from '#shared/storehub-ui/kit/display-thumb';
import { kept } from '#shared/ui/page-module/kept';

/**
 * Previews of screens, of which a page shows dozens. Each stands in an element that the page's own drawing leaves alone,
 * and is drawn anew only when something of it has changed, not with every key that is typed beside it.
 */

interface Preview {
  model: DisplayModel | null;
  overrides: DisplayOverrides;
}

const drawn = kept((_: HubVisit) => new Map<string, Preview>());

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

export function preview(
  visit: HubVisit,
  model: DisplayModel | null = null,
  overrides: DisplayOverrides = {},
): Markup {
  const name = `${numberOf(model)} ${JSON.stringify(overrides)}`;
  drawn(visit).set(name, { model, overrides });
  return html`<div class="qlmr-sh-preview" data-preview="${name}" aria-hidden="true"></div>`;
}

/** To be called after each drawing of the page. */
export function fillPreviews(visit: HubVisit): void {
  for (const place of visit.frame.root.querySelectorAll<HTMLElement>('[data-preview]')) {
    const name = place.dataset.preview ?? '';
    const wanted = drawn(visit).get(name);
    if (!wanted || shown.get(place) === name) continue;
    place.innerHTML = displayThumb(wanted.model, wanted.overrides).toString();
    shown.set(place, name);
  }
  drawn(visit).clear();
}
