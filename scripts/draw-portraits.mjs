// Creates the hero portraits of the local service. Run it after changing `draw-portrait.ts`. The pictures are stored in
// the repository because the service needs JPEG files, which only a browser can make from the drawings.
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
