/*
 * Cuts single rules out of the generated CSS text and compares their trimmed declarations, so the
 * tests depend on neither the indentation nor the position of a line.
 */
import { expect, test } from 'vitest';
import { colorStyleSheet } from './style-sheet';

function declarationsOf(selector: string): string[] {
  // The rule's body starts and ends with a line break, so the list has an empty string at both
  // ends; `arrayContaining` and `toContain` ignore them.
  const rule = colorStyleSheet().split(`${selector} {`)[1]?.split('}')[0] ?? '';
  return rule.split('\n').map((line) => line.trim());
}

test('the dark theme applies to the root and to dark regions', () => {
  expect(declarationsOf(':root, [data-theme="dark"]')).toEqual(
    expect.arrayContaining([
      '--bg: #0D1424;',
      '--qv-bg-rgb: 13 20 36;',
      '--border-hi: rgba(102, 227, 241, 0.45);',
      '--qv-border-hover-rgb: 102 227 241;',
      '--game-mtg: #B97339;',
    ]),
  );
});

test('the light theme overrides only different colours, with all their names', () => {
  // The leading line break ties the selector to the start of a line, so a longer selector list
  // ending in it wouldn't match.
  const light = declarationsOf('\n[data-theme="light"]');
  expect(light).toEqual(
    expect.arrayContaining([
      '--cyan: #006A78;',
      '--purple: #006A78;',
      '--qv-cyan-rgb: 0 106 120;',
      '--qv-purple-rgb: 0 106 120;',
      '--qv-text-accent-rgb: 0 106 120;',
      '--qv-border-hover-rgb: 0 106 120;',
    ]),
  );
  // A token without a light value adds no line to this rule.
  expect(light.join()).not.toMatch(/parchment|game-mtg/);
});

test('themed regions redefine the accents of the pillars', () => {
  expect(declarationsOf(':root, [data-theme]')).toContain('--p-arena: var(--orange);');
});
