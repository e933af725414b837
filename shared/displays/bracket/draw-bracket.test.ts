/*
 * Renders small brackets and groups from hand-made data and checks the returned markup as text,
 * without a DOM. Two helpers build sides and matches, and a third reads the slot classes back in
 * drawing order, which is how the state of the connecting lines is compared. The remaining cases
 * feed in missing, badly typed or borderline values and look for the fallback that the renderers
 * choose.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { deleteAccountCoreModule } from '#shared/account/page-modules';
import { renderBracket } from './draw-bracket';
import { renderGroups } from './draw-groups';

beforeEach(() => void vi.stubGlobal('QLMR', { deleteAccountCore: deleteAccountCoreModule }));

const side = (name: string, state = 'pending', more = {}) => ({ name, state, ...more });
/**
 * `more` is spread last, so a test can add a table number or replace the two default sides.
 */
const match = (status: string, more = {}) => ({ status, a: side('Ana'), b: side('Ben'), ...more });

/** The classes of all slots, column by column. */
const slots = (markup: string) => [...markup.matchAll(/qlmr-br-slot ([^"]*)"/g)].map(([, marks]) => marks);

// Neither null nor a text in place of the columns gives a list, so both end at the note. The
// unknown variant "wall" falls back to "phone".
test.each([
  [null, { variant: 'console' as const }, 'qlmr-br--console qlmr-br-empty'],
  [{ columns: 'none' }, { variant: 'wall' as never }, 'qlmr-br--phone qlmr-br-empty'],
])('a bracket without columns shows a note: %j', (view, options, classes) => {
  expect(renderBracket(view, options)).toBe(`<div class="qlmr-br ${classes}">No bracket yet</div>`);
});

test('lines are highlighted when matches are decided, and continue only when both matches are', () => {
  const columns = [
    {
      title: 'Semifinal',
      matches: [match('final'), match('bye'), match('final'), match('live', { table: 3 })],
    },
    { title: 'Final', matches: [match('pending'), match('pending')] },
    { title: 'Last', matches: [match('final')] },
  ];
  const markup = renderBracket({ columns });
  // Semifinals 0 and 1 are decided and feed final 0, which gets `is-fed`; semifinal 3 is still
  // live, so final 1 doesn't. The last entry is the champion's slot, which has neither `is-top`
  // nor `is-bottom` and is fed by the single decided match before it.
  expect(slots(markup)).toEqual([
    'is-top is-pair is-lit',
    'is-bottom is-pair is-lit',
    'is-top is-pair is-lit',
    'is-bottom is-pair',
    'is-top is-pair has-prev is-fed',
    'is-bottom is-pair has-prev',
    'is-top has-prev is-lit',
    'has-prev is-fed',
  ]);
  expect(markup).toContain('LIVE · Table 3');
  expect(markup).toContain('is-empty');
});

test('names are escaped, erased players are shown without a name, and numbers can be texts', () => {
  const a = side('<b>"Ana"</b>', 'winner', { seed: '07', score: 2 });
  const b = side('deleted_0123abcd', 'loser', { seed: 'x', score: ' ' });
  const markup = renderBracket({
    columns: [{ title: 'Final', matches: [{ status: 'final', a, b }] }],
    champion: a,
  });
  expect(markup).toContain('<span class="qlmr-br-seed">7</span>');
  expect(markup).toContain('&lt;b&gt;&quot;Ana&quot;&lt;/b&gt;');
  expect(markup).toContain('Deleted player');
  // Ana's seed is drawn twice, in the match and in the champion's box. The seed "x" isn't a number
  // and adds no third one.
  expect(markup.match(/qlmr-br-seed/g)).toHaveLength(2);
  expect(markup).toContain('is-crowned');
});

test.each([
  [0, 0],
  [4, 1],
  [6, 0],
  [null, 0],
])('a cut line after row %j of six is only drawn between rows', (cutAfter, lines) => {
  const rows = Array.from({ length: 6 }, (_, index) => ({ rank: index + 1, name: `P${index}`, mark: 'Q' }));
  expect(renderGroups([{ name: 'Group A', rows, cutAfter }]).match(/qlmr-gr-cut/g) ?? []).toHaveLength(lines);
});

test.each([
  [0, 'qlmr-gr-empty'],
  [1, 'qlmr-gr-n1 qlmr-gr--one'],
  [9, 'qlmr-gr-nmany'],
])('%i groups get the classes %s', (count, classes) => {
  // The quote at the end of the expected text makes sure that no further class follows.
  expect(renderGroups(Array(count).fill({ name: 'G' }))).toContain(`qlmr-gr--phone ${classes}"`);
});
