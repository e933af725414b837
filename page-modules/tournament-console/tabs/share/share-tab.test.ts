/*
 * Tests the Share tab by working its controls in a mounted console with a fake service.
 * `openShare` opens the tab as one viewer, with default answers that a test can replace, and
 * returns helpers that read rows and work their controls. The tests then check the text shown as
 * well as the requests and bodies sent. Timers are faked, so the pause before a player search
 * passes without real waiting when `search` moves the clock.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn } from '#modules/kit/testing/controls';
import { pressBack, stubNavigation } from '#modules/kit/testing/press-back';
import { mountedConsole } from '#modules/tournament-console/testing/mounted-console';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { installModule } from '#shared/lib/qlmr';
import { ORGANIZER_ACTIONS } from '#shared/permissions/domains';
import { permissionsModule } from '#shared/permissions/page-module';

const T1 = '/tournament/tournaments/t1';
const LIST = `GET ${T1}/organizers`;

/**
 * Fields in `more` come last and win over the defaults, which is how an entry becomes pending or
 * primary.
 */
const person = (playerId: string, role: string, more: object = {}) => ({
  playerId,
  displayName: playerId,
  role,
  status: 'ACTIVE',
  permissions: { add: [], remove: [] },
  ...more,
});
/**
 * Covers the cases that differ in their controls: the primary organizer, a second host, a lower
 * role and an invitation not yet accepted.
 */
const STAFF = [
  person('Juniper', 'host', { isPrimary: true }),
  person('Marlo', 'host'),
  person('Hollis', 'scorekeeper'),
  person('Lou', 'venue', { status: 'pending' }),
];
const OWNER = { isPrimary: true, role: 'host', viewerCan: ORGANIZER_ACTIONS };
/**
 * A host who isn't primary holds every right but deleting the tournament and transferring its
 * ownership.
 */
const HOST = {
  isPrimary: false,
  role: 'host',
  viewerCan: ORGANIZER_ACTIONS.filter((action) => !['event.delete', 'ownership.transfer'].includes(action)),
};

beforeEach(() => {
  vi.useFakeTimers();
  installModule('permissions', permissionsModule, 'replace');
});
afterEach(() => void vi.useRealTimers());

/** Opens the Share tab as one of the organizers. */
async function openShare(playerId: string, rights: object, answers: Record<string, Answer> = {}) {
  // The rights are laid over the sample record, so a test can also pass other tournament fields
  // this way, such as `coOwnerKeys`.
  const record = { joinCode: 'pcrown', ...rights };
  // A test's own answers are spread last and so replace the default ones for the same request.
  const console = await mountedConsole(
    {
      [`GET ${T1}`]: sampleTournament(record),
      [LIST]: { organizers: STAFF, primaryId: 'Juniper' },
      'GET /players/search?q=ne': [
        { id: 'Newt', displayName: 'Newt' },
        { id: 'Lou', displayName: 'Lou' },
      ],
      ...answers,
    },
    { initial: { view: 'console', tournamentId: 't1' }, me: { playerId } },
  );
  console.find('[data-tab="share"]').click();
  await settled();

  // Keys start with `p:` for organizers and `n:` for candidates. `find` throws if there is no such
  // row, which one test uses to prove that a candidate is gone.
  const row = (key: string) => console.find(`[data-rk="${key}"]`);
  return {
    ...console,
    row,
    /** Labels and options of the controls in a row. */
    controls: (key: string) =>
      [...row(key).querySelectorAll('select, button')].map((control) =>
        control instanceof HTMLSelectElement
          ? [...control.options].map(({ value }) => value).join('/')
          : control.textContent?.trim(),
      ),
    // Does nothing if the row has no such button, so a wrong label shows up only in a later
    // expectation.
    async press(key: string, label: string) {
      [...row(key).querySelectorAll('button')].find((one) => one.textContent?.trim() === label)?.click();
      await settled();
    },
    async pickRole(key: string, role: string) {
      enterIn(row(key), 'select', role, 'change');
      await settled();
    },
    // Compares only the start because a label can hold more text after the permission's name.
    box: (key: string, label: string) =>
      [...row(key).querySelectorAll('label')]
        .find((one) => one.textContent?.trim().startsWith(label))
        ?.querySelector('input'),
    // The 400 ms must outlast the pause that the search field waits for; the async variant also
    // lets the promises in between run.
    async search(words: string) {
      enterIn(console.root, '#field-organizer', words);
      await vi.advanceTimersByTimeAsync(400);
    },
    // Searches the whole document because the dialog need not lie inside the console's root.
    async answerQuestion(answer: 'yes' | 'no') {
      document.querySelector<HTMLElement>(`[data-action="dialog-${answer}"]`)?.click();
      await settled();
    },
  };
}

// Each case names the viewer, their rights and the controls expected per row. Juniper can make
// Hollis a host, while Marlo, a host but not primary, is offered only venue and scorekeeper.
// Hollis may open the permissions but can assign no role and so gets no invitation form.
test.each([
  [
    'Juniper',
    OWNER,
    {
      Juniper: [],
      Marlo: ['host/venue/scorekeeper', 'Permissions', 'Transfer ownership', 'Remove'],
      Hollis: ['host/venue/scorekeeper', 'Permissions', 'Remove'],
      Lou: ['Cancel invite'],
    },
  ],
  [
    'Marlo',
    HOST,
    {
      Juniper: [],
      Marlo: ['Permissions', 'Leave tournament'],
      Hollis: ['venue/scorekeeper', 'Permissions', 'Remove'],
      Lou: ['Cancel invite'],
    },
  ],
  [
    'Hollis',
    { isPrimary: false, role: 'scorekeeper', viewerCan: ['staff.manage'] },
    { Juniper: [], Marlo: ['Permissions'], Hollis: ['Permissions', 'Leave tournament'], Lou: [] },
  ],
])('%s sees the controls that their role allows for each organizer', async (viewer, rights, expected) => {
  const { controls, root } = await openShare(viewer, rights);
  const found = Object.keys(expected).map((name) => [name, controls(`p:${name}`)]);
  expect(Object.fromEntries(found)).toEqual(expected);
  expect(root.textContent?.includes('Invite an organizer')).toBe(viewer !== 'Hollis');
});

test('an unsaved role asks before leaving, even while another tab is open', async () => {
  stubNavigation();
  onTestFinished(() => void vi.unstubAllGlobals());
  const { pickRole, find, unsaved } = await openShare('Juniper', OWNER);
  // True means that nothing holds the back navigation up; after the unsaved role the same call
  // gives false.
  expect(pressBack()).toBe(true);
  await pickRole('p:Hollis', 'venue');
  // The change belongs to the Share tab, yet it must still count once that tab is no longer shown.
  find('[data-tab="run"]').click();
  await settled();
  expect(unsaved()).toContain('What you changed will be lost.');
  expect(pressBack()).toBe(false);
});

test('a player is searched for and invited with the selected role and permissions', async () => {
  // Keeps the invitation unanswered until `come` is called, so the test can act while it is under
  // way.
  const invited = lateAnswer();
  const { search, row, controls, pickRole, press, box, text, requests, bodies } = await openShare(
    'Juniper',
    OWNER,
    { [`POST ${T1}/organizers`]: invited.answer },
  );
  // The fake service has no answer for “xx”, which makes this search fail.
  await search('xx');
  expect(text()).toContain('Could not search for players.');
  // One letter is below the minimum: the error disappears without a new request, so the count
  // stays at one.
  await search('n');
  expect(text()).not.toContain('Could not search');
  expect(requests.filter((request) => request.includes('search'))).toHaveLength(1);
  await search('ne');
  expect(controls('n:Newt')).toEqual(['host/venue/scorekeeper', 'Permissions', 'Invite']);
  expect(row('n:Newt').querySelector('select')?.value).toBe('scorekeeper');
  // Lou already has an open invitation and is therefore listed without controls to invite again.
  expect(text()).toMatch(/Lou ?Invite pending$/);

  await press('n:Newt', 'Permissions');
  // This choice is made for the scorekeeper role and is dropped when the role changes to venue, so
  // it must not appear in the body below.
  box('n:Newt', 'Pair rounds')?.click();
  await pickRole('n:Newt', 'venue');
  box('n:Newt', 'Edit prizes')?.click();
  box('n:Newt', 'Report results')?.click();
  await press('n:Newt', 'Invite');
  // While the invitation is under way, removing someone must not even open the question.
  await press('p:Hollis', 'Remove');
  expect(document.querySelector('[data-confirm]')).toBeNull();
  await invited.come(204);
  // Only differences from the venue role are sent: reporting results is added and editing prizes
  // removed.
  expect(bodies[`POST ${T1}/organizers`]).toEqual({
    playerId: 'Newt',
    role: 'venue',
    grants: { add: ['result.report'], remove: ['event.prizes'] },
  });
  expect(text()).toContain('Invited Newt as Venue. They must accept before they get access.');
  // A successful invitation clears the search, and the candidates go with it.
  expect(() => row('n:Newt')).toThrow();
});

test('a member’s role and differing permissions are saved, and stay selected after a refusal', async () => {
  // The fake service reads this variable at each request, so the test can change the answer
  // between attempts.
  let answer: Answer = new Refused(403, { error: 'Not yours.' });
  const request = `PATCH ${T1}/organizers/Hollis`;
  const { press, pickRole, box, text, bodies } = await openShare('Juniper', OWNER, {
    [request]: () => answer,
  });
  await press('p:Hollis', 'Permissions');
  await press('p:Hollis', 'Save changes');
  expect(text()).toContain('No changes to save.');
  box('p:Hollis', 'Pair rounds')?.click();
  await press('p:Hollis', 'Save changes');
  // The role is absent because it wasn't changed; only the removed permission is sent.
  expect(bodies[request]).toEqual({ grants: { add: [], remove: ['round.pair'] } });
  expect(text()).toContain('Not yours.');
  // A refusal must not undo the selection, or the user would have to enter it again.
  expect(box('p:Hollis', 'Pair rounds')?.checked).toBe(false);

  answer = 500;
  await pickRole('p:Hollis', 'host');
  // Picking another role starts again from that role's permissions, so the box is ticked once more
  // and the next body holds the role alone.
  expect(box('p:Hollis', 'Pair rounds')?.checked).toBe(true);
  await press('p:Hollis', 'Save changes');
  expect(bodies[request]).toEqual({ role: 'host' });
  expect(text()).toContain('Could not update Hollis (500)');
  answer = 204;
  await press('p:Hollis', 'Save changes');
  expect(text()).toContain('Updated Hollis.');
});

test('organizers can grant only permissions they hold, and edit only members ranked below them', async () => {
  // Leaves Marlo a host but with only two rights, so that role and rights can be told apart.
  const rights = { ...HOST, viewerCan: ['staff.manage', 'round.pair'] };
  const { press, box, row } = await openShare('Marlo', rights);
  await press('p:Hollis', 'Permissions');
  const locked = ['Pair rounds', 'Report results', 'Delete the tournament'].map(
    (label) => box('p:Hollis', label)?.disabled,
  );
  // Marlo holds only the first of these three permissions, so the other two can't be changed.
  expect(locked).toEqual([false, true, true]);
  expect(row('p:Hollis').textContent).toContain('You do not hold this permission yourself');
  // Nobody ranks below themselves, so Marlo can open the own permissions but not change them.
  await press('p:Marlo', 'Permissions');
  expect(row('p:Marlo').textContent).toContain('You can only edit people ranked below you.');
  expect(row('p:Marlo').querySelectorAll('input:enabled')).toHaveLength(0);
});

test('leaving a tournament asks first and returns to the list', async () => {
  const request = `DELETE ${T1}/organizers/Marlo`;
  const { press, answerQuestion, requests, root } = await openShare('Marlo', HOST, { [request]: 204 });
  await press('p:Marlo', 'Leave tournament');
  await answerQuestion('no');
  expect(requests).not.toContain(request);
  await press('p:Marlo', 'Leave tournament');
  await answerQuestion('yes');
  expect(requests).toContain(request);
  // No organizer rows remain because leaving switches the console to its list view.
  expect(root.querySelector('[data-rk]')).toBeNull();
});

test('a failed request for the organizers isn’t shown as an empty list', async () => {
  let answer: Answer = 500;
  const { text, find } = await openShare('Juniper', OWNER, { [LIST]: () => answer });
  expect(text()).toContain('Could not load the organizers.');
  expect(text()).not.toContain('No organizers yet.');
  // The next request succeeds, but only the reload button sends it.
  answer = { organizers: STAFF, primaryId: '' };
  find('[data-action="share-organizers-reload"]').click();
  await settled();
  expect(text()).toContain('Juniper');
});

test('shows the QR code of the sign-up', async () => {
  // The first console serves only to learn the exact QR request; the second one then answers it.
  const without = await openShare('Juniper', OWNER);
  const request = without.requests.find((one) => one.includes('/qrcode')) ?? '';
  const { find } = await openShare('Juniper', OWNER, { [request]: { qr: 'data:image/png;base64,AA' } });
  expect(find('[alt="QR code of the sign-up"]').getAttribute('src')).toBe('data:image/png;base64,AA');
});

test('without the right to manage staff, only the links are shown', async () => {
  // Neither `staff.manage` nor primary ownership is given, so the helper links stay hidden
  // although a key exists.
  const rights = { isPrimary: false, role: 'venue', viewerCan: ['view.settings'], coOwnerKeys: ['k1'] };
  const { text, requests, find } = await openShare('Lou', { ...rights, viewCode: '4821' });
  expect(text()).toContain('PCROWN');
  expect(text()).toContain('4821');
  // The code is shown in capitals, but the link keeps it as stored.
  expect((find('#field-sign-up-link') as HTMLInputElement).value).toMatch(/\/r\/pcrown$/);
  expect(text()).not.toMatch(/Organizers|Helper links/);
  expect(requests).not.toContain(LIST);
});

test('revoking a helper link that is already gone shows no error', async () => {
  const { text, find, requests } = await openShare(
    'Juniper',
    { ...OWNER, coOwnerKeys: ['k/1'] },
    {
      [`DELETE ${T1}/staff/k%2F1`]: 404,
      [`POST ${T1}/staff`]: 0,
    },
  );
  // Drops the requests made while opening, so the list below starts with the revocation.
  requests.length = 0;
  find('[data-action="share-co-org-revoke"]').click();
  await settled();
  // The slash in the key arrives escaped, and the tournament is fetched again even though the link
  // was already gone.
  expect(requests.slice(0, 2)).toEqual([`DELETE ${T1}/staff/k%2F1`, `GET ${T1}`]);
  expect(text()).not.toContain('Could not');
  find('[data-action="share-co-org-add"]').click();
  await settled();
  expect(text()).toContain('Could not create a co-organizer link.');
});
