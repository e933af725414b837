/*
 * Checks that the scattered dots are placed the same way each time.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { SparkleField } from './sparkle-field';

test('the dots have the same places in every render', () => {
  const dots = renderToStaticMarkup(<SparkleField />).match(/<i [^>]*>/g) ?? [];
  expect(dots).toHaveLength(6);
  const first = dots[0]?.match(/\d+\.\d+/g)?.map(Number);
  // For dot 0: top and left in percent, width and height in pixels, then opacity.
  expect(first).toEqual([53.816, 77.995, 3.288, 3.288, 0.614].map((value) => expect.closeTo(value, 3)));
  expect(renderToStaticMarkup(<SparkleField count={0} />)).not.toContain('<i');
});
