/*
 * Turns a display model into the markup of a scaled-down TV screen. Overrides are laid over copies
 * of the model's settings, the display library draws the result, and the picture addresses in that
 * drawing are rewritten before it is embedded. Any failure on the way ends in a placeholder
 * instead of an exception.
 */
import { library } from '#modules/kit/frame/libraries';
import type { DisplayModel } from '#shared/api/display-model';
import type { ScreenOrientation, ScreenTextSize } from '#shared/displays/screen-choices';
import type { ScreenDesign } from '#shared/displays/screen-view';
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { numberOr } from '#shared/lib/numbers';
import { recordOf } from '#shared/lib/records';
import { displayImageUrl } from './asset-urls';
import '#shared/displays/styles/displays.css';
import './display-thumb.css';

/** Replaces settings of the model in the preview. */
export interface DisplayOverrides extends Partial<ScreenDesign> {
  orientation?: ScreenOrientation;
  textSize?: ScreenTextSize;
}

/**
 * Draws a preview of a TV screen that fills the available width. Without a model it shows only the design, without
 * content of a shop.
 */
export function displayThumb(
  model: DisplayModel | null | undefined,
  overrides?: DisplayOverrides | null,
  options?: { now?: number } | null,
): Markup {
  const { orientation, textSize, theme, layout, blocks } = recordOf(overrides);
  const now = numberOr(recordOf(options).now, serviceNow());
  const given = recordOf(model);
  const screen = { ...given.screen, ...chosen({ orientation, textSize }) };
  const view = { ...given.view, ...chosen({ theme, layout, blocks }) };
  // Read after the merge, so an override can turn the stage. Anything but "portrait" counts as
  // landscape. `fitStages` reads the resulting "p" or "l" to choose between height and width.
  const isPortrait = screen.orientation === 'portrait';
  const look = `qlmr-sh-stage${isPortrait ? ' qlmr-sh-stage--portrait' : ''}`;
  try {
    const drawing = library('storeDisplays').renderDisplay?.({ ...given, screen, view }, { now });
    // Caught just below, so a missing library and an empty drawing both give the placeholder.
    if (!drawing) throw new Error('The storeDisplays library is missing or has drawn nothing');
    return html`
      <div class="${look}" data-sh-stage="${isPortrait ? 'p' : 'l'}" inert>
        <div class="qlmr-sh-stage__in">${loadableDrawing(drawing)}</div>
      </div>`;
  } catch {
    return html`
      <div class="${look} qlmr-sh-stage--ph" role="img" aria-label="Preview unavailable">Preview unavailable</div>`;
  }
}

/**
 * Drops unset overrides, which would otherwise overwrite the model when spread: with only
 * `orientation` given, a `textSize` of "m" survives.
 */
function chosen(values: object): object {
  return Object.fromEntries(Object.entries(values).filter(([, value]) => value));
}

/** Makes picture paths absolute: a TV resolves them against the service, but this page has another origin. */
export function loadableDrawing(drawing: string): Markup {
  // The content of a template element is inert, so no picture is requested under its old address
  // while the paths are rewritten.
  const template = document.createElement('template');
  template.innerHTML = drawing;
  for (const image of template.content.querySelectorAll('img[src]')) {
    const address = displayImageUrl(image.getAttribute('src') ?? '');
    if (address) {
      image.setAttribute('src', address);
    } else {
      image.removeAttribute('src');
      image.setAttribute('data-sh-blocked', '1');
    }
  }
  return trustedMarkup(template.innerHTML);
}
