import { join } from 'node:path';
import react from '@vitejs/plugin-react';
import { defineConfig, type Plugin } from 'vite';
import { colorTokens } from './scripts/color-tokens-plugin';
import { pageSettings } from './scripts/page-settings-plugin';
import { parts } from './scripts/parts/parts-plugin';

/**
 * Browsers load only classic scripts from `file:` URLs, and nothing with a `crossorigin` attribute, so this changes the
 * tags for the script and the style sheet. `blocking="render"` delays the first paint until the script has set the
 * player's theme, because the other theme would flash up.
 */
const classicScript: Plugin = {
  name: 'classic-script',
  apply: 'build',
  enforce: 'post',
  transformIndexHtml: (html) =>
    html
      .replace(/<script type="module" crossorigin/g, '<script defer blocking="render"')
      .replace(/ crossorigin/g, ''),
};

export default defineConfig({
  root: join(import.meta.dirname, 'app'),
  base: './',
  resolve: { alias: { '/desktop': join(import.meta.dirname, 'desktop') } },
  plugins: [react(), colorTokens, parts, classicScript, pageSettings],
  build: {
    outDir: '../dist/page',
    emptyOutDir: true,
    target: 'chrome120',
    chunkSizeWarningLimit: 4000,
  },
});
