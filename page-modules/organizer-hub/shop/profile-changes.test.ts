/*
 * Checks which changes `buildShopPatch` sends for an edited form and which error it reports for
 * invalid input. Each case starts from the form values of a valid sample shop and replaces a few
 * of them, so whatever appears in the patch comes from that edit. The newest record is left out
 * here, which makes it the same as the loaded one.
 */
import { expect, test } from 'vitest';
import { ShopRecord } from '#shared/api/shops';
import { read } from '#shared/lib/reading';
import { buildShopPatch } from './profile-changes';
import { type ShopFormValues, valuesOf } from './shop-form-values';

const NINE_TO_FIVE = [{ open: '09:00', close: '17:00' }];

/**
 * The sample passes through the real schema, so `given` can override fields but must still make a
 * valid shop.
 */
function shopWith(given: object = {}): ShopRecord {
  const { success, output } = read(ShopRecord, {
    id: 's1',
    name: 'The Ninth Pip',
    address: '12 Die Street',
    city: 'Milwaukee',
    state: 'WI',
    zipCode: '53202',
    email: 'hello@ninthpip.example',
    games: ['Chess', 'Go'],
    categories: ['rpgs', 'retired_kind'],
    hours: { tue: NINE_TO_FIVE },
    timezone: 'US/Central',
    viewerRole: 'OWNER',
    ...given,
  });
  if (!success) throw new Error('The sample is not a valid shop');
  return output;
}

function patchFor(changes: (values: ShopFormValues) => Partial<ShopFormValues>, shop = shopWith()) {
  const values = valuesOf(shop);
  return buildShopPatch({ ...values, ...changes(values) }, shop);
}

/**
 * Replaces Monday's ranges by a single one and keeps the other days, so Tuesday's hours remain in
 * the form.
 */
const monday =
  (open: string, close: string) =>
  ({ hours }: ShopFormValues) => ({ hours: { ...hours, mon: [{ open, close }] } });

// Spaces around a text, the order of the games and another name for the same zone don't count as
// changes. In the week's case "9:00" is padded to "09:00", closing at 02:00 after midnight is
// accepted, and the untouched Tuesday is sent along with Monday.
test.each<[string, (values: ShopFormValues) => Partial<ShopFormValues>, object]>([
  [
    'nothing that only looks changed',
    () => ({ name: ' The Ninth Pip ', games: ['Go', 'Chess'], timezone: 'America/Chicago' }),
    {},
  ],
  [
    'a text, trimmed',
    () => ({ website: ' HTTPS://ninthpip.example ' }),
    { website: 'HTTPS://ninthpip.example' },
  ],
  [
    'the whole week with its zone',
    monday('9:00', '02:00'),
    { hours: { mon: [{ open: '09:00', close: '02:00' }], tue: NINE_TO_FIVE }, timezone: 'US/Central' },
  ],
  [
    'that there are no hours any more',
    ({ hours }) => ({ hours: { ...hours, tue: [] } }),
    { hours: null, timezone: 'US/Central' },
  ],
  ['a zone alone', () => ({ timezone: 'Europe/Berlin' }), { timezone: 'Europe/Berlin' }],
])('sends %s', (_, changes, patch) => expect(patchFor(changes)).toEqual(patch));

// The first case has two faults, an empty address and a bad website, and expects only the one for
// the address. The Monday cases go from both times missing to one missing, an impossible time and
// two equal times, each with its own message.
test.each<[string, (values: ShopFormValues) => Partial<ShopFormValues>]>([
  ['Address is required.', () => ({ address: ' ', website: 'ftp://pip' })],
  ['Email can not be cleared once set.', () => ({ email: '' })],
  ['Enter a valid email address.', () => ({ email: 'pip' })],
  ['ZIP code is too long (max 10 characters).', () => ({ zipCode: '5320212345678' })],
  ['Website must start with http:// or https://.', () => ({ website: 'ftp://pip' })],
  ['Too many games (max 50).', () => ({ games: Array.from({ length: 51 }, (_, n) => `Game ${n}`) })],
  ['Monday: fill in both times or remove the range.', monday('', '')],
  ['Monday: enter both an open and a close time.', monday('10:00', '')],
  ['Monday: that is not a valid time.', monday('10:00', '25:00')],
  ['Monday: open and close can not be the same time.', monday('12:00', '12:00')],
  ['Time zone must be a valid IANA zone, for example America/Chicago.', () => ({ timezone: 'Mars/Olympus' })],
  ['Add a time zone (for example America/Chicago) so your hours make sense.', () => ({ timezone: '' })],
])('shows the error "%s"', (text, changes) => expect(patchFor(changes)).toMatchObject({ text }));

test('only owners can change the e-mail address', () => {
  // "x" isn't a valid address either, but the result is an empty patch and not a `Problem`: for a
  // manager the field is dropped before it is checked.
  expect(patchFor(() => ({ email: 'x' }), shopWith({ viewerRole: 'MANAGER' }))).toEqual({});
});
