/*
 * Plays two journeys of one player through the pages: registering for an event, and getting shops
 * listed and claimed. The pages do the work, but the second test reaches into the running service
 * for two things a player can't do there: it approves the submitted shop in the shop book, and
 * reads the mailed code from the outbox.
 */
import { expect, test } from 'vitest';
import { outbox } from '../service/core/outbox';
import { shopBook } from '../service/shops/shop-book';
import { startTestService } from '../service/testing/visitors';
import { seriousProblems } from './accessibility';
import { press, visit } from './pages';
import { openWindow } from './windows';

test('a player finds an event nearby, signs up and cancels', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'WardenHollis');
  await visit(page, '/events', 'FIND EVENTS');
  await page.getByPlaceholder('Search event titles, city, or zip…').fill('80205');
  await page.getByRole('button', { name: 'Game', exact: true }).click();
  await page.getByRole('radio', { name: 'Other Board Games' }).click();
  const found = page.getByRole('listitem').filter({ hasText: 'The Long Game' });
  await found.getByRole('button', { name: 'View Details' }).click();
  // Opens the form, which is checked for accessibility problems while it is visible. The second
  // press of the same name submits it.
  await press(page, 'Sign up');
  await page.getByRole('textbox', { name: 'Display name' }).waitFor();
  expect(await seriousProblems(page, 'main')).toEqual([]);
  await press(page, 'Sign up');
  await press(page, 'Cancel registration');
  // The button is back once the registration was cancelled. This time the form is opened and left
  // without signing up.
  await press(page, 'Sign up');
  await press(page, 'Cancel');

  await page.goBack();
  // The locator is resolved anew, so this checks that the event is still listed after going back.
  await found.waitFor();
});

test('a submitted shop is listed after its approval, and a listing without an owner is claimed', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'WardenHollis');
  await visit(page, '/local-shops/submit', 'Submit your shop');
  const about = {
    name: 'The Second Kettle',
    address: '2 Steam Street',
    city: 'Chicago',
    state: 'IL',
    zipCode: '60614',
    email: 'kettle@shop.example',
  };
  // The keys of `about` must equal the `name` attributes of the form's fields.
  for (const [name, value] of Object.entries(about)) await page.locator(`[name="${name}"]`).fill(value);
  await press(page, 'Board Games');
  await press(page, 'Dice Throne');
  await press(page, 'Submit for Review');
  await page.getByRole('button', { name: 'View your pending listing' }).click();
  await page.getByRole('heading', { level: 1, name: about.name }).waitFor();

  const search = async () => {
    await visit(page, '/local-shops', 'LOCAL SHOPS');
    await page.getByRole('searchbox').fill('Second Kettle');
  };
  await search();
  // The same search is run before and after the approval, so the later match can be put down to
  // the changed status.
  await page.getByText('No shops match these filters').waitFor();
  const proposed = service.use(shopBook).shops.find(({ name }) => name === about.name);
  // Changes the service's own record in place. If the shop wasn't found, nothing is approved and
  // the wait for its link below fails.
  if (proposed) proposed.status = 'APPROVED';
  await page.goBack();
  await search();
  await page.getByRole('link', { name: about.name }).waitFor();

  await visit(page, '/local-shops/dusty-meeple', 'The Dusty Meeple Sample');
  await press(page, 'Send a code');
  await page.getByText('We sent a code to').waitFor();
  // Takes the first six digits in a row from the newest mail to the shop's address. The wait above
  // makes sure that the code was sent.
  const code = /\d{6}/.exec(service.use(outbox).sentTo('hello@dusty-meeple.example').at(-1)?.text ?? '');
  await page.getByLabel('Enter the code').fill(code?.[0] ?? '');
  await press(page, 'Verify');
  await page.getByRole('link', { name: 'Manage this shop' }).waitFor();
});
