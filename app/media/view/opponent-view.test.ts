/*
 * Checks that the sender's flips come before the viewer's in the joined transform, that two
 * mirrors both stay, and that no flips give `undefined`.
 */
import { expect, test } from 'vitest';
import { composeVideoTransform } from './opponent-view';

test.each([
  [null, null, undefined],
  [{ mirrored: true }, { mirrored: true }, 'scaleX(-1) scaleX(-1)'],
  [{ flippedVertical: true }, { rotated180: true }, 'scaleY(-1) rotate(180deg)'],
])("the sender's view %j and the viewer's view %j result in the transform %j", (sender, view, transform) => {
  expect(composeVideoTransform(sender, view)).toBe(transform);
});
