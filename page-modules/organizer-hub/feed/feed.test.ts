/*
 * Runs the shop's feed inside a mounted hub against a fake host, and checks what the viewer sees
 * and what is sent. `openFeed` mounts the section with answers keyed by method and path; the tests
 * then press buttons or submit the form and read the page again. An answer can be a function, so a
 * test can change a local variable between two requests and let the next load return something
 * else.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, Refused, settled } from '#modules/kit/frame/testing/fake-host';
import { mountedSection } from '#modules/organizer-hub/testing/mounted-hub';
import { sampleHub, sampleShop } from '#modules/organizer-hub/testing/sample-hub';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const POSTS = 'GET /feeds/shop/s1/posts';

/**
 * Also serves as a comment in the moderation test. `more` is spread last, so it can replace a
 * default such as `viewerCan`.
 */
const post = (id: string, more: object = {}) => ({
  id,
  title: `Title ${id}`,
  body: 'x',
  author: { id: 'p1', displayName: 'Marlo' },
  createdAt: '',
  viewerCan: ['moderate', 'pin', 'delete'],
  ...more,
});

async function openFeed(
  answers: Readonly<Record<string, Answer>>,
  { viewerCan = ['feed.post', 'feed.moderate'], surface = 'desktop' } = {},
) {
  // The test's answers come after the default hub record, so a test could replace that record too.
  const section = await mountedSection(
    { 'GET /organizer/hub': sampleHub({ shops: [sampleShop(viewerCan)] }), ...answers },
    { tab: 'shop', view: 'feed', shopId: 's1' },
    { surface },
  );
  const { root } = section;
  return {
    ...section,
    async confirm() {
      root.querySelector<HTMLElement>('[data-confirm=yes]')?.click();
      await settled();
    },
    // Setting `value` from code fires no input event, so the form's input handlers don't run here.
    // The text reaches the section only through the fields of the submit event.
    async write(title: string, body: string) {
      const field = (name: string) => root.querySelector<HTMLInputElement>(`[name=${name}]`);
      Object.assign(field('title') ?? {}, { value: title });
      Object.assign(field('body') ?? {}, { value: body });
      field('title')?.form?.dispatchEvent(new SubmitEvent('submit', { bubbles: true, cancelable: true }));
      await settled();
    },
    // Group headings are h3 and post titles h4, so one list in document order shows which group
    // each post is in.
    titles: () => [...root.querySelectorAll('h3, h4')].map((one) => one.textContent),
  };
}

// The second page repeats post b, which must not appear twice. The cursor "n/1" contains a slash
// to check that it is encoded as "n%2F1" in the query.
test('lists posts, and loads more without duplicates', async () => {
  const page = await openFeed({
    [POSTS]: { posts: [post('a', { pinned: true, hidden: true }), post('b')], nextCursor: 'n/1' },
    [`${POSTS}?cursor=n%2F1`]: { posts: [post('b'), post('c', { body: 'y'.repeat(250) })] },
  });
  expect(page.titles()).toEqual(['Hidden', 'Title a', 'Recent', 'Title b']);
  await page.press('Load more');
  expect(page.titles()).toEqual(['Hidden', 'Title a', 'Recent', 'Title b', 'Title c']);
  expect(page.text()).toContain(`${'y'.repeat(200)}…`);
});

test('a new post for the shop keeps its text until it is published', async () => {
  let posts: object[] = [];
  let isDown = true;
  const page = await openFeed({
    [POSTS]: () => ({ posts }),
    'POST /feeds/shop/s1/posts': () => {
      if (isDown) return new Refused(429, { error: 'Wait a moment.' });
      posts = [post('new', { title: 'Sunday' })];
      return 201;
    },
  });
  expect(page.text()).toContain('No posts yet — write your first shop post.');
  // The title is only spaces, so it is empty after trimming and no request may go out.
  await page.write('  ', 'Soup');
  expect(page.text()).toContain('Add a title and some text to post.');
  expect(page.requests).not.toContain('POST /feeds/shop/s1/posts');

  await page.write('Sunday', 'Soup');
  expect(page.text()).toContain('Wait a moment.');
  isDown = false;
  // This element is read again after publishing. The form must be redrawn in place, because a
  // replaced input would keep its old value here.
  const title = page.root.querySelector<HTMLInputElement>('[name=title]');
  expect(title?.value).toBe('Sunday');
  await page.write('Sunday', 'Soup');
  expect(page.text()).toContain('Post published.');
  expect(title?.value).toBe('');
  expect(page.titles()).toContain('Sunday');
});

test('moderates the open post, and closes it after it was deleted', async () => {
  let posts = [post('a')];
  const page = await openFeed({
    [POSTS]: () => ({ posts }),
    'GET /posts/a': { post: post('a', { body: 'All of it' }) },
    'GET /posts/a/comments': { comments: [post('c1', { viewerCan: ['moderate', 'delete'] })] },
    'PATCH /comments/c1': 204,
    'DELETE /posts/a': () => {
      posts = [];
      return 204;
    },
  });
  await page.press('Open');
  expect(page.text()).toContain('All of it');
  // The open view has list items only for comments, so the first one is c1, and its first button
  // hides it.
  const comment = page.root.querySelector('li');
  comment?.querySelector('button')?.click();
  await settled();
  expect(page.bodies['PATCH /comments/c1']).toEqual({ hidden: true });
  // The PATCH was answered with 204 and no comment, so the new label comes from the local update
  // of the row.
  expect(comment?.textContent).toContain('Unhide');

  await page.press('Delete');
  await page.confirm();
  expect(page.text()).toContain('Post deleted.');
  expect(page.text()).toContain('No posts yet');
});

test('a failed refresh keeps the list', async () => {
  let answer: Answer = { posts: [post('a')] };
  const page = await openFeed({ [POSTS]: () => answer });
  answer = 503;
  await page.press('Refresh');
  expect(page.titles()).toContain('Title a');
  expect(page.text()).not.toContain('Could not load');
});

// The number is the expected count of forms. Moderation rights are needed to see the feed at all,
// and the form also needs the right to post and a suitable surface. The empty last row uses the
// defaults of `openFeed`, which meet both conditions.
test.each([
  [{ viewerCan: ['feed.post'] }, 'You do not have access to moderate this feed.', 0],
  [{ surface: 'web' }, 'No posts yet.', 0],
  [{ viewerCan: ['feed.pin'] }, 'No posts yet.', 0],
  [{}, 'Write a shop post', 1],
])('shows only the actions that the viewer may use: %j', async (rights, text, forms) => {
  const page = await openFeed({ [POSTS]: { posts: [] } }, rights);
  expect(page.text()).toContain(text);
  expect(page.root.querySelectorAll('form')).toHaveLength(forms);
});
