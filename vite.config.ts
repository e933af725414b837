import { join } from 'node:path';
import react from '@vitejs/plugin-react';
import { defineConfig, type Plugin } from 'vite';
import { colorTokens } from './scripts/color-tokens-plugin';
import { pageSettings } from './scripts/page-settings-plugin';
import { parts } from './scripts/parts/parts-plugin';

/**
 * From a `file:` address a browser runs classic scripts only, and loads nothing that is marked as fetched across
 * origins, so the built document asks for its one script and its one style sheet in the plain old way. Nothing is
 * painted before the script has run: it knows the player's look, and the other one would flash up.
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
