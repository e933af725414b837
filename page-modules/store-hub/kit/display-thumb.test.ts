/*
 * Draws a preview with the real display library and checks how model, overrides and picture
 * addresses come together in the DOM.
 */
import { expect, test } from 'vitest';
import { storeDisplaysModule } from '#shared/displays/store-displays';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { displayThumb } from './display-thumb';

qlmrNamespace().storeDisplays = storeDisplaysModule;

test('a preview combines the model with the overrides, and doesn’t change the model', () => {
  const model = {
    screen: { orientation: 'landscape', textSize: 'm' },
    view: { theme: 'neon', layout: 'A', blocks: {} },
    shop: { name: 'Lantern', logoUrl: '/uploads/shops/s1.png', bannerUrl: 'https://elsewhere.example/a.png' },
  };
  const before = structuredClone(model);
  const element = document.createElement('div');
  element.innerHTML = displayThumb(model as never, { theme: 'cork', orientation: 'portrait' }).toString();
  expect(element.querySelector('.qlmr-sh-stage--portrait .sd-th-cork.sd-o-portrait')).not.toBeNull();
  // A blocked picture would remain as an element without a source and add null here, so the list
  // also proves that the banner got no image element.
  expect([...element.querySelectorAll('img')].map((image) => image.getAttribute('src'))).toEqual([
    '/uploads/shops/s1.png',
  ]);
  expect(model).toEqual(before);
});
