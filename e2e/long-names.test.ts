/*
 * Gives the other players names of 30 letters, walks through the screens in `PATHS` and expects
 * that no such name is clipped without an ellipsis or hidden under another element. The measuring
 * happens inside the browser, in `badNames`, which looks for the common beginning of the names and
 * returns the offending texts. Friends sign in and connect under their usual names, so the
 * renaming has to come after that and before the screens are opened.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { players } from '../service/players/players';
import { connect, signInAs, startTestService } from '../service/testing/visitors';
import { follow } from './pages';
import { openWindow } from './windows';

/**
 * 28 letters; the test appends a two-digit index, so player 7 ends in "07" and the name has 30
 * letters.
 */
const NAME = 'BartholomewMontgomeryFitzGer';

const PATHS = [
  '/social',
  '/social?tab=friends',
  '/social?tab=lfg',
  '/social/chats/thursday-night',
  '/social/houses/critical-misses',
  '/social/houses/critical-misses/manage',
  '/lobbies',
  '/leaderboard',
  '/leaderboard/heroes/barbarian',
];

/** Returns the names that are cut off or covered. */
function badNames(page: Page): Promise<string[]> {
  // The callback is executed in the browser and can't see the constants of this module, so the
  // name is passed in as an argument.
  return page.evaluate((name) => {
    const names: { element: Element; text: Range }[] = [];
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const element = texts.currentNode.parentElement;
      if (!element?.checkVisibility({ visibilityProperty: true })) continue;
      if (!texts.currentNode.textContent?.includes(name)) continue;
      const text = document.createRange();
      // Measures the text itself rather than its element, whose box may be wider or narrower than
      // the letters.
      text.selectNodeContents(texts.currentNode);
      names.push({ element, text });
    }

    /** The right edge of the visible text; null if it is cut off without an ellipsis. */
    function endOf({ right }: DOMRect, element: Element): number | null {
      // Walks outwards and shrinks the visible end at boxes that clip with an ellipsis. Text
      // ending at 240 in such a box ending at 200 counts as ending at 200; a clipping parent
      // without an ellipsis that ends at 180 then gives null.
      let end = right;
      for (let box: Element | null = element; box; box = box.parentElement) {
        const { overflowX, textOverflow } = getComputedStyle(box);
        const edge = box.getBoundingClientRect().right;
        // The extra pixel tolerates fractional layout sizes.
        if (overflowX === 'visible' || end <= edge + 1) continue;
        if (textOverflow !== 'ellipsis') return null;
        end = edge;
      }
      return end;
    }
    const isCut = ({ element, text }: (typeof names)[number]) =>
      [...text.getClientRects()].some((line) => endOf(line, element) === null);

    function isCovered({ element, text }: (typeof names)[number]): boolean {
      // `elementFromPoint` finds nothing outside the viewport, and a smooth scroll would still be
      // moving when the lines are measured.
      element.scrollIntoView({ block: 'center', behavior: 'instant' });
      return [...text.getClientRects()].some((line) => {
        // Probes two pixels inside the visible end at half height: a line that ends at 200, starts
        // at 100 and is 20 high is probed at (198, 110).
        const shown = document.elementFromPoint((endOf(line, element) ?? 0) - 2, line.top + line.height / 2);
        return shown !== null && !shown.contains(element) && !element.contains(shown);
      });
    }
    // Check for cut names first: the check for covered ones scrolls, which could bring them into view.
    const cut = names.filter(isCut);
    const covered = names.filter((one) => !cut.includes(one)).filter(isCovered);
    return [...cut, ...covered].map(({ text }) => String(text));
  }, NAME);
}

test('names of 30 letters aren’t cut off or covered in any list of players, even in the smallest window', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  for (const friend of ['MarloTinderbox', 'WardenHollis']) {
    await connect(service, signInAs(service, friend).token);
  }
  for (const [index, player] of service.use(players).all().entries()) {
    if (player.displayName !== 'JuniperVale') player.displayName = `${NAME}${String(index).padStart(2, '0')}`;
  }
  await page.setViewportSize({ width: 1024, height: 640 });
  for (const path of PATHS) {
    await follow(page, path);
    // The name appears both in the list of friends and on the screen itself.
    for (const part of ['complementary', 'main'] as const) {
      await page.getByRole(part).getByText(NAME).filter({ visible: true }).first().waitFor();
    }
    await page.waitForLoadState('networkidle');
    await expect.poll(() => badNames(page), { message: path }).toEqual([]);
  }
});
