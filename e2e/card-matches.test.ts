/*
 * Plays a whole card match between two browser windows that share one room on a test service.
 * `cardPlayer` wraps each window in the actions and waits that the test needs, and the test then
 * runs them in match order: roll-off, counters, a shared card, and the result. What one player
 * does is mostly checked in the other's window, so the steps depend on updates passing through the
 * service.
 */
import { expect, test } from 'vitest';
import type { LocalService } from '../service/service';
import { startTestService } from '../service/testing/visitors';
import { beginMatchUnchecked, chooseFromMenu, openRoom } from './match-pages';
import { follow, press, tells } from './pages';
import { openWindow } from './windows';

const ROOM = 'DECK';

/** A player at the table, with the actions that the test needs. */
async function cardPlayer(service: LocalService, name: string) {
  const page = await openWindow(service, name);
  await follow(page, `/game/${ROOM}`);

  // Matches both "Win the Roll-Off" and "Wins the Roll-Off", so the same locator works for the
  // winner and for the other player.
  const winner = page.getByText(/Wins? the Roll-Off/);
  const counter = (tracker: string) => page.getByRole('group', { name: tracker, exact: true });
  return {
    page,
    press: (button: string | RegExp) => press(page, button),
    reads: (text: string) => page.getByText(text).first().waitFor(),
    choose: (item: string) => chooseFromMenu(page, item),
    // Answers at once without waiting, which lets the roll-off loop use it as its condition.
    knowsWhoBegins: () => winner.isVisible(),
    /** Throws again after a tie; does nothing once the roll-off is settled. */
    throws: () =>
      page
        .getByRole('button', { name: /^Submit/ })
        .or(winner)
        .click(),
    // A single call makes several clicks in quick succession: with `clickCount` 7, a life of 40
    // has to end at 33.
    count: (tracker: string, by: 'Less' | 'More', clickCount: number) =>
      counter(tracker).getByRole('button', { name: by }).click({ clickCount }),
    sees: (tracker: string, value: number) =>
      counter(tracker).getByRole('status').getByText(`${value}`, { exact: true }).waitFor(),
  };
}

test('two players of a card game roll off, count scores, share cards and confirm the result', async () => {
  const service = await startTestService();
  openRoom(service, ROOM, { gameType: 'MTG', format: 'commander', startingHealth: 40 });
  const [ada, bea] = await Promise.all([
    cardPlayer(service, 'JuniperVale'),
    cardPlayer(service, 'MarloTinderbox'),
  ]);
  const both = [ada, bea];
  await beginMatchUnchecked(service, ada.page, bea.page);

  await ada.press(/^Roll Off/);
  // Opened by the button, the banner stays open after the result.
  for (const player of both) await player.choose('Who goes first');
  // Each pass lets both players throw, and a tie leads to another pass. The number of passes is
  // open, since the dice decide it.
  while (!(await ada.knowsWhoBegins())) for (const player of both) await player.throws();
  // The loop watched only the window of `ada`, and the result may reach the other one a moment
  // later.
  await expect.poll(() => bea.knowsWhoBegins()).toBe(true);

  await ada.count('JuniperVale: Life', 'Less', 7);
  await bea.count('Commander dmg from JuniperVale', 'More', 3);
  for (const player of both) {
    // 40 less 7 clicks is 33. The 3 points of commander damage have a tracker of their own and
    // leave MarloTinderbox's life at 40.
    await player.sees('JuniperVale: Life', 33);
    await player.sees('MarloTinderbox: Life', 40);
    await player.sees('Commander dmg from JuniperVale', 3);
  }

  const lookup = ada.page.getByRole('region', { name: 'Your card lookup' });
  await lookup.getByRole('searchbox').fill('spare');
  await lookup.getByRole('button', { name: 'Travelling Spare Key' }).click();
  await ada.press('Share to chat');
  await bea.page.getByRole('button', { name: 'JuniperVale shared: Travelling Spare Key' }).click();
  const card = bea.page.getByRole('img', { name: 'Travelling Spare Key' });
  // An image element is present even while its file is loading or after it failed. Only a natural
  // width above 0 shows that the picture has arrived.
  await expect
    .poll(() => card.evaluate((picture) => picture instanceof HTMLImageElement && picture.naturalWidth))
    .toBeGreaterThan(0);
  await bea.page.keyboard.press('Escape');

  await ada.choose('I Won');
  await ada.reads('Waiting for your opponent to confirm');
  await tells(ada.page, 'Your opponent rejected the result.', () => bea.press('Reject'));
  // After the rejection the result is entered again from the other side: the loser concedes and
  // the winner confirms.
  await bea.choose('I Lost');
  await ada.press('Confirm');
  await ada.reads('Victory!');
  await bea.reads('Defeat');
});
