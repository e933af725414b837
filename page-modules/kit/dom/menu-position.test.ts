/*
 * Pins the exact coordinates that `menuPosition` returns in a 1000 by 600 window, with its default
 * gap of 4.
 */
import { expect, test } from 'vitest';
import { menuPosition } from './menu-position';

const VIEWPORT = { width: 1000, height: 600 };
const MENU = { width: 200, height: 100 };

function trigger(left: number, top: number) {
  return { left, top, right: left + 80, bottom: top + 30 };
}

// Upwards: 530 + 4 + 100 = 634 exceeds 592, the height less the margin of 8, so top is 500 - 4 -
// 100 = 396. The menu 400 tall fits neither way: above would be -104, so it stays below at 334.
test.each([
  ['under its trigger', trigger(100, 100), MENU, 'left', { left: 100, top: 134 }],
  ['along its right edge', trigger(300, 100), MENU, 'right', { left: 180, top: 134 }],
  ['along its right edge where the window ends', trigger(900, 100), MENU, 'left', { left: 780, top: 134 }],
  ['upwards where the window ends', trigger(100, 500), MENU, 'left', { left: 100, top: 396 }],
  ['off the left edge', trigger(20, 100), MENU, 'right', { left: 8, top: 134 }],
  [
    'off the left edge when too wide',
    trigger(100, 100),
    { width: 990, height: 100 },
    'left',
    { left: 8, top: 134 },
  ],
  [
    'downwards when too tall for either',
    trigger(100, 300),
    { width: 200, height: 400 },
    'left',
    { left: 100, top: 334 },
  ],
] as const)('a menu opens %s', (_, at, menu, align, expected) => {
  expect(menuPosition(at, menu, VIEWPORT, align)).toEqual(expected);
});
