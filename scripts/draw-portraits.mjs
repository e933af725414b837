// Draws the hero portraits of the local service anew, after a change of how they look. They are kept as files because
// packs hold JPEG pictures, and it takes a browser to make one of a drawing.
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { runnerImport } from 'vite';
import { findBrowser } from '../desktop/platform/chromium/find-browser.mjs';
import { root } from './setup.mjs';

const folder = join(root, 'service/content/hero-images');

/** @type {{ module: typeof import('../shared/codex/roster') }} */
const { module: roster } = await runnerImport(join(root, 'shared/codex/roster.ts'), {
  root,
  configFile: false,
});
/** @type {{ module: typeof import('../service/content/hero-images/draw-portrait') }} */
const { module: drawing } = await runnerImport(join(folder, 'draw-portrait.ts'), { root, configFile: false });

const browser = await chromium.launch({ executablePath: findBrowser() ?? undefined });
const page = await browser.newPage({ viewport: { width: 300, height: 400 } });
for (const hero of roster.HERO_ROSTER) {
  await page.setContent(`<body style="margin: 0">${drawing.drawPortrait(hero)}`);
  await page.screenshot({ path: join(folder, 'portraits', `${hero.slug}.jpg`), type: 'jpeg', quality: 82 });
}
await browser.close();
