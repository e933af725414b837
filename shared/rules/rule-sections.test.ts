/*
 * Checks which sections of a rulebook apply on a date, and where links to the others lead. One
 * document with changes on a single day serves most tests: they view it on the day before and on
 * the day itself. It covers a replacement without subsections, one with its own, and a section
 * that ends without any.
 */
import { expect, test } from 'vitest';
import type { RuleSection, RulesDocument } from '#shared/api/rules';
import {
  redirectRuleSection,
  rulebookChapters,
  rulebookSections,
  visibleRuleSections,
} from './rule-sections';

/**
 * The last day of the old rules. The dates are consecutive so that an error of one day at either
 * end would show.
 */
const OLD = '2027-03-31';
const NEW = '2027-04-01';

const section = (id: string, fields: Partial<RuleSection> = {}): RuleSection => ({
  id,
  chapterId: 'play',
  title: id,
  depth: 0,
  ...fields,
});

/**
 * "Combat" is replaced by "battle", and "setup" by a new "setup" with its own subsection. "Trading" ends without a
 * replacement.
 */
const DOC: RulesDocument = {
  schema: 2,
  chapters: [
    { id: 'play', title: 'Play' },
    { id: 'terms', title: 'Terms' },
  ],
  sections: [
    section('combat', { activeUntil: NEW }),
    section('combat-roll', { depth: 1, parentId: 'combat' }),
    section('battle', { supersedes: 'combat', activeFrom: NEW }),
    section('setup', { activeUntil: NEW }),
    section('setup-deal', { depth: 1, parentId: 'setup' }),
    section('setup-2', { supersedes: 'setup', activeFrom: NEW }),
    section('setup-2-deal', { depth: 1, parentId: 'setup-2', activeFrom: NEW }),
    section('trading', { activeUntil: NEW }),
    section('trading-bank', { depth: 1, parentId: 'trading' }),
  ],
};

const idsOn = (date: string) => rulebookSections(visibleRuleSections(DOC, date)).map(({ id }) => id);

test('sections apply from their start date until the day before their end date', () => {
  expect(idsOn(OLD)).toEqual(['combat', 'combat-roll', 'setup', 'setup-deal', 'trading', 'trading-bank']);
  // "combat-roll" stays because "battle" has no subsections of its own. "setup-deal" gives way to
  // "setup-2-deal", and "trading-bank" disappears with its parent.
  expect(idsOn(NEW)).toEqual(['combat-roll', 'battle', 'setup-2', 'setup-2-deal']);
});

test('without a valid date, only sections without a start date are shown', () => {
  // End dates are ignored as well, so the old sections remain and the result equals that of the
  // old day.
  expect(idsOn('')).toEqual(idsOn(OLD));
});

test('the subsections of a replaced section move to the replacement', () => {
  const moved = rulebookSections(visibleRuleSections(DOC, NEW)).find(({ id }) => id === 'combat-roll');
  expect(moved?.parentId).toBe('battle');
  // The moved section is a copy: the document must stay unchanged, as it is also used for other
  // dates.
  expect(DOC.sections[1]?.parentId).toBe('combat');
});

// Links work in both directions: "battle" leads back to "combat" before the change. "setup-deal"
// is hidden and has no replacement itself, so the link goes to the replacement of its parent.
test.each([
  ['combat-roll', NEW, 'combat-roll'],
  ['combat', NEW, 'battle'],
  ['battle', OLD, 'combat'],
  ['setup-2-deal', NEW, 'setup-2-deal'],
  ['setup-deal', NEW, 'setup-2'],
  ['trading-bank', NEW, null],
  ['unknown', NEW, null],
  [undefined, NEW, null],
])('a link to %s leads on %s to %s', (id, date, target) => {
  expect(redirectRuleSection(DOC, id, date)).toBe(target);
});

test('a link to a hidden subsection opens its visible parent', () => {
  // "draw-two" hasn't started yet and replaces nothing, which leaves only its parent.
  const sections = [section('draw'), section('draw-two', { depth: 1, parentId: 'draw', activeFrom: NEW })];
  expect(redirectRuleSection({ schema: 2, sections }, 'draw-two', OLD)).toBe('draw');
});

test('chapters count their sections, and an absent document is empty', () => {
  // All nine sections count, including those that never apply on the same day, because the
  // chapters are taken from the whole document.
  expect(rulebookChapters(DOC).map(({ title, count }) => [title, count])).toEqual([
    ['Play', 9],
    ['Terms', 0],
  ]);
  expect(rulebookChapters(null)).toEqual([]);
  expect(visibleRuleSections(null, NEW)).toBeNull();
  expect(redirectRuleSection(null, 'combat', NEW)).toBeNull();
});
