/*
 * Tests the wizard from the outside: a console is mounted with prepared answers to its requests,
 * fields are filled in by their labels, buttons are pressed by their action names, and the request
 * bodies and visible text are checked. openWizard does the mounting for the tests and records the
 * creating request. Several tests go on past the creation, to the requests for host shop and entry
 * fee and to the console of the created tournament.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused } from '#modules/kit/frame/testing/fake-host';
import type { ConsoleMountOptions } from '#modules/tournament-console/console-host';
import { choose, enter } from '#modules/tournament-console/testing/entering';
import { mountedConsole } from '#modules/tournament-console/testing/mounted-console';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';

/**
 * The keys under which answers are given, as method and path. The id t1 in the next two is the one
 * that openWizard's answer to this request returns, and s1 is the id in SHOP.
 */
const CREATE = 'POST /tournament/tournaments';
const HOST_SHOP = 'PUT /tournament/tournaments/t1/host-shop';
const FEE = 'PUT /shops/s1/tournaments/t1/entry-fee';
const SHOP = { shopId: 's1', shopName: 'The Ninth Pip' };
/**
 * Lets paid entry be chosen. It has no paidEntryAvailable, which is enough for that; a test below
 * adds it as false to close paid entry.
 */
const READY = {
  ready: {
    shopApproved: true,
    hasPaymentMethod: true,
    connect: { status: 'enabled', chargesEnabled: true },
    cashBillingBlocked: false,
  },
};

beforeEach(() => void vi.useFakeTimers());
// Without this, the fake timers would outlast the test.
afterEach(() => void vi.useRealTimers());

/** Opens the wizard. `created` gets the body of the request that creates the tournament. */
async function openWizard(answers: Record<string, Answer> = {}, options: ConsoleMountOptions = {}) {
  const created = vi.fn((_: unknown): Answer => ({ id: 't1', ownerKey: 'k' }));
  // The answers of a test come last and so replace the defaults for the same key. The initial
  // options are merged separately, since a test that passes a shop would otherwise drop the view
  // 'create'.
  const page = await mountedConsole(
    { [CREATE]: created, 'GET /tournament/tournaments/t1': sampleTournament(), ...answers },
    { ...options, initial: { view: 'create', ...options.initial } },
  );
  return { ...page, created };
}

test('the defaults create a tournament in the official format, pass its owner key to the host and open it', async () => {
  const onOwnerKey = vi.fn();
  const { press, text, created, requests } = await openWizard({}, { onOwnerKey, afterCreateTab: 'share' });
  await press('builder-submit');
  // Comparing the whole list of calls also proves that the request was sent exactly once. Nothing
  // was entered, so the empty name arrives as a default name, and the cap of 0 and the open date
  // as null.
  expect(created.mock.calls).toEqual([
    [
      {
        name: 'Dice Throne Tournament',
        gameType: 'DICE_THRONE',
        startsAt: null,
        playerCap: null,
        requireApproval: true,
        resultConfirmMode: 'single',
        lateRegistration: false,
        prizeList: [],
        prizes: '',
        formatConfig: FORMAT_PRESETS_V2.b3b1_ranked.config,
        banList: {
          characters: [],
          cards: [],
          rules: ['no_promo', 'no_mythic', 'no_buh_bye', 'no_duplicates', 'standard_only'],
        },
      },
    ],
  ]);
  expect(onOwnerKey.mock.calls).toEqual([['t1', 'k']]);
  // This text is entered nowhere in the test; it comes with the tournament loaded after the
  // creation.
  expect(text()).toContain('Paper Crown Open');
  expect(requests).not.toContain(HOST_SHOP);
});

test('for other games than Dice Throne, only structure and clock of the format are sent', async () => {
  const { root, press, text, created } = await openWizard();
  await choose(root, 'Magic');
  expect(text()).not.toContain('Ban a hero');
  await choose(root, 'Single elimination');
  // The spaces around the name are expected to be gone from the request, and the cap of 900 below
  // to be lowered to 512.
  await enter(root, 'Tournament name', ' Friday draft ');
  await enter(root, 'Date', '2026-03-06');
  await enter(root, 'Player cap', '900');
  await enter(root, 'Extra turns at time', '2');
  await press('builder-prize-remove');
  await press('builder-prize-add');
  // The label fields share one data-field, so they are filled by position; fields after the third
  // get an empty text. The event bubbles so that listeners on elements further up receive it.
  root.querySelectorAll<HTMLInputElement>('[data-field="prizeLabel"]').forEach((field, index) => {
    field.value = ['A booster box', ' ', 'A mat'][index] ?? '';
    field.dispatchEvent(new Event('input', { bubbles: true }));
  });
  await press('builder-submit');
  // The date was entered without a time, which counts as midnight in the local time zone. The row
  // with a blank label is left out of both the list and the text made from it.
  expect(created.mock.calls[0]?.[0]).toEqual({
    name: 'Friday draft',
    gameType: 'MTG',
    startsAt: new Date('2026-03-06T00:00').toISOString(),
    playerCap: 512,
    requireApproval: true,
    resultConfirmMode: 'single',
    lateRegistration: false,
    // Removed and empty rows don't renumber the others.
    prizeList: [
      { place: 2, label: 'A booster box' },
      { place: 3, label: 'A mat' },
    ],
    prizes: '2nd place: A booster box\n3rd place: A mat',
    formatConfig: {
      preset: 'custom',
      name: 'Single Elimination',
      base: 'elimination',
      bring: 0,
      ban: 0,
      winLock: false,
      rules: 'Single-elimination bracket — one loss and you are out.',
      extraTurns: 2,
    },
  });
});

test('the start time is read in the time zone of the viewer, not of the shop', async () => {
  const initial = { ...SHOP, shopTimezone: 'America/New_York' };
  const { root, press, created } = await openWizard({ [HOST_SHOP]: {} }, { initial });
  await enter(root, 'Date', '2026-03-06');
  await enter(root, 'Time', '19:00');
  await press('builder-submit');
  // A date and time without an offset is parsed as local time, so the expected value follows the
  // zone of the machine that runs the test, whatever shopTimezone says.
  const startsAt = new Date('2026-03-06T19:00').toISOString();
  expect(created.mock.calls[0]?.[0]).toMatchObject({ startsAt });
});

test('an invalid format is shown with its error and not sent until it is fixed', async () => {
  const { root, press, text, created } = await openWizard();
  await press('builder-toggle-customize');
  await enter(root, 'Ban', '3');
  // Closes the fields again, so that 'Hide fields' further down proves that the refused submit has
  // reopened them.
  await press('builder-toggle-customize');
  await press('builder-submit');
  expect(created).not.toHaveBeenCalled();
  expect(text()).toContain('ban must be at least 1 and less than bring');
  expect(text()).toContain('Hide fields');
  // Repairs the format without touching Ban: this choice sets bring to 1 and ban to 0, which is
  // valid for a single hero although the message above asks for a ban of at least 1.
  await enter(root, 'Hero rule', 'single');
  await press('builder-submit');
  expect(created.mock.calls[0]?.[0]).toMatchObject({
    formatConfig: { heroRule: 'single', bring: 1, ban: 0 },
  });
});

test('rules written by hand are kept when another preset is chosen', async () => {
  const { root, press, created } = await openWizard();
  await choose(root, 'Single Hero');
  await enter(root, 'Rules shown to players', 'No coffee on the mats.');
  await choose(root, 'Lockout (Swiss)');
  // The second pick is the harder case: the text now sits in a format of the preset 'Lockout
  // (Swiss)' and must still be recognised as the user's own.
  await choose(root, 'Mythic Card Lockout');
  await press('builder-submit');
  expect(created.mock.calls[0]?.[0]).toMatchObject({
    formatConfig: { preset: 'mythic_lockout', rules: 'No coffee on the mats.' },
  });
});

test('a field refused by the service blocks its step until it is changed', async () => {
  const errors = ['name', 'playerCap'].map((field) => ({ field, message: `Mind the ${field}.` }));
  const refusal = new Refused(400, { errors });
  const { root, press, text, find, created } = await openWizard({}, { builderLayout: 'steps' });
  // Replaces the answer that openWizard has set up, which works because the mock is asked only on
  // submit.
  created.mockReturnValue(refusal);
  // Five moves lead from the first step to the review: without a shop the fee step doesn't apply,
  // which leaves five steps and the review, the 6 in 'Step 1 of 6'.
  for (let step = 0; step < 5; step += 1) await press('builder-step-next');
  await press('builder-submit');
  expect(text()).toContain('Mind the playerCap.');
  for (let step = 0; step < 5; step += 1) await press('builder-step-back');
  expect(text()).toContain('Step 1 of 6');
  expect(find('[data-action="builder-step-next"]').hasAttribute('disabled')).toBe(true);
  // Changing the name is enough to get through to the review again, though playerCap was refused
  // as well and is not touched.
  await enter(root, 'Tournament name', 'Kind Cup');
  for (let step = 0; step < 5; step += 1) await press('builder-step-next');
  expect(text()).toContain('Create Tournament');
});

test('a shop’s tournament is hosted there, and its entry fee is clamped to the allowed range', async () => {
  const [hosted, priced] = [vi.fn(() => 204), vi.fn(() => 204)];
  const { root, press, text } = await openWizard(
    { 'GET /shops/s1/entry-fees': READY, [HOST_SHOP]: hosted, [FEE]: priced },
    { initial: SHOP },
  );
  expect(text()).toContain('Create tournament at The Ninth Pip');
  await choose(root, 'Paid entry');
  // Not accepted as 12.50: the submit is refused with the message below.
  await enter(root, 'Entry fee', '12,50');
  await press('builder-submit');
  expect(text()).toContain('Enter an entry fee between $5.00 and $500.00, or choose free entry.');
  // Read as 1234 dollars and lowered to the maximum of 500, which is sent as 50,000 cents.
  await enter(root, 'Entry fee', '$1,234');
  expect(text()).toContain('Entry: $500.00');
  await press('builder-submit');
  // A single call after two submits shows that the refused first one sent nothing to the shop.
  expect(hosted.mock.calls).toEqual([[{ shopId: 's1' }]]);
  expect(priced.mock.calls).toEqual([[{ cents: 50_000 }]]);
});

test.each([
  ['the fee', { [FEE]: new Refused(409, { error: 'fee_locked' }) }, ['players have already paid']],
  [
    'the shop',
    { [HOST_SHOP]: new Refused(409, { error: 'shop_billing_blocked' }) },
    ["This shop can't host new events right now", 'the shop could not be set as the host'],
  ],
])('the created tournament shows that %s was refused', async (_, refused, said) => {
  // The refusal is spread last, so in the second case it replaces the 204 for the host shop.
  const { root, press, text } = await openWizard(
    { 'GET /shops/s1/entry-fees': READY, [HOST_SHOP]: 204, ...refused },
    { initial: SHOP },
  );
  await choose(root, 'Paid entry');
  await enter(root, 'Entry fee', '12');
  await press('builder-submit');
  for (const words of said) expect(text()).toContain(words);
  // Some hosts mount a new console to open the created tournament.
  let tournament = sampleTournament();
  // The answer is a function, so it reads the variable at the time of the request and the
  // assignment below takes effect in the next console.
  const reopened = () =>
    mountedConsole(
      { 'GET /tournament/tournaments/t1': () => tournament },
      { initial: { view: 'console', tournamentId: 't1' } },
    );
  const again = await reopened();
  for (const words of said) expect(again.text()).toContain(words);
  // Once the tournament has its fee, 12 dollars as 1200 cents, and its shop, the messages are
  // outdated and must be gone.
  tournament = sampleTournament({ entryFee: { cents: 1200 }, hostShop: { id: 's1', name: 'The Ninth Pip' } });
  const whenSet = await reopened();
  for (const words of said) expect(whenSet.text()).not.toContain(words);
});

test.each([
  ['none', 404, 'Free entry. A shop owner or manager can add an entry fee later.'],
  ['unknown', 500, 'Could not check entry fee options.'],
  [
    'not yet open',
    { ready: { ...READY.ready, paidEntryAvailable: false } },
    'Paid entry opens once every row above is ready.',
  ],
])('entry is free while entry fees are %s', async (_, answer, said) => {
  const { text, find } = await openWizard({ 'GET /shops/s1/entry-fees': answer }, { initial: SHOP });
  expect(text()).toContain(said);
  // Looks at the summary alone, because the fee step's own text can contain 'Free' too.
  expect(find('.qlmr-tn-review').textContent).toContain('Free');
});

// Dice Throne is offered first even if the table lists it second, gets its name without a label,
// and is there even without a table.
test.each([
  [{ MTG: { label: 'Magic' }, DICE_THRONE: {} }, 'Dice Throne Magic'],
  [undefined, 'Dice Throne'],
])('the games come from the host: %j', async (TABLE, games) => {
  const { game } = qlmrNamespace();
  qlmrNamespace().game = { TABLE };
  const { root } = await openWizard();
  // Put back before the check, so that a failing expectation can't leave the changed table to
  // later tests.
  qlmrNamespace().game = game;
  const offered = [...root.querySelectorAll('[data-action="builder-game"]')].map(
    ({ textContent }) => textContent,
  );
  expect(offered.join(' ')).toBe(games);
});
