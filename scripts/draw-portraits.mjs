// Draws the hero portraits of the local service anew, after a change of how they look. They are kept as files because
// packs hold JPEG pictures, and it takes a browser to make one of a drawing.
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { runnerImport } from 'vite';
import { findBrowser } from '../desktop/platform/chromium/find-browser.mjs';
import { root } from './setup.mjs';

const folder = join(root, 'service/families/hero-images');

/** @param {string} file */
async function load(file) {
  const { module } = await runnerImport(file, { root, configFile: false });
  return /** @type {any} */ (module);
}

const { HERO_ROSTER } = await load(join(root, 'shared/codex/roster.ts'));
const { drawPortrait } = await load(join(folder, 'draw-portrait.ts'));

const browser = await chromium.launch({ executablePath: findBrowser() ?? undefined });
const page = await browser.newPage({ viewport: { width: 300, height: 400 } });
for (const hero of HERO_ROSTER) {
  await page.setContent(`<body style="margin: 0">${drawPortrait(hero)}`);
  await page.screenshot({ path: join(folder, 'portraits', `${hero.slug}.jpg`), type: 'jpeg', quality: 82 });
}
await browser.close();
