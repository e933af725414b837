/*
 * Checks the attributes that an icon ends up with, either in static markup or on the rendered
 * element.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { render } from '../../testing/render';
import { Icon } from './icon';

test('the pips of the die are filled', () => {
  const dice = renderToStaticMarkup(<Icon name="dice" className="big" strokeWidth={1.5} />);
  // The pattern depends on the order of attributes: the class is passed on with the remaining
  // props, which come after the stroke width.
  expect(dice).toMatch(/^<svg [^>]*stroke-width="1.5"[^>]*class="big"/);
  // The frame sets `fill="none"`, so each pip must set its own fill to be solid.
  expect(dice.match(/<circle [^>]*fill="currentColor" stroke="none"/g)).toHaveLength(5);
});

test("undefined attributes don't override the defaults", () => {
  const plain = renderToStaticMarkup(<Icon name="star" />);
  expect(plain).toContain('fill="none" stroke="currentColor"');
  // Defaults in the parameter list also replace an explicit undefined. Defaults spread before the
  // props would be overwritten by it.
  expect(renderToStaticMarkup(<Icon name="star" fill={undefined} stroke={undefined} />)).toBe(plain);
});

// The columns are the props, the expected role and whether `aria-hidden` is present.
test.each([
  [{}, null, true],
  [{ 'aria-label': 'Favourite' }, 'img', false],
  [{ 'aria-labelledby': 'title' }, 'img', false],
  [{ role: 'graphics-symbol' }, 'graphics-symbol', false],
])('an icon with %j has the role %s', (props, role, isHidden) => {
  const { host } = render(<Icon name="star" {...props} />);
  const icon = host.querySelector('svg');
  expect(icon?.getAttribute('role')).toBe(role);
  expect(icon?.hasAttribute('aria-hidden')).toBe(isHidden);
});

test.each(['nothing', 'toString'])('the unknown icon %j renders nothing', (name) => {
  expect(renderToStaticMarkup(<Icon name={name} />)).toBe('');
});
