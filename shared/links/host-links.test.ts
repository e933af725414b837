/*
 * Checks how links for page modules are built, read back and translated from old organizer URLs.
 * The builders return plain strings, while a prefill travels through a handoff object that the
 * builder fills and `parseInAppHref` empties, so both need the same instance.
 */
import { expect, test } from 'vitest';
import {
  buildHubLinks,
  parseInAppHref,
  prefillHandoff,
  resolveLegacyOrganizerRoute,
  storeHubHostLinks,
} from './host-links';

test('each host has its own links to the pages of a shop and to signing up', () => {
  // `calendar` is an inner page, so the organizer hub links to the overview instead, while the
  // store hub's own links keep the page.
  expect(buildHubLinks(prefillHandoff()).storeHub('s1', 'calendar')).toBe('/store/s1/overview');
  expect(storeHubHostLinks().storeHub('s1', 'calendar')).toBe('/store/s1/calendar');
  // The tournament id wins over the join code, which is used only if the id is missing or empty.
  expect(storeHubHostLinks().tournamentSignup('CODE', 't1')).toBe('/tournament/join/t1');
  expect(storeHubHostLinks().tournamentSignup('CODE')).toBe('/tournament/join/CODE');
});

test('the data of a link can be taken once', () => {
  const handoff = prefillHandoff();
  const link = buildHubLinks(handoff).shopSubmit({ name: 'Pip' });
  expect(parseInAppHref(link, handoff)).toEqual({
    to: '/local-shops/submit',
    state: { prefill: { name: 'Pip' } },
  });
  // The first parse deleted the stored value, so the same link still leads to the page but carries
  // no state.
  expect(parseInAppHref(link, handoff)).toEqual({ to: '/local-shops/submit' });
});

// Only a string with a single leading slash is internal. Two slashes start a protocol-relative
// URL, which a browser resolves to another host.
test.each(['//evil.example', 'https://a.example', '#top', 'events', null])(
  '%s is an external link',
  (href) => {
    expect(parseInAppHref(href, prefillHandoff())).toBe(null);
  },
);

// The registrations tab needs the id of an existing event: `e1` keeps it, `new` loses it. The
// house id `../x` leads to the list of houses instead of becoming part of a path.
test.each([
  [{}, null],
  [{ tab: 'admin' }, null],
  [{ tab: 'tournaments' }, '/tournament/organize?list=hosting'],
  [{ tab: 'events' }, '/organizer'],
  [{ tab: 'events', shopId: 's1', view: 'event-edit' }, '/store/s1/events?id=new'],
  [
    { tab: 'events', shopId: 's1', view: 'registrations', id: 'e1' },
    '/store/s1/events?id=e1&tab=registrations',
  ],
  [{ tab: 'events', shopId: 's1', view: 'registrations', id: 'new' }, '/store/s1/events?id=new'],
  [{ tab: 'events', shopId: 's1', view: 'registrations' }, '/store/s1/events'],
  [{ tab: 'houses', id: 'h1', view: 'members' }, '/social/houses/h1/manage?sub=members'],
  [{ tab: 'houses', id: '../x' }, '/social?tab=houses'],
  [{ tab: 'other' }, '/organizer'],
])('%j has moved to %s', (query, path) => {
  expect(resolveLegacyOrganizerRoute(query)).toBe(path);
});
