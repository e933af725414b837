/*
 * Walks through the wizard with a small set of fake TV tables, from a brand that depends on its
 * home screen, through the request for a stick, to the instructions for that stick. Each press or
 * choice is awaited before the text of the step is read.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settled } from '#modules/kit/frame/testing/fake-host';
import { screensWith } from '#modules/store-hub/pages/screens/testing/screens-page';
import { qlmrNamespace } from '#shared/lib/qlmr';

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2030-08-05T12:00:00Z') });
  // The labels cover just 'works', so 'depends' has to show as its upper-case key.
  qlmrNamespace().screens = {
    TV_BRANDS: [
      { key: 'lumen', name: 'Lumen', support: 'depends', homeScreens: ['tiles', 'old'], usually: 'old' },
      { key: 'box', name: 'Little Box', support: 'works', group: 'device', steps: ['Open the globe.'] },
    ],
    TV_HOME_SCREENS: [
      { key: 'old', name: 'Old menu', support: 'needs_stick', steps: ['It has no browser.'] },
      { key: 'tiles', name: 'Tiles', support: 'works', steps: ['Press the globe.'] },
      { key: 'stick', name: 'Any stick', support: 'works' },
    ],
    TV_SUPPORT_LABELS: { works: 'Works' },
  };
});
afterEach(() => {
  vi.useRealTimers();
  delete qlmrNamespace().screens;
});

test('for a TV without a browser the wizard asks for a streaming stick', async () => {
  const { press, text, find } = await screensWith({});
  const step = () => text('.qlmr-sh-step');
  const choose = (key: string) => {
    find(`.qlmr-sh-make[data-key="${key}"]`).click();
    return settled();
  };
  await press('Add a TV');
  expect(step()).toMatch(/TV brands.*Lumen DEPENDS.*Boxes and sticks.*Little Box Works/);
  await choose('lumen');
  await choose('old');
  expect(step()).toMatch(/Your TV needs a plug-in stickLumen \(Old menu\)/);
  await press("I've Plugged One In");
  expect(step()).toMatch(/What is the stick or computer\?.*Tiles.*Any stick/);
  // 'Old menu' needs a stick itself, so it can't be the plugged-in device.
  expect(step()).not.toContain('Old menu');
  // Back removes the plugged-in step, and the one beneath still holds 'lumen' and 'old'.
  await press('Back');
  expect(step()).toContain('Your TV needs a plug-in stick');
  await press("I've Plugged One In");
  await choose('stick');
  // 'stick' has no steps of its own, so general instructions are expected.
  expect(step()).toMatch(/on Any stick.*On the TV, open a web browser\./);
});
