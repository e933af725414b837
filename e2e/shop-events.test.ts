/*
 * Creates, moves and skips events in a shop's calendar, and checks what a member with a single
 * right can do with sign-ups. The first test works in next month, on a day computed from the
 * shop's time zone, and finally compares the public page and the public list of events. The second
 * takes the member's other rights away through the service before opening the member's window.
 */
import { expect, test } from 'vitest';
import {
  longDayLabel,
  titleOf,
  todayIn,
  turned,
  weekdayOf,
} from '#modules/store-hub/pages/calendar/calendar-days';
import { type Day, daysLater } from '#shared/lib/dates';
import { DEFAULT_SHOP_TIMEZONE } from '#shared/times/zones';
import { signInAs, startTestService } from '../service/testing/visitors';
import { press, tells, visit } from './pages';
import { openWindow } from './windows';

const LANTERN = '/store/crooked-lantern';
const ZONE = DEFAULT_SHOP_TIMEZONE;

/** The second Monday of next month. */
function monday(): Day {
  const then = turned(todayIn(ZONE), 'month', 1);
  // Goes to the 8th of that month, the earliest date that a second Monday can have. From the 20th,
  // 8 - 20 = -12 days lead there.
  const eighth = daysLater(then, 8 - Number(then.slice(8)));
  // Goes on to the next Monday, or stays if the 8th is one: a Monday is weekday 1 and gives 7 % 7
  // = 0, a Thursday is 4 and gives 4, the 12th. The result lies between the 8th and the 14th, so
  // the day and the week after it are in the same month.
  return daysLater(eighth, (8 - weekdayOf(eighth)) % 7);
}

test('a manager creates a paid tournament and a weekly event, moves the one and skips a date of the other', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  const day = monday();
  await visit(page, `${LANTERN}/events?id=new`, 'Create event');
  await page.getByLabel('Title').fill('Wick Street Cup');
  for (const when of ['Start', 'End']) await page.getByLabel(`${when} date`).fill(day);
  await page.getByLabel('Start time').fill('18:00');
  await page.getByLabel('End time').fill('22:00');
  await page.getByRole('checkbox', { name: 'This event runs a tournament' }).check();
  await page.getByLabel('Entry fee (USD)').fill('5.50');
  await tells(page, 'Event created.', () => press(page, 'Publish'));

  // The event lies in the next month, so the calendar is turned once. The new title is awaited
  // before any day is used, as the old month could still be shown.
  await press(page, 'Next month');
  await page.getByText(titleOf(day, 'month')).waitFor();
  const dayOn = (date: string) => page.locator(`[data-day="${date}"].qlmr-sh-day`);
  await tells(page, `Moved to ${longDayLabel(daysLater(day, 1))}.`, () =>
    dayOn(day)
      .getByText('Wick Street Cup')
      .dragTo(dayOn(daysLater(day, 1))),
  );

  // The date is not filled in for the weekly event: it has to come from the day whose button was
  // clicked.
  await dayOn(day)
    .getByRole('button', { name: longDayLabel(day) })
    .click();
  await page.getByLabel('Name', { exact: true }).fill('Soup Monday');
  await page.getByLabel('Repeats').selectOption('Weekly');
  await page.getByRole('dialog').getByRole('button', { name: 'Create Event' }).click();
  // Opens the second occurrence, a week after the first, to skip that date alone.
  await dayOn(daysLater(day, 7)).getByText('Soup Monday').click();
  await press(page, 'Skip This One');
  await tells(page, 'Skipped. It will not be created again.', () => press(page, 'Skip this date'));
  await expect.poll(() => dayOn(daysLater(day, 7)).getByText('Soup Monday').count()).toBe(0);
  // The first occurrence has to remain, which tells a skipped date from a deleted series.
  await dayOn(day).getByText('Soup Monday').waitFor();

  // The public pages show both.
  await visit(page, '/local-shops/crooked-lantern', 'The Crooked Lantern Sample');
  await page.getByText('Wick Street Cup').first().waitFor();
  const { body } = await signInAs(service, 'NewtAtDawn').call('GET /api/events?q=Wick Street');
  // The fee typed as 5.50 is kept as 550 cents. The array must match in length, so the search has
  // to find this one event and no other.
  expect(body.events).toMatchObject([{ tournament: { entryType: 'paid', entryFee: { cents: 550 } } }]);
});

test('a member who may only manage sign-ups can check players in and sees no other controls', async () => {
  const service = await startTestService();
  const marlo = signInAs(service, 'MarloTinderbox');
  const lou = signInAs(service, 'LastCallLou');
  const { body } = await lou.call('GET /api/shops/crooked-lantern');
  // Computed from what the member may do now, so that one right remains whatever the role grants.
  const remove = body.viewerCan.filter((action: string) => action !== 'registrations.manage');
  await marlo.call(`PATCH /api/shops/crooked-lantern/staff/${lou.player.id}`, {
    grants: { add: [], remove },
  });

  const page = await openWindow(service, 'LastCallLou');
  await visit(page, `${LANTERN}/events?tab=upcoming`, 'Events');
  const event = page.locator('.qlmr-sh-event').filter({ hasText: 'Soup & Sealed' });
  // Compares the complete list of buttons, so any further control would make the test fail.
  expect(await event.getByRole('button').allTextContents()).toEqual(['Sign-ups (2 pending)']);
  await event.getByRole('button', { name: /^Sign-ups/ }).click();
  const wren = page.locator('.qlmr-listrow').filter({ hasText: 'WrenOfTheNines' });
  await wren.getByRole('button', { name: 'Check In' }).click();
  await wren.getByText('Checked in').waitFor();
  // The check-in button has to disappear with the click, and nothing else may be offered in its
  // place.
  expect(await wren.getByRole('button').count()).toBe(0);
});
