import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { Icon } from './icon';

test('the pips of the die are filled, whatever the icon is', () => {
  const dice = renderToStaticMarkup(<Icon name="dice" className="big" strokeWidth={1.5} />);
  expect(dice).toMatch(/^<svg [^>]*stroke-width="1.5"[^>]*class="big"/);
  expect(dice.match(/<circle [^>]*fill="currentColor" stroke="none"/g)).toHaveLength(5);
});

test('only an icon with a label is told to assistive technology', () => {
  expect(renderToStaticMarkup(<Icon name="star" />)).toContain('aria-hidden="true"');
  expect(renderToStaticMarkup(<Icon name="star" aria-label="Favourite" />)).not.toContain('aria-hidden');
});

test.each(['nothing', 'toString'])('there is no icon %j', (name) => {
  expect(renderToStaticMarkup(<Icon name={name} />)).toBe('');
});
