/*
 * Serves two small pages meant for embedding, one with pins for many shops and one with the
 * address of a single shop, plus the setting that turns maps on. The pin page gets no shops from
 * the server: its script announces that it is ready, waits for a message with pins from the parent
 * window, draws them and reports clicks back. Both pages share the frame built by map().
 */
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import type { Ground } from '../core/family';
import { isPublicShop, type Shop } from './shop';
import { shopBook } from './shop-book';

/**
 * The transform centers each mark on its point, and pins move up by a further three quarters of
 * their height so that they don't cover it.
 */
const STYLE = trustedMarkup(`
  body { margin: 0; height: 100vh; overflow: hidden; font: 600 12px Inter, 'Segoe UI', Roboto, Arial, sans-serif;
    background: repeating-linear-gradient(0deg, #8883 0 1px, #0000 1px 48px),
      repeating-linear-gradient(90deg, #8883 0 1px, #0000 1px 48px), #dfe8e2; }
  button, i { position: absolute; transform: translate(-50%, -50%); }
  button { padding: 4px 10px; border: 2px solid #fff; border-radius: 99px; background: #a31654; color: #fff; font: inherit;
    white-space: nowrap; translate: 0 -75%; }
  button:is(:hover, :focus-visible) { z-index: 1; background: #14213c; }
  i { width: 16px; height: 16px; border: 3px solid #fff; border-radius: 50%; background: #1769c2; }
  .place { top: 50%; left: 50%; background: #a31654; }
  p { position: absolute; inset: calc(50% + 16px) 0 auto; margin: 0; padding: 0 16px; color: #14213c; text-align: center; }
`);

/**
 * Draws the pins at their relative positions; pins in the same town are stacked. The host page sends the pins and is
 * told which one is clicked.
 */
const SCRIPT = trustedMarkup(`
  const tell = (message) => parent.postMessage(message, '*');
  addEventListener('message', ({ source, data }) => {
    if (source !== parent || data?.type !== 'qlmr-map-pins') return;
    const here = data.userLocation ?? data.areaCenter;
    const places = [...data.pins, ...(here ? [here] : [])];
    const [north, south] = [Math.max, Math.min].map((most) => most(...places.map(({ lat }) => lat)));
    const [east, west] = [Math.max, Math.min].map((most) => most(...places.map(({ lng }) => lng)));
    const put = (element, { lat, lng }) => {
      element.style.left = 20 + (60 * (lng - west)) / (east - west || 1) + '%';
      element.style.top = 10 + (80 * (north - lat)) / (north - south || 1) + '%';
      return element;
    };
    const piles = {};
    const marks = here ? [put(document.createElement('i'), here)] : [];
    document.body.replaceChildren(...marks, ...data.pins.map((pin) => {
      const button = put(document.createElement('button'), pin);
      const town = [pin.lat, pin.lng].map(Math.round);
      const below = (piles[town] ??= []).push(pin) - 1;
      button.style.marginTop = (parseFloat(button.style.top) > 50 ? -28 : 28) * below + 'px';
      button.textContent = pin.eventCount ? pin.name + ' · ' + pin.eventCount : pin.name;
      button.onclick = () => tell({ type: 'qlmr-map-select', shopId: pin.id });
      return button;
    }));
    tell({ type: 'qlmr-map-status', status: 'ready' });
  });
  tell({ type: 'qlmr-map-ready' });
`);

/** The address of the shop, as there is no real map to show it on. */
function placeOf(shop: Shop | null): string {
  // A shop that isn't public gets the same text as an unknown one, so the page doesn't reveal that
  // it exists.
  return shop && isPublicShop(shop) ? `${shop.address}, ${shop.city}` : 'Nobody knows where this shop is.';
}

/** Stands in for the map provider's page that the client embeds. It shows only pins, no streets. */
export function mapPage({ http, use }: Ground) {
  const { shopById } = use(shopBook);

  http.get('/api/config/maps', (c) => c.json({ enabled: true }));

  // The script fits the places into 20 to 80 % of the width and 10 to 90 % of the height; a single
  // place has no extent, so it divides by 1 and lands at 20 and 10 %. Pins whose rounded
  // coordinates match form a pile: 40.2, -75.1 and 39.9, -74.8 both give 40, -75, so the second is
  // shifted by 28 px, downwards in the upper half and upwards in the lower.
  http.get('/embed/map.html', (c) => c.html(map('Map', html`<script>${SCRIPT}</script>`)));
  http.get('/embed/place.html', (c) =>
    c.html(
      map('Location', html`<i class="place"></i><p>${placeOf(shopById(c.req.query('shop') ?? ''))}</p>`),
    ),
  );
}

/**
 * The content must already be markup, while the title is plain text. The result is turned into a
 * string for c.html().
 */
function map(title: string, content: Markup): string {
  return html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <title>${title}</title>
    <style>${STYLE}</style>
  </head>
  <body>
    ${content}
  </body>
</html>`.toString();
}
