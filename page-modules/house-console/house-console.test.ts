/*
 * Mounts the console with faked service answers, operates it through its controls and checks the
 * drawn text and the requests sent. Answers are listed by method and path, and can be data, a
 * status number, a function, or an answer that the test releases later. Functions read local
 * variables at each request, so a test can change what the service says between two steps. Fake
 * timers and the permissions module are set up before each test, because the offered tabs depend
 * on permissions.
 */
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { type Answer, lateAnswer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { LIBRARIES } from '#modules/kit/frame/testing/installed-libraries';
import { chooseFilesIn, enterIn } from '#modules/kit/testing/controls';
import { pressBack, stubNavigation } from '#modules/kit/testing/press-back';
import { installModule } from '#shared/lib/qlmr';
import { permissionsModule } from '#shared/permissions/page-module';
import { houseAdmin } from './mount-house-admin';
import { member, mountedHouse, sampleHouse } from './testing/mounted-house';

beforeEach(() => {
  vi.useFakeTimers();
  installModule('permissions', permissionsModule, 'replace');
});
afterEach(() => void vi.useRealTimers());

const HOUSE = 'GET /groups/h1';
/**
 * Empty lists for the tabs that load data of their own. Tests that open or pass through such tabs
 * spread this into their answers, and override single entries by listing them afterwards.
 */
const NONE = {
  'GET /groups/h1/invites': { invites: [] },
  'GET /groups/h1/bans': { bans: [] },
  'GET /groups/h1/events': { events: [] },
  'GET /groups/h1/announcements': { announcements: [] },
  'GET /feeds/house/h1/posts': { posts: [] },
};

describe('the console of a house', () => {
  // Each row has a role, the requested tab, the tabs drawn and the one selected. The owner gets
  // the requested tab. The officer may not open "settings" and the organizer requests nothing, so
  // both get their first tab. The "(1)" is the number of pending requests.
  test.each([
    ['OWNER', 'bans', 'Requests (1) Members Announcements Events Feed Bans Settings', 'Bans'],
    ['OFFICER', 'settings', 'Requests (1) Members Announcements Events Feed Bans', 'Requests (1)'],
    ['EVENT_ORGANIZER', '', 'Events', 'Events'],
  ] as const)(
    'shows an %s who requests the tab "%s" only the tabs of that role',
    async (role, sub, tabs, shown) => {
      const { root } = await mountedHouse({ [HOUSE]: sampleHouse(role), ...NONE }, { initial: { sub } });
      const drawn = [...root.querySelectorAll('[role=tab]')];
      const nameOf = (tab: Element) => tab.textContent?.trim();
      expect(drawn.map(nameOf).join(' ')).toBe(tabs);
      expect(drawn.filter((tab) => tab.getAttribute('aria-selected') === 'true').map(nameOf)).toEqual([
        shown,
      ]);
    },
  );

  test('closes a tab after its permission was revoked, and retries a House that failed to load', async () => {
    let answer: Answer = sampleHouse('OWNER');
    const answers = { [HOUSE]: () => answer, 'PATCH /groups/h1/members/Basil': 204, ...NONE };
    const page = await mountedHouse(answers);
    // The change itself succeeds, but the reload after it fails. The old House must stay on
    // screen, with its "Approve" button, or the second press below would find nothing.
    answer = 503;
    await page.press('Approve');
    expect(page.text()).toContain('Request approved.');
    // Now the reload succeeds but brings a House without management rights, so the tabs must give
    // way to the no-access text.
    answer = sampleHouse('MEMBER');
    await page.press('Approve');
    expect(page.text()).toContain('You do not manage this House.');

    // Here the very first load fails. With no earlier House to keep, the error from the service
    // takes the place of the content, and "Try again" must recover from it.
    answer = new Refused(404, { error: 'This House is gone.' });
    const gone = await mountedHouse(answers);
    expect(gone.text()).toContain('This House is gone.');
    answer = sampleHouse('OWNER');
    await gone.press('Try again');
    expect(gone.text()).toContain('The Long Shots');
  });

  test('asks before an unsaved role is discarded', async () => {
    stubNavigation();
    onTestFinished(() => void vi.unstubAllGlobals());
    const navigate = vi.fn();
    const { root, press } = await mountedHouse(
      { [HOUSE]: sampleHouse('OWNER'), ...NONE },
      { navigate, initial: { sub: 'members' } },
    );
    // The role is chosen but not saved. That alone must make both ways out, the browser's back and
    // the console's own button, ask first.
    enterIn(root, '[data-rk="p:OFFICER"] select', 'EVENT_ORGANIZER', 'change');
    // False means that the step back was held up. Answering "no" keeps the input, so the next
    // attempt to leave has to ask again.
    expect(pressBack()).toBe(false);
    document.querySelector<HTMLElement>('[data-confirm="no"]')?.click();
    await press('Back to House');
    // The press only raised the question. The host may be told to navigate after the "yes", not
    // before.
    expect(navigate).not.toHaveBeenCalled();
    document.querySelector<HTMLElement>('[data-confirm="yes"]')?.click();
    expect(navigate).toHaveBeenCalledWith('house', null, { id: 'h1' });
  });

  test('mounting a console closes the previous one, which ignores late answers', async () => {
    const { answer, come } = lateAnswer();
    const navigate = vi.fn();
    // The first console is still waiting for its House when the second one is mounted, so its
    // answer arrives after it was closed.
    const first = await mountedHouse({ [HOUSE]: answer }, { navigate });
    const second = await mountedHouse({ [HOUSE]: sampleHouse('OWNER'), ...NONE });
    await come(sampleHouse('OWNER'));
    // Unmounting a console that was already closed must do no harm: its root stays empty, its host
    // isn't called, and the second console keeps its House.
    first.unmount();
    expect(first.root.innerHTML).toBe('');
    expect(navigate).not.toHaveBeenCalled();
    expect(second.text()).toContain('The Long Shots');
    expect(() => houseAdmin.mount(null)).toThrow('houseAdmin.mount requires an element');
  });
});

describe('members', () => {
  const PIM = 'PATCH /groups/h1/members/Pim';

  test('can only be changed by members with a higher role', async () => {
    const officer = await mountedHouse({ [HOUSE]: sampleHouse('OFFICER') }, { initial: { sub: 'members' } });
    // An officer can kick two members, the owner three, since the officer ranks below the owner
    // too. Only roles that the viewer may change have a "Save changes" button, so the officer sees
    // none.
    expect([officer.buttons('Kick').length, officer.buttons('Save changes').length]).toEqual([2, 0]);
    // The invite code is shown in this tab to the officer, who has no settings tab. The owner
    // finds it in the settings instead, so it must not appear here.
    expect(officer.text()).toContain('AB12');
    const owner = await mountedHouse({ [HOUSE]: sampleHouse('OWNER') }, { initial: { sub: 'members' } });
    expect(owner.buttons('Kick')).toHaveLength(3);
    expect(owner.text()).not.toContain('AB12');
  });

  test('a change is confirmed first, sent once, and its error is shown', async () => {
    const { answer, come } = lateAnswer();
    const page = await mountedHouse(
      { [HOUSE]: sampleHouse('OWNER'), [PIM]: answer },
      { initial: { sub: 'members' } },
    );
    // The second "Kick" button is that of Pim, as the question below confirms.
    const kick = page.buttons('Kick').at(1);
    kick?.click();
    expect(page.text()).toContain('Remove Pim from the House? They can ask to join again.');
    page.root.querySelector<HTMLElement>('[data-confirm=yes]')?.click();
    await settled();
    // The first request is still unanswered. Neither another kick nor a ban may be sent now,
    // because only one change to the House runs at a time. The list of requests and the body both
    // show that the first kick is the only one.
    kick?.click();
    await page.confirm('Ban');
    expect(page.requests.filter((request) => request.startsWith('PATCH'))).toEqual([PIM]);
    expect(page.bodies[PIM]).toEqual({ action: 'kick' });
    await come(403);
    expect(page.root.querySelector('[role=alert]')?.textContent).toBe('Could not update the member (403)');
  });

  test('can be given a role and the ownership', async () => {
    let house = sampleHouse('OWNER');
    const page = await mountedHouse(
      {
        [HOUSE]: () => house,
        [PIM]: () => {
          // The fake service changes its House as the real one would, so the reload after the
          // change brings the new role. The same is done for the transfer below.
          house = sampleHouse('OWNER', { roster: [member('OWNER', 'OWNER'), member('Pim', 'OFFICER')] });
          return 204;
        },
        'POST /groups/h1/transfer': () => {
          house = sampleHouse('OFFICER', { ownerId: 'Pim' });
          return 204;
        },
      },
      { initial: { sub: 'members' }, me: { id: 'OWNER' } },
    );
    enterIn(page.root, '[aria-label="Role for Pim"]', 'OFFICER', 'change');
    await page.press('Add');
    // The request carries the role's key, while the notice uses its label: `OFFICER` is shown as
    // "Moderator".
    expect(page.bodies[PIM]).toEqual({ action: 'role', role: 'OFFICER' });
    expect(page.text()).toContain('Pim is now Moderator.');
    await page.confirm('Transfer ownership');
    expect(page.bodies['POST /groups/h1/transfer']).toEqual({ playerId: 'Pim' });
    expect(page.text()).toContain('Ownership transferred to Pim.');
    // After the transfer the viewer is only an officer, so the reloaded permissions must remove
    // the button.
    expect(page.buttons('Transfer ownership')).toEqual([]);
  });
});

describe('settings', () => {
  const SAVE = 'PATCH /groups/h1';
  // The save is answered with an empty object and the House never changes, so each reload brings
  // back the original values.
  const open = (house = sampleHouse('OWNER')) =>
    mountedHouse({ [HOUSE]: house, [SAVE]: {} }, { initial: { sub: 'settings' } });

  test('are sent completely, except for an unchanged region and colour', async () => {
    const page = await open();
    // This colour is absent from the expected body, because a colour equal to the current one
    // counts as unchanged.
    page.fill('emblemColor', '#aa00bb');
    page.fill('game_LORCANA', true);
    await page.press('Save changes');
    const settings = {
      description: 'We miss.',
      visibility: 'PUBLIC',
      joinPolicy: 'INVITE',
      games: ['MTG', 'LORCANA'],
      recruiting: false,
      membersCanPost: true,
      playstyle: null,
    };
    expect(page.bodies[SAVE]).toEqual(settings);
    expect(page.text()).toContain('Settings saved.');
    // The reload after the first save brought back a House without this game, so it has to be
    // ticked again to get the same body. Only the region is new, and now it is sent.
    page.fill('game_LORCANA', true);
    page.fill('region', 'eu');
    await page.press('Save changes');
    expect(page.bodies[SAVE]).toEqual({ ...settings, region: 'eu' });
  });

  test('keep what others have changed in fields that were not edited here', async () => {
    let house: Answer = sampleHouse('OWNER');
    const page = await mountedHouse({ [HOUSE]: () => house, [SAVE]: {} }, { initial: { sub: 'settings' } });
    page.fill('description', 'We hit.');
    // Others change three fields after the form was drawn. The description was also edited here,
    // so the own text wins over "Theirs". The other two must be sent with their new values, which
    // the console can only know by loading the House again before it saves.
    house = sampleHouse('OWNER', { recruiting: true, games: ['MTG', 'LORCANA'], description: 'Theirs' });
    await page.press('Save changes');
    const changed = { description: 'We hit.', recruiting: true, games: ['MTG', 'LORCANA'] };
    expect(page.bodies[SAVE]).toMatchObject(changed);
    for (const [id, isPlayed] of [
      ['MTG', false],
      ['LORCANA', true],
    ] as const)
      page.fill(`game_${id}`, isPlayed);
    // An earlier save is already in the list of requests, so only those after this point are
    // searched.
    const sent = page.requests.length;
    // Each side drops a different game: MTG is unticked here and LORCANA was removed by others.
    // Merging both leaves no game, although neither side emptied the list. So nothing may be sent,
    // and the message mentions the others.
    house = sampleHouse('OWNER', { games: ['MTG'] });
    await page.press('Save changes');
    expect(page.text()).toContain('Pick between 1 and 8 games. Others have changed them meanwhile.');
    expect(page.requests.slice(sent)).not.toContain(SAVE);
    page.fill('game_MTG', true);
    page.fill('description', 'We miss.');
    // If the House can't be loaded before saving, the form is sent as it stands, with both games
    // ticked and `recruiting` still true.
    house = 500;
    await page.press('Save changes');
    expect(page.bodies[SAVE]).toMatchObject({ ...changed, description: 'We miss.' });
  });

  test('require a game, and keep a region that this client does not know', async () => {
    const page = await open(sampleHouse('OWNER', { region: 'moon', games: [], gameType: 'MTG' }));
    // These are the texts of the options run together. The unknown region gets an option of its
    // own, or the form could not show the current value.
    expect(page.text()).toContain('Not setmoon (current)US West');
    // Unticking the game of `gameType` leaves none, which is below the minimum of 1. The form must
    // be refused without a request.
    page.fill('game_MTG', false);
    await page.press('Save changes');
    expect(page.text()).toContain('Pick between 1 and 8 games.');
    expect(page.requests).not.toContain(SAVE);
  });

  test('close when the House is disbanded', async () => {
    const navigate = vi.fn();
    const page = await mountedHouse(
      { [HOUSE]: sampleHouse('OWNER'), 'DELETE /groups/h1': 204 },
      { initial: { sub: 'settings' }, navigate },
    );
    await page.confirm('Disband House');
    // The exact text proves that the header, the tabs and the settings are gone, and that the
    // notice and one button are all that is left.
    expect(page.text()).toBe('House disbanded.Back to Houses');
    await page.press('Back to Houses');
    expect(navigate.mock.calls).toEqual([['browse', null, {}]]);
  });
});

test('an upload whose answer has no URL counts as failed', async () => {
  // The status reports success, but the data has no URL to use as the banner. The message
  // therefore has the odd look of a failure with 201.
  const upload = vi.fn(async () => ({ ok: true, status: 201, data: {} }));
  const page = await mountedHouse(
    { [HOUSE]: sampleHouse('OWNER') },
    { initial: { sub: 'settings' }, upload },
  );
  const file = new File(['x'], 'banner.png');
  chooseFilesIn(page.root, '[aria-label="Upload banner"]', file);
  await settled();
  expect(upload.mock.calls).toEqual([['/groups/h1/upload?kind=banner', file]]);
  expect(page.text()).toContain('Could not upload the image (201)');
});

test('a rotated invite code is reloaded if the answer lacks it', async () => {
  let code = 'AB12';
  const page = await mountedHouse(
    {
      [HOUSE]: () => sampleHouse('OWNER', { code }),
      'POST /groups/h1/code/rotate': () => {
        // The new code is changed only in the House, and the 204 has no body. "CD34" can thus
        // reach the page only through a reload.
        code = 'CD34';
        return 204;
      },
    },
    { initial: { sub: 'settings' } },
  );
  await page.confirm('Rotate code');
  expect(page.root.querySelector('[data-role=house-code]')?.textContent).toBe('CD34');
});

test('saving an event clears emptied fields, and a refused save keeps the typed text', async () => {
  const event = {
    id: 'e1',
    name: 'Long night',
    type: 'picnic',
    startsAt: '2099-01-05T20:00:00Z',
    maxPlayers: 4,
  };
  let answer: Answer = 500;
  const SAVE = 'PATCH /groups/h1/events/e1';
  const page = await mountedHouse(
    { [HOUSE]: sampleHouse('OWNER'), 'GET /groups/h1/events': { events: [event] }, [SAVE]: () => answer },
    { initial: { sub: 'events' } },
  );
  await page.press('Edit');
  page.fill('name', 'Longer night');
  page.fill('maxPlayers', '');
  // The start changes after the form was opened and is not edited in it. The save must therefore
  // carry 6 January and not the 5 January that the form began with.
  event.startsAt = '2099-01-06T20:00:00Z';
  await page.press('Save');
  expect(page.text()).toContain('Could not save the event (500)');
  answer = 204;
  // Nothing is typed again between the two attempts, so the body below also proves that the
  // refused save kept the form open with its input.
  await page.press('Save');
  // Empty fields are sent as null and not left out, since only null tells the service to clear
  // them: the emptied `maxPlayers` was 4 before.
  expect(page.bodies[SAVE]).toEqual({
    name: 'Longer night',
    type: 'picnic',
    startsAt: '2099-01-06T20:00:00.000Z',
    endsAt: null,
    location: null,
    maxPlayers: null,
  });
  expect(page.buttons('Save')).toEqual([]);
});

test('an announcement can be posted, and editing one can be cancelled', async () => {
  const told: object[] = [{ id: 'a1', text: 'Bring dice.', pinned: true }];
  const page = await mountedHouse(
    {
      [HOUSE]: sampleHouse('OWNER'),
      'GET /groups/h1/announcements': () => ({ announcements: told }),
      'POST /groups/h1/announcements': (body) => {
        // The posted announcement joins the list, so the reload after posting shows it beside the
        // first.
        told.push({ id: 'a2', ...(body as object) });
        return 201;
      },
    },
    { initial: { sub: 'announcements' } },
  );
  await page.press('Post');
  expect(page.text()).toContain('Write something first.');
  page.fill('text', 'Bring tea.');
  await page.press('Post');
  expect(page.text()).toContain('Announcement posted.');
  expect(page.root.querySelector('textarea')?.value.trim()).toBe('');
  // The first announcement is already pinned, so only the new one offers "Pin".
  expect(page.buttons('Pin')).toHaveLength(1);

  await page.press('Edit');
  page.fill('text', 'Bring nothing.');
  await page.confirm('Cancel');
  await page.press('Edit');
  // The form for new announcements also has a textarea, and the one being edited comes last. It
  // must start from the stored text again, not from the cancelled "Bring nothing."
  expect([...page.root.querySelectorAll('textarea')].at(-1)?.value.trim()).toBe('Bring dice.');
});

test('the feed is reloaded each time its tab is opened, even while an older request is running', async () => {
  const POSTS = 'GET /feeds/house/h1/posts';
  const hidden = lateAnswer();
  const answers = {
    [HOUSE]: sampleHouse('OFFICER'),
    ...NONE,
    [POSTS]: { posts: [{ id: 'p1', title: 'Dice', viewerCan: ['moderate'] }] },
    'PATCH /posts/p1': hidden.answer,
  };
  const page = await mountedHouse(answers, { initial: { sub: 'feed' } });
  const loads = () => page.requests.filter((request) => request === POSTS).length;
  expect(loads()).toBe(1);
  await page.press('Hide');
  await page.press('Bans');
  await page.press('Feed');
  await hidden.come({});
  // One load is from mounting and one from reopening the tab. The late answer to "Hide" must
  // neither cause a third nor remove the post that the newer load brought.
  expect(loads()).toBe(2);
  expect(page.text()).toContain('Dice');
});

test('the feed is not loaded if the host does not allow moderation', async () => {
  // Only this one function is taken out of the host's library, and it is put back after the test,
  // or later tests would run without it.
  const { feedConsoleVisible: _, ...core } = LIBRARIES.organizerHubCore;
  installModule('organizerHubCore', core, 'replace');
  onTestFinished(() => installModule('organizerHubCore', LIBRARIES.organizerHubCore, 'replace'));
  const page = await mountedHouse({ [HOUSE]: sampleHouse('OFFICER'), ...NONE }, { initial: { sub: 'feed' } });
  expect(page.text()).toContain('You do not have access to moderate this feed.');
  // The House is the only thing requested, so access is decided before the posts are loaded and
  // not after.
  expect(page.requests).toEqual([HOUSE]);
});

test('a House can be founded in the console, and the host is told even if the new House fails to load', async () => {
  const navigate = vi.fn();
  let house: Answer = 500;
  const page = await mountedHouse(
    { 'POST /groups': { id: 'h1' }, [HOUSE]: () => house, ...NONE },
    { houseId: '', navigate },
  );
  page.fill('name', 'The Long Shots');
  await page.press('Create House');
  expect(page.text()).toContain('Enter a tag of 1 to 6 characters.');
  page.fill('tag', ' shot ');
  await page.press('Create House');
  expect(page.bodies['POST /groups']).toMatchObject({ tag: 'shot', description: '', joinPolicy: 'REQUEST' });
  // The House exists although it can't be loaded, so the success notice must stand above the
  // error. It must also survive the retry below.
  expect(page.text()).toMatch(/House created\..*Could not load the House/);
  house = sampleHouse('OWNER');
  await page.press('Try again');
  expect(page.text()).toMatch(/House created\..*Join requests/);
  // The host is told once, on founding. The successful retry must not tell it a second time.
  expect(navigate.mock.calls).toEqual([['manage', null, { id: 'h1' }]]);
});
