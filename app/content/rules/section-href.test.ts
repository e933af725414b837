/*
 * Checks which links in a rulebook become section routes and which give null.
 */
import { expect, test } from 'vitest';
import { sectionHref } from './section-href';

// A game named in the link wins over the reader's game. Paths other than `/rules`, and links
// without a section, give null.
test.each([
  ['#combat', '#/rules?game=MTG&section=combat'],
  ['/rules?section=combat', '#/rules?game=MTG&section=combat'],
  ['/rules?game=LORCANA&section=ink', '#/rules?game=LORCANA&section=ink'],
  ['#/rules?game=LORCANA&section=ink', '#/rules?game=LORCANA&section=ink'],
  ['#/settings', null],
  ['#', null],
  ['/rules?game=LORCANA', null],
  ['/settings?section=privacy', null],
  ['//rules?section=combat', null],
])('%s leads to %s', (href, route) => {
  expect(sectionHref(href, 'MTG')).toBe(route);
});
