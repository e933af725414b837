/*
 * Checks the Markdown parser and the splitting of bold text against tables of input and expected
 * result. The small helpers build the expected blocks.
 */
import { expect, test } from 'vitest';
import { boldPieces, quickrefMarkdown } from './quickref-markdown';

const heading = (level: number, text: string) => ({ kind: 'heading', level, text });
const paragraph = (text: string) => ({ kind: 'paragraph', text });
const list = (ordered: boolean, ...items: string[]) => ({ kind: 'list', ordered, items });

// The first marker decides whether a list is ordered, and a blank line or a paragraph ends it. A
// sign without text after it stays plain text.
test.each([
  ['', []],
  [
    '# A turn \r\nDraw\r\n a card.\r\n\r\nPlay.',
    [heading(1, 'A turn'), paragraph('Draw a card.'), paragraph('Play.')],
  ],
  ['### Deep\n#### Deeper\n#close', [heading(3, 'Deep'), paragraph('#### Deeper #close')]],
  [
    '1. One\n - Two\n* Three\nFour\n- Five',
    [list(true, 'One', 'Two', 'Three'), paragraph('Four'), list(false, 'Five')],
  ],
  ['- One\n\n- Two', [list(false, 'One'), list(false, 'Two')]],
  ['-\n**a**\n# ', [paragraph('- **a** #')]],
])('parses %j', (markdown, blocks) => {
  expect(quickrefMarkdown(markdown)).toEqual(blocks);
});

// A bold passage at the end leaves an empty plain piece behind it, which keeps bold pieces at odd
// indexes.
test.each([
  ['Draw **one** card, **not two**', ['Draw ', 'one', ' card, ', 'not two', '']],
  ['Two ** stars', ['Two ** stars']],
  ['<b>No</b>', ['<b>No</b>']],
])('%j is split into %j', (text, pieces) => {
  expect(boldPieces(text)).toEqual(pieces);
});
