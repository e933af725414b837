import type { Plugin } from 'vite';
import { colorStyleSheet } from '../shared/tokens/style-sheet';

/** Writes the table of colours in place of `@color-tokens;`, so that style sheets and code read the same one. */
export const colorTokens: Plugin = {
  name: 'color-tokens',
  enforce: 'pre',
  transform: {
    filter: { id: /\.css$/, code: '@color-tokens;' },
    handler: (css) => css.replace('@color-tokens;', colorStyleSheet()),
  },
};
