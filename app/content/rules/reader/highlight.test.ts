/*
 * Checks that highlightRulesHtml marks what a reader sees and leaves tags and character references
 * whole.
 */
import { expect, test } from 'vitest';
import { highlightRulesHtml } from './highlight';

// Text after the last tag stays unmarked, as " up" shows. "39" finds nothing in "&#39;" because
// the reference is consumed as one piece, while "r's" matches both spellings of the apostrophe.
// Blank queries return the HTML unchanged.
test.each([
  ['draw', '<p>Draw, then withdraw.</p>', '<p><mark>Draw</mark>, then with<mark>draw</mark>.</p>'],
  ['p', '<p>Stop</p> up', '<p>Sto<mark>p</mark></p> up'],
  ['1 + 1 (', '<p>1 + 1 (two)</p>', '<p><mark>1 + 1 (</mark>two)</p>'],
  ['amp', '<p>Swamp &amp; stream</p>', '<p>Sw<mark>amp</mark> &amp; stream</p>'],
  ['p & s', '<p>Swamp &amp; stream</p>', '<p>Swam<mark>p &amp; s</mark>tream</p>'],
  ['&', '<p>&lt;R&D&gt;</p>', '<p>&lt;R<mark>&</mark>D&gt;</p>'],
  [
    "r's",
    "<p>Player&#39;s</p><p>Player's</p>",
    "<p>Playe<mark>r&#39;s</mark></p><p>Playe<mark>r's</mark></p>",
  ],
  ['39', '<p>Player&#39;s</p>', '<p>Player&#39;s</p>'],
  ['', '<p>Draw</p>', '<p>Draw</p>'],
  [' ', '<p>Draw a card</p>', '<p>Draw a card</p>'],
])('a search for %j marks the matches', (query, html, marked) => {
  expect(highlightRulesHtml(html, query)).toBe(marked);
});
