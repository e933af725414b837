/*
 * Runs the feed and news sections in a mounted console whose service answers are given per route.
 * The tests press buttons by their labels or click them directly, then check the message shown,
 * the body last sent or the text left in the form. Most cases concern an editor that stays open
 * while something else is saved, uploaded or deleted.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lateAnswer } from '#modules/kit/frame/testing/fake-host';
import { chooseFilesIn } from '#modules/kit/testing/controls';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';

// The fixed clock keeps anything derived from the current time the same on each run.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2027-01-05T12:00:00Z') }));
afterEach(() => void vi.useRealTimers());

test('an invalid feed post keeps its text until it can be saved', async () => {
  const page = await mountedConsole({ 'GET /admin/feed': [], 'POST /admin/feed': 201 }, 'feed');
  await page.press('New Post');
  await page.press('Create Post');
  expect(page.said()).toBe('Title is required.');
  // The title is entered only once, with spaces around it. That "Hello" is sent at the end shows
  // both the trimming and that the refusal of the link kept the text.
  await enter(page.root, 'Title', ' Hello ');
  await enter(page.root, 'Link (https://, optional)', 'javascript:alert(1)');
  await page.press('Create Post');
  expect(page.said()).toBe('The link must be an http(s) URL.');
  await enter(page.root, 'Link (https://, optional)', 'https://moor.example');
  await page.press('Create Post');
  expect(page.said()).toBe('Post created.');
  // Optional values that were left blank are expected as null, not as empty strings.
  expect(page.bodies['POST /admin/feed']).toMatchObject({
    kind: 'NEWS',
    title: 'Hello',
    link: 'https://moor.example',
    imageUrl: null,
    pinned: false,
    expiresAt: null,
  });
});

test('opening another post keeps no text of the previous one', async () => {
  const post = { id: 'f1', title: 'Old', imageUrl: 'https://moor.example/old.png' };
  const page = await mountedConsole({ 'GET /admin/feed': [post] }, 'feed');
  const title = () => page.root.querySelector<HTMLInputElement>('[name="title"]')?.value;
  // Each pair holds a button and the title its form should begin with. Pressing the same button
  // twice is the hard case, as the second form has the same starting values as the first.
  for (const [button, begun] of [
    ['New Post', ''],
    ['Edit', 'Old'],
  ] as const) {
    await page.press(button);
    await enter(page.root, 'Title', 'Half a thought');
    await page.press(button);
    expect(title()).toBe(begun);
  }
});

test('a post that is opened while another one is saved stays open with its text', async () => {
  // Holds back the answer to the first save until `come` is called, so the second post is opened
  // and typed while that save is pending.
  const late = lateAnswer();
  const page = await mountedConsole({ 'GET /admin/feed': [], 'POST /admin/feed': late.answer }, 'feed');
  await page.press('New Post');
  await enter(page.root, 'Title', 'First');
  await page.press('Create Post');
  await page.press('New Post');
  await enter(page.root, 'Title', 'Second');
  await late.come({});
  expect(page.said()).toBe('Post created.');
  expect(page.root.querySelector<HTMLInputElement>('[name="title"]')?.value).toBe('Second');
});

test('a cancelled upload does not block other actions', async () => {
  const page = await mountedConsole(
    { 'GET /admin/feed': [{ id: 'f1', title: 'Old' }], 'DELETE /admin/feed/f1': 204 },
    'feed',
    { upload: () => new Promise(() => {}) },
  );
  await page.press('New Post');
  chooseFilesIn(page.root, 'input[type="file"]', new File(['x'], 'x.png'));
  await page.press('Cancel');
  await page.press('Delete');
  await page.agree();
  expect(page.said()).toBe('Post deleted.');
});

/**
 * The second post has no `sort`, which shows whether a save adds one.
 */
const LIST = [
  { tag: 'News', date: '2027-01-01', title: 'First', body: '', published: true, sort: 1 },
  { tag: 'Patch', date: '2027-01-02', title: 'Second', body: '', published: true },
];

test('the edited item is still saved in its place after the service has reordered the list', async () => {
  let items: readonly object[] = LIST;
  const page = await mountedConsole(
    {
      'GET /news': () => items,
      'PUT /news'(body: unknown) {
        // Stores and returns the list in reverse, so the index at which the edited post was opened
        // becomes wrong after the first save.
        items = (body as { items: object[] }).items.toReversed();
        return { items };
      },
    },
    'news',
  );
  const saved = () => (page.bodies['PUT /news'] as { items: { title: string }[] }).items;
  page.root.querySelectorAll<HTMLElement>('.qlmr-oh-player__controls button')[0]?.click();
  // This text isn't saved yet when the other post is unpublished, so that request must still carry
  // the old title.
  await enter(page.root, 'Title', 'First, mended');
  // Unpublish another post while this one is being edited.
  page.root.querySelectorAll<HTMLElement>('.qlmr-oh-player:last-child button')[1]?.click();
  // A direct click returns no promise to await, so the test waits for the message.
  await vi.waitFor(() => expect(page.said()).toBe('Post unpublished.'));
  // A `sort` of 0 added to the second post would fail this comparison.
  expect(saved()[1]).toEqual({ ...LIST[1], published: false });
  await page.press('Save');
  // The first save stored Second, First. The edited post is therefore replaced at index 1, where
  // it now stands, and not at 0, where it was opened.
  expect(saved().map(({ title }) => title)).toEqual(['Second', 'First, mended']);
});

test('an item can be unpublished while it is edited, and counts as published by default', async () => {
  // The post comes with only a title, so the Unpublish button and the tag "News" below depend on
  // defaults. The 204 brings no list back.
  const page = await mountedConsole({ 'GET /news': [{ title: 'Old' }], 'PUT /news': 204 }, 'news');
  await page.press('Edit');
  await enter(page.root, 'Title', 'New');
  await page.press('Unpublish');
  expect(page.bodies['PUT /news']).toMatchObject({
    items: [{ title: 'Old', tag: 'News', published: false }],
  });
  await page.press('Save');
  expect(page.said()).toBe('Post saved.');
  expect(page.bodies['PUT /news']).toMatchObject({ items: [{ title: 'New' }] });
});

test('a full list accepts no further item', async () => {
  // Fills the list exactly to the limit, so one more post is the first to be refused.
  const page = await mountedConsole({ 'GET /news': Array(50).fill(LIST[0]), 'PUT /news': 204 }, 'news');
  await page.press('New Post');
  await enter(page.root, 'Title', 'One more');
  await page.press('Save');
  expect(page.said()).toBe('The news list holds at most 50 posts.');
  // The text stays until there is room in the list.
  await page.press('Delete');
  await page.agree();
  // Deleting closes the form only if it was editing a post that is gone; this draft is new and
  // must survive.
  expect(page.root.querySelector<HTMLInputElement>('[name="title"]')?.value).toBe('One more');
});
