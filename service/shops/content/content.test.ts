/*
 * Checks what staff enter for a shop, announcements and releases, against what its screens and
 * page then show. Each test starts its own service and works on the same sample shop. Dates that
 * decide what is shown are counted from the service's clock, since that clock and not the real one
 * rules the screens.
 */
import { expect, test } from 'vitest';
import type { DisplayModel } from '#shared/api/display-model';
import { SHOP_ANNOUNCEMENTS_MAX } from '#shared/displays/screen-limits';
import { DAY_MS, HOUR_MS } from '#shared/lib/dates';
import { clock } from '../../core/clock';
import { signInAs, startTestService } from '../../testing/visitors';
import { shopBook } from '../shop-book';

const SHOP = '/api/shops/crooked-lantern';

test('screens show an announcement until it ends', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'LastCallLou');
  // The preview gives the titles in the order in which a screen would show them.
  const shown = async () => {
    const { body } = await call(`GET ${SHOP}/display-preview`);
    return (body as DisplayModel).announcements?.map(({ title }) => title);
  };
  const soon = new Date(service.use(clock).now().getTime() + HOUR_MS).toISOString();
  const { body: added } = await call(`POST ${SHOP}/announcements`, {
    title: ' Soup ',
    pinned: true,
    endsAt: soon,
  });
  // The title was sent with spaces around it and without a body: it is stored trimmed, and the
  // body becomes an empty text.
  expect(added).toMatchObject({ title: 'Soup', body: '', onScreens: true, startsAt: null, endsAt: soon });
  expect((await shown())?.[0]).toBe('Soup');
  // Each patch sends a single flag; the title and the end must survive it, as the later checks
  // look for both.
  await call(`PATCH ${SHOP}/announcements/${added.id}`, { onScreens: false });
  expect(await shown()).not.toContain('Soup');
  const onPage = async () => (await call(`GET ${SHOP}`)).body.announcements;
  // The public page gets only these three fields, without times or flags.
  expect((await onPage())[0]).toEqual({ id: added.id, title: 'Soup', body: '' });
  await call(`PATCH ${SHOP}/announcements/${added.id}`, { onPage: false });
  expect(await onPage()).not.toContainEqual(expect.objectContaining({ title: 'Soup' }));
  // Puts it back on the screens, so that after two hours only its end, one hour after the start of
  // the test, can explain why it is gone.
  await call(`PATCH ${SHOP}/announcements/${added.id}`, { onScreens: true });
  service.use(clock).advance(2 * HOUR_MS);
  expect(await shown()).not.toContain('Soup');
});

test('invalid announcements are refused, and so are those beyond the limit', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'LastCallLou');
  const refusal = async (given: object) => (await call(`POST ${SHOP}/announcements`, given)).body.error;
  const at = '2027-03-01T18:00:00.000Z';
  expect(await refusal({ title: ' ' })).toBe('Give it a name.');
  expect(await refusal({ title: 'Soup', startsAt: at, endsAt: at })).toBe('The end must be after the start.');

  // This is the list that the service itself works on. Adding inserts into it in place, so its
  // length grows with each call and the loop ends exactly at the limit.
  const { announcements } = service.use(shopBook).existing('crooked-lantern');
  while (announcements.length < SHOP_ANNOUNCEMENTS_MAX)
    await call(`POST ${SHOP}/announcements`, { title: 'Soup' });
  expect(await refusal({ title: 'Soup' })).toBe('limit_reached');
});

test('screens show the next release first, and past releases after all future ones', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'LastCallLou');
  // Gives the calendar day, as `2027-03-14`, that lies this many days from the service's present;
  // negative numbers lie in the past.
  const on = (days: number) =>
    new Date(service.use(clock).now().getTime() + days * DAY_MS).toISOString().slice(0, 10);
  for (const [name, days] of [
    ['Out long ago', -90],
    ['Out lately', -9],
    ['Next', 2],
  ] as const) {
    await call(`POST ${SHOP}/releases`, { name, releaseDate: on(days) });
  }
  const { releases } = (await call(`GET ${SHOP}/display-preview`)).body as DisplayModel;
  // Future releases run from the nearest onwards, past ones from the latest back: 9 days ago comes
  // before 90 days ago. The two others belong to the sample data.
  expect(releases?.map(({ name }) => name)).toEqual([
    'Next',
    'Lanterns of the Low Road',
    'Tiny Kettles: Second Boil',
    'Out lately',
    'Out long ago',
  ]);
});

test('only staff who may manage media can edit releases', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'LastCallLou');
  expect((await call(`POST ${SHOP}/releases`, { name: 'Kettles', releaseDate: 'soon' })).status).toBe(400);
  const { body } = await call(`POST ${SHOP}/releases`, { name: 'Kettles', releaseDate: '2027-03-14' });
  await call(`PATCH ${SHOP}/releases/${body.id}`, { name: 'Third Boil' });
  const list = async () => (await call(`GET ${SHOP}/releases`)).body.releases;
  // Only the name was sent, so the release date must be the one from before.
  expect(await list()).toContainEqual({ ...body, name: 'Third Boil' });
  expect((await call(`DELETE ${SHOP}/releases/${body.id}`)).status).toBe(204);
  // The second deletion finds nothing and must say so with 404, not succeed again.
  expect((await call(`DELETE ${SHOP}/releases/${body.id}`)).status).toBe(404);
  // Without the right to manage media, even reading this list is refused.
  expect((await signInAs(service, 'WardenHollis').call(`GET ${SHOP}/releases`)).status).toBe(403);
});
