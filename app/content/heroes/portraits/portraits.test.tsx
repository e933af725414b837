/*
 * Checks the letter of an avatar, the pips of a die and the records in a hero strip. The first two
 * are compared as static markup, while the strip is mounted and searched by class.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { Avatar } from '../../../core/kit/portraits/avatar';
import { render } from '../../../core/testing/render';
import { DifficultyPips } from './difficulty-pips';
import { HeroStrip } from './hero-strip';

test.each([
  ['  ada', 'A'],
  ['  ', '?'],
])('the avatar of %j without a picture shows %j', (name, initial) => {
  expect(renderToStaticMarkup(<Avatar name={name} />)).toContain(`>${initial}</span>`);
});

test('a die with five pips has the fifth at the lower right', () => {
  const markup = renderToStaticMarkup(<DifficultyPips value={5} />);
  expect(markup).toContain('title="Complexity 5/6 — Advanced"');
  // Takes the percentages out of each pip's tag, left before top, so '75%,25%' is the upper right.
  expect(markup.match(/<i [^>]*>/g)?.map((pip) => pip.match(/\d+%/g)?.join())).toEqual([
    '25%,25%',
    '75%,25%',
    '50%,50%',
    '25%,75%',
    '75%,75%',
  ]);
});

// '3' is refused although the table has a key 3, because the value must be a number.
test.each([0, 7, 2.5, '3', null])('the invalid difficulty %j renders nothing', (value) => {
  expect(renderToStaticMarkup(<DifficultyPips value={value} />)).toBe('');
});

// Unknown losses leave no rate to judge, so the record counts as even, and both texts name the
// wins alone.
test.each([
  [6, 4, 'good', '6–4', 'Monk · 6W 4L'],
  [0, 0, 'even', '0–0', 'Monk · 0W 0L'],
  [5, null, 'even', '5W', 'Monk · 5W'],
])('the record for %j wins and %j losses', (wins, losses, mark, record, title) => {
  const { host } = render(<HeroStrip characters={[{ slug: 'monk', name: 'Monk', wins, losses }]} />);
  expect(host.querySelector('.h')?.getAttribute('title')).toBe(title);
  expect(host.querySelector(`.rec.${mark}`)?.textContent).toBe(record);
});
