import type { Plugin } from 'vite';
import { colorStyleSheet } from '../shared/tokens/style-sheet';

/** Replaces `@color-tokens;` in style sheets with the colours of `shared/tokens/`, which scripts use, too. */
export const colorTokens: Plugin = {
  name: 'color-tokens',
  enforce: 'pre',
  transform: {
    filter: { id: /\.css$/, code: '@color-tokens;' },
    handler: (css) => css.replace('@color-tokens;', colorStyleSheet()),
  },
};
