/*
 * Checks the staff section of a shop as a user meets it: searching and inviting, editing
 * permissions, transferring the shop, and leaving. `openStaff` mounts the section for one viewer
 * on a fake service and adds helpers that press, confirm and search. Several tests keep the
 * service's staff in a variable and change it midway, to play another user or the effect of a
 * request. Afterwards they compare the sent bodies and the visible text.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { type Answer, lateAnswer, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn, sendIn } from '#modules/kit/testing/controls';
import { pressBack, stubNavigation } from '#modules/kit/testing/press-back';
import { mountedSection } from '#modules/organizer-hub/testing/mounted-hub';
import { sampleHub, sampleShop } from '#modules/organizer-hub/testing/sample-hub';
import { installModule } from '#shared/lib/qlmr';
import { PERMISSION_DOMAINS } from '#shared/permissions/domains';
import { permissionsModule } from '#shared/permissions/page-module';

/**
 * The permissions of each role, taken from the shared table, so that the viewers here get what
 * their role really grants.
 */
const { actions } = PERMISSION_DOMAINS.shop;

/**
 * `more` comes last, so that it can replace the status and the permissions.
 */
const member = (playerId: string, role: string, more: object = {}) => ({
  playerId,
  displayName: playerId,
  role,
  status: 'ACTIVE',
  permissions: { add: [], remove: [] },
  ...more,
});
/**
 * One member for each case: the primary owner, a manager, an active assistant, and an assistant
 * who hasn't accepted yet.
 */
const STAFF = [
  member('Juniper', 'OWNER', { isPrimary: true }),
  member('Marlo', 'MANAGER'),
  member('Hollis', 'ASSISTANT'),
  member('Lou', 'ASSISTANT', { status: 'PENDING' }),
];

beforeEach(() => {
  // Has to be undone after each test, or the fake clock would remain for the next one.
  vi.useFakeTimers();
  installModule('permissions', permissionsModule, 'replace');
});
afterEach(() => void vi.useRealTimers());

/** Mounts the staff section of a shop for a viewer with this role. */
async function openStaff(
  playerId: string,
  role: keyof typeof actions,
  answers: Readonly<Record<string, Answer>> = {},
) {
  const onLeave = vi.fn();
  // The given answers come after the usual ones, so a test can replace the hub or the staff list
  // with its own.
  const section = await mountedSection(
    {
      'GET /organizer/hub': sampleHub({ shops: [sampleShop(actions[role], { role })] }),
      'GET /shops/s1/staff': STAFF,
      ...answers,
    },
    { tab: 'shop', view: 'staff', shopId: 's1', views: ['venues'] },
    { me: { playerId }, onLeave },
  );
  const { root } = section;
  return {
    ...section,
    onLeave,
    // Rows are found by their key: `p:` stands before members of the staff and `n:` before people
    // from the search. If no button has this label, nothing is pressed, and only a later
    // expectation fails.
    async pressIn(row: string, label: string) {
      const buttons = [...root.querySelectorAll<HTMLElement>(`[data-rk="${row}"] button`)];
      buttons.find((button) => button.textContent?.trim() === label)?.click();
      await settled();
    },
    async confirm() {
      root.querySelector<HTMLElement>('[data-confirm=yes]')?.click();
      await settled();
    },
    async search(words: string) {
      // The form is chosen by the search input in it, because an open editor may have a form too.
      enterIn(root, '[type=search]', words);
      sendIn(root, 'form:has([type=search])');
      await settled();
    },
  };
}

test('invites a player from the search, and lists the invitation', async () => {
  let staff = STAFF;
  // The answer for "ol" is held back until `come` is called, which is after the one for "lo" has
  // arrived. If the page simply showed the latest arrival, Sol would replace the right results.
  const late = lateAnswer();
  const page = await openStaff('Juniper', 'OWNER', {
    'GET /shops/s1/staff': () => staff,
    'GET /players/search?q=ol': late.answer,
    'GET /players/search?q=lo': [
      { id: 'Lou', displayName: 'Lou' },
      { id: 'Lorne', displayName: 'Lorne' },
    ],
    'POST /shops/s1/staff': () => {
      // The service lists the invitation from now on. The page can show it only by loading the
      // staff again.
      staff = [...STAFF, member('Lorne', 'ASSISTANT', { status: 'PENDING' })];
      return 201;
    },
  });
  await page.search('l');
  expect(page.text()).toContain('Type at least 2 characters to search.');
  await page.search('ol');
  await page.search('lo');
  await late.come([{ id: 'Sol', displayName: 'Sol' }]);
  expect(page.text()).not.toContain('Sol');

  await page.pressIn('n:Lorne', 'Add');
  expect(page.bodies['POST /shops/s1/staff']).toEqual({ playerId: 'Lorne', role: 'ASSISTANT' });
  expect(page.text()).toContain('Invited Lorne as Assistant. They must accept before they get access.');
  expect(page.root.querySelector('[data-rk="p:Lorne"]')?.textContent).toContain('Invite pending');
  // Lorne has moved from the results to the staff and can't be invited twice.
  expect(page.root.querySelector('[data-rk="n:Lorne"]')).toBeNull();
});

test('asks before unsaved permissions are discarded, but not if they are back to their old values', async () => {
  stubNavigation();
  // Registered here and not in `afterEach`, because only this test replaces the navigation.
  onTestFinished(() => void vi.unstubAllGlobals());
  const page = await openStaff('Juniper', 'OWNER');
  await page.pressIn('p:Hollis', 'Permissions');
  const tick = () =>
    page.root.querySelector<HTMLElement>('[data-rk="p:Hollis"] [data-act="shop.edit"]')?.click();
  // Two clicks on the same permission cancel each other, so going back is allowed. The third
  // leaves a real change, and the page holds the user back.
  tick();
  tick();
  expect(pressBack()).toBe(true);
  tick();
  expect(pressBack()).toBe(false);
});

test('saves permissions even if the current staff can’t be loaded', async () => {
  let staff: Answer = STAFF;
  const { pressIn, root, bodies } = await openStaff('Juniper', 'OWNER', {
    'GET /shops/s1/staff': () => staff,
    'PATCH /shops/s1/staff/Hollis': 204,
  });
  await pressIn('p:Hollis', 'Permissions');
  root.querySelector<HTMLElement>('[data-rk="p:Hollis"] [data-act="shop.edit"]')?.click();
  // The service fails only now, after the editor was opened with a good list. Just the reading of
  // the newest copy is affected.
  staff = 500;
  await pressIn('p:Hollis', 'Save Changes');
  // The patch then rests on the copy that the editor already had, and holds the one permission
  // that was ticked.
  expect(bodies['PATCH /shops/s1/staff/Hollis']).toEqual({ grants: { add: ['shop.edit'], remove: [] } });
});

test('saving does not restore a role and permission that somebody else has removed meanwhile', async () => {
  const mayRefund = { permissions: { add: ['entryFees.refund'], remove: [] } };
  // Marlo starts with an extra permission for refunds, which the editor still knows when it is
  // saved.
  let staff: Answer = [STAFF[0], member('Marlo', 'ASSISTANT', mayRefund)];
  const { pressIn, root, bodies, text } = await openStaff('Juniper', 'OWNER', {
    'GET /shops/s1/staff': () => staff,
    'PATCH /shops/s1/staff/Marlo': 204,
  });
  const tick = async (action: string) => {
    await pressIn('p:Marlo', 'Permissions');
    root.querySelector<HTMLElement>(`[data-rk="p:Marlo"] [data-act="${action}"]`)?.click();
  };
  await tick('shop.edit');
  // Somebody else takes the extra permission away while the editor is open.
  staff = [STAFF[0], member('Marlo', 'ASSISTANT')];
  await pressIn('p:Marlo', 'Save Changes');
  // `entryFees.refund` must not be in the body. Sending the whole state of the editor would have
  // given it back.
  expect(bodies['PATCH /shops/s1/staff/Marlo']).toEqual({ grants: { add: ['shop.edit'], remove: [] } });
  // Forgets the first request, so that the last expectation can tell whether a second one was
  // sent.
  delete bodies['PATCH /shops/s1/staff/Marlo'];
  await tick('feed.post');
  // This time both users have changed the same permission. Such edits can't be merged, so the save
  // stops with a message and sends nothing.
  staff = [STAFF[0], member('Marlo', 'ASSISTANT', { permissions: { add: [], remove: ['feed.post'] } })];
  await pressIn('p:Marlo', 'Save Changes');
  expect(text()).toContain('Somebody else has changed Marlo meanwhile. Look again.');
  expect(bodies).not.toHaveProperty(['PATCH /shops/s1/staff/Marlo']);
});

test('transferring the shop asks first, and then shows the remaining permissions', async () => {
  // The hub's answer depends on this variable, so the reload after the transfer brings a manager
  // who may only view the staff.
  let role = 'OWNER';
  const page = await openStaff('Juniper', 'OWNER', {
    'GET /organizer/hub': () =>
      sampleHub({ shops: [sampleShop(role === 'OWNER' ? actions.OWNER : ['staff.view'], { role })] }),
    'POST /shops/s1/transfer': () => {
      role = 'MANAGER';
      return 204;
    },
  });
  await page.pressIn('p:Marlo', 'Transfer Ownership');
  expect(page.text()).toContain('Make Marlo the primary owner of "The Ninth Pip"?');
  await page.confirm();
  expect(page.bodies['POST /shops/s1/transfer']).toEqual({ playerId: 'Marlo' });
  expect(page.text()).toContain('Ownership transferred to Marlo.');
  // The invitation form is gone without a new mount, which shows that the section took over the
  // reduced permissions.
  expect(page.text()).not.toContain('Invite staff');
});

test('an open question closes when its view is left', async () => {
  const page = await openStaff('Juniper', 'OWNER', { 'DELETE /shops/s1/staff/Marlo': 204 });
  await page.pressIn('p:Marlo', 'Remove');
  // The button is fetched before the view changes, because afterwards it can no longer be found. A
  // click on it then must not remove anybody.
  const yes = page.root.querySelector<HTMLElement>('[data-confirm=yes]');
  page.go('shop', 'venues');
  yes?.click();
  await settled();
  expect(page.text()).not.toContain('Remove Marlo');
  expect(page.requests).not.toContain('DELETE /shops/s1/staff/Marlo');
});

test('an assistant can only leave the staff, which closes the section', async () => {
  const page = await openStaff('Hollis', 'ASSISTANT', { 'DELETE /shops/s1/staff/Hollis': 204 });
  // Looks at all buttons and selects of the section, so an editing control that appears by mistake
  // fails the test too.
  expect([...page.root.querySelectorAll('button, select')].map((one) => one.textContent?.trim())).toEqual([
    'Leave shop',
  ]);
  await page.press('Leave shop');
  await page.confirm();
  expect(page.onLeave).toHaveBeenCalledWith('shop', null, expect.anything());
});

test('without permission, the staff is neither loaded nor shown', async () => {
  const page = await openStaff('Hollis', 'ASSISTANT', {
    'GET /organizer/hub': sampleHub({ shops: [sampleShop(['event.create'])] }),
  });
  expect(page.text()).toContain("You do not have access to this shop's staff list.");
  // The hub is the only request: the missing permission stops the load before it asks for the
  // staff.
  expect(page.requests).toEqual(['GET /organizer/hub']);
});
