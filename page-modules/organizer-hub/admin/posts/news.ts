/*
 * Draws the news posts and lets an organizer add, edit, publish and delete them. The loaded list
 * and the open draft are held in `own(visit)`: `draw` reads them, and the handlers in `on` change
 * them. Saves, toggles and deletions reach `saveNews` as a function from list to list, which runs
 * on the newest list and not on the one on screen. The list that comes back goes through
 * `showList`, which must match the open draft against the held list before replacing it. The
 * picture of the draft is kept apart, in `post-picture`.
 */
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { sendEdit } from '#modules/kit/frame/edits';
import type { FieldValues } from '#modules/kit/frame/field-values';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { checkBox, selectField } from '#modules/kit/pieces/fields';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { decision, forgetVerdict, verdict } from '#modules/organizer-hub/admin/decision';
import { loadSection, whenLoaded } from '#modules/organizer-hub/admin/loading';
import { adminField } from '#modules/organizer-hub/admin/pieces';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import {
  NEWS_BODY_MAX,
  NEWS_MAX,
  NEWS_TAG_MAX,
  PlatformNewsItem,
  POST_TITLE_MAX,
  SavedNewsAnswer,
} from '#shared/api/platform-posts';
import { html, type Markup } from '#shared/lib/markup';
import { isSame, mergeChanges } from '#shared/lib/merging';
import { serviceNow } from '#shared/lib/now';
import { givenList } from '#shared/lib/reading';
import { countText, cutText } from '#shared/lib/texts';
import { isHttpUrl } from '#shared/lib/urls';
import { editorKey, isUploading, pictureEvents, pictureField, showPicture, uploadsTo } from './post-picture';

/**
 * These are the tags on offer, not the only valid ones: `drawEditor` adds the tag of a loaded post
 * if it is missing here.
 */
const NEWS_TAGS = ['Update', 'Event', 'Patch', 'News'];

/**
 * `item` and `edited` have different jobs. `item` stays as it was when the form opened, as the
 * base for merging; `edited` follows the post through newer lists, so that a save can find it.
 */
interface NewsDraft {
  /** "new", or the item's index in the list. */
  key: string;
  /** The values that the form started with. */
  item: PlatformNewsItem;
  /** The item as last loaded; null for a new one. */
  edited: PlatformNewsItem | null;
}

/**
 * Null `items` means that no list has been loaded, which differs from an empty list. A null
 * `draft` means that the form is closed.
 */
const own = kept((_: Visit) => ({
  items: null as readonly PlatformNewsItem[] | null,
  draft: null as NewsDraft | null,
}));

async function loadNews(visit: Visit): Promise<void> {
  const items = await loadSection(visit, '/news', {
    schema: givenList(PlatformNewsItem),
    failure: 'Could not load the news',
  });
  // An empty list is truthy and is shown like any other; without a result, the held list stays.
  if (items) showList(visit, items);
}

/**
 * Opens a draft, or closes the form if given null. Both go through `showPicture`, which raises the
 * editor number, so an upload begun for the previous draft can no longer change the picture.
 */
function edit(visit: Visit, draft: NewsDraft | null): void {
  own(visit).draft = draft;
  showPicture(visit, draft?.item.image ?? '');
  forgetVerdict(visit);
}

/**
 * Finds an item in a newer list. Items have no ids, so it is recognised by its title or text if something else has
 * changed.
 */
function sameItem(
  visit: Visit,
  items: readonly PlatformNewsItem[],
  item: PlatformNewsItem,
): PlatformNewsItem | undefined {
  // The held list must still be the older one here. A post that also stands in it is unchanged, so
  // it can't be the altered form of another. With two posts titled "Cup", changing one therefore
  // doesn't lead to the other.
  const known = own(visit).items ?? [];
  const isNew = (one: PlatformNewsItem) => !known.some((other) => isSame(one, other));
  // Empty texts don't count as alike, or a post without text would match another one without text.
  const isAlike = ({ title, body }: PlatformNewsItem) =>
    title === item.title || (body !== '' && body === item.body);
  // An equal post wins over one that is only alike, wherever they stand in the list.
  return items.find((one) => isSame(one, item)) ?? items.find((one) => isNew(one) && isAlike(one));
}

/** Also updates the item that is being edited. */
function showList(visit: Visit, items: readonly PlatformNewsItem[]): void {
  const { draft } = own(visit);
  // Changes the draft in place, because `saveItem` later compares drafts by identity. If the post
  // isn't found, the old `edited` stays, and is then not an element of the new list; the deletion
  // handler relies on this.
  if (draft?.edited) draft.edited = sameItem(visit, items, draft.edited) ?? draft.edited;
  own(visit).items = items;
}

type NewsList = readonly PlatformNewsItem[];

/**
 * Saves the whole list, because the service has no requests for single items. `change` is applied to the current list.
 * Unset fields are omitted.
 */
async function saveNews(
  visit: Visit,
  change: (items: NewsList) => NewsList | Problem,
): Promise<ApiResult | Problem> {
  const answer = await sendEdit(visit.host, {
    method: 'PUT',
    path: '/news',
    known: own(visit).items ?? [],
    newest: () => broughtAtOnce(visit.host.api('GET', '/news'), givenList(PlatformNewsItem)),
    body(newest) {
      // `change` must work from the list it is given, since that may differ from the one held when
      // the button was pressed. A `Problem` from it is passed on in place of a body. An empty
      // `image` is left out below, but a `sort` of 0 is kept.
      const items = change(newest);
      if (items instanceof Problem) return items;
      return {
        items: items.map(({ image, sort, ...item }) => ({
          ...item,
          ...(image && { image }),
          ...(sort !== undefined && { sort }),
        })),
      };
    },
  });
  // If the answer brings no list, the held one is left alone.
  const saved = answer instanceof Problem ? null : broughtBy(answer, SavedNewsAnswer)?.items;
  if (saved) showList(visit, saved);
  return answer;
}

/** Replaces one item by what `change` returns; an empty list deletes it. */
function changeItem(
  visit: Visit,
  item: PlatformNewsItem | undefined,
  change: (newest: PlatformNewsItem) => NewsList,
): Promise<ApiResult | Problem> | string {
  if (!item) return GONE;
  return saveNews(visit, (items) => {
    // `sameItem` returns an element of `items` itself, so `indexOf` finds its position. For [A, B,
    // C] and B, a change to [D] gives [A, D, C], and a change to [] gives [A, C].
    const newest = sameItem(visit, items, item);
    return newest ? items.toSpliced(items.indexOf(newest), 1, ...change(newest)) : new Problem('', GONE);
  });
}

/**
 * A picture is optional, so an empty address passes. "/uploads/a.png" passes as a path on the
 * site, while "/other/a.png" matches neither prefix.
 */
const isPicture = (address: string) =>
  address === '' || isHttpUrl(address) || /^\/(?:uploads|assets)\//.test(address);

/** The validated form, or a `Problem`. */
function readForm(fields: FieldValues): PlatformNewsItem | Problem {
  // Title and image are trimmed before the checks, so a title of spaces counts as missing. The
  // body is measured untrimmed and trimmed only in the result, so spaces at its ends count towards
  // the limit. The first problem found is the one returned.
  const [title, body, image] = [
    fields.text('title').trim(),
    fields.text('body'),
    fields.text('image').trim(),
  ];
  if (!title) return new Problem('title', 'Title is required.');
  if (title.length > POST_TITLE_MAX)
    return new Problem('title', `Title must be ${POST_TITLE_MAX} characters or fewer.`);
  if (body.length > NEWS_BODY_MAX)
    return new Problem('body', `Body must be ${NEWS_BODY_MAX} characters or fewer.`);
  if (!isPicture(image))
    return new Problem('image', 'The image must be an http(s) URL or an uploaded image.');
  // Blank values get defaults: no tag becomes "News", and a `sort` that isn't a number becomes 0.
  // `parseInt` drops decimals, so "2.7" gives 2.
  return {
    tag: cutText(fields.text('tag').trim() || 'News', NEWS_TAG_MAX),
    date: fields.text('date').trim(),
    title,
    body: body.trim(),
    image: image || undefined,
    published: fields.isChecked('published'),
    sort: Number.parseInt(fields.text('sort'), 10) || 0,
  };
}

/** The values of an item in the form. */
const formOf = (item: PlatformNewsItem): PlatformNewsItem => ({ ...item, sort: item.sort ?? 0 });

/**
 * The index arrives as text from the button. The result is undefined if there is no list or no
 * such position.
 */
const at = (visit: Visit, index: string) => own(visit).items?.[Number(index)];
/**
 * Used both when the index leads to no held post and when the newest list no longer has the post.
 */
const GONE = 'That post is not in the list any more.';

/**
 * The draft is passed in by the form handler, not read from the state, so `done` can tell whether
 * the same draft is still open.
 */
const saveItem = decision<{ draft: NewsDraft } & Sent>({
  send({ draft: { edited, item: before }, fields }, visit) {
    const { items } = own(visit);
    const item = readForm(fields);
    if (item instanceof Problem) return item;
    if (!items) return 'The news list has not loaded yet. Try again in a moment.';
    // The merge gets the values at opening, the values entered and the newest values. `formOf`
    // gives the newest the same shape as the other two, so a missing `sort` is 0 throughout and
    // doesn't look like a change.
    if (edited) return changeItem(visit, edited, (newest) => [mergeChanges(before, item, formOf(newest))]);
    const full = `The news list holds at most ${NEWS_MAX} posts.`;
    // A list known to be full is refused without a request. The limit is tested again on the
    // newest list, which may have grown: with a limit of 50, 49 held posts pass here, but 50
    // newest ones are refused below.
    if (items.length >= NEWS_MAX) return full;
    return saveNews(visit, (all) => (all.length < NEWS_MAX ? [item, ...all] : new Problem('', full)));
  },
  failure: 'Could not save the news',
  done(_, visit, { draft }) {
    // Don't close the form if another item has been opened in it meanwhile.
    if (own(visit).draft === draft) edit(visit, null);
    return 'Post saved.';
  },
});

const on = pageEvents<Visit>()({
  actions: {
    'ad-news-new'(_, visit) {
      // The first ten characters of the ISO text are the date in UTC, which can differ from the
      // local day.
      const date = new Date(serviceNow()).toISOString().slice(0, 10);
      const item = { tag: 'News', date, title: '', body: '', published: true, sort: 0 };
      edit(visit, { key: 'new', item, edited: null });
    },
    'ad-news-edit'({ i }: { i: string }, visit) {
      const item = at(visit, i);
      // `edited` is the loaded post itself, without the defaults of `formOf`, because `sameItem`
      // first looks for an equal one.
      if (item) edit(visit, { key: `i${i}`, item: formOf(item), edited: item });
    },
    'ad-form-cancel': (_, visit) => edit(visit, null),
    'ad-news-toggle': decision<{ i: string; published: string }>({
      send({ i }, visit) {
        const item = at(visit, i);
        // The new value is the opposite of what was on screen, not of the newest value. If someone
        // else has unpublished the post meanwhile, pressing Unpublish leaves it unpublished.
        return changeItem(visit, item, (newest) => [{ ...newest, published: !item?.published }]);
      },
      failure: 'Could not save the news',
      // `published` is the state from before the press, as text, hence the reversed wording.
      done: (_, __, { published }) => (published === 'true' ? 'Post unpublished.' : 'Post published.'),
    }),
    'ad-news-del': decision<{ i: string }>({
      ask({ i }, visit) {
        const item = at(visit, i);
        return item ? { message: `Delete "${item.title || '(untitled)'}"?`, yes: 'Delete' } : null;
      },
      send: ({ i }, visit) => changeItem(visit, at(visit, i), () => []),
      failure: 'Could not save the news',
      done(_, visit) {
        const { draft, items } = own(visit);
        // `showList` has already pointed `edited` at its element in the new list if there is one,
        // so a failed `includes` means that the edited post is gone. A draft of a new post has no
        // `edited` and stays open.
        if (draft?.edited && !items?.includes(draft.edited)) edit(visit, null);
        return 'Post deleted.';
      },
    }),
  },
  changes: { 'ad-news-upload': uploadsTo('/news/upload') },
  forms: {
    'ad-news'(sent, visit) {
      const { draft } = own(visit);
      return draft && saveItem({ ...sent, draft }, visit);
    },
  },
});

/** The news on the client's start screen. */
export const news: Section<Visit> = {
  draw(visit) {
    const { items, draft } = own(visit);
    return html`
      ${draft && drawEditor(draft, visit)}
      ${panel(
        {
          title: 'News',
          key: 'news',
          helper: items && countText(items.length, 'post'),
          padding: 'none',
          actions: button('New Post', { look: 'primary', on: on.action('ad-news-new') }),
        },
        html`
          <div class="qlmr-oh-notices">${verdict(visit)}</div>
          ${whenLoaded(visit, items, (all) =>
            all.length === 0 ? empty('No news yet.') : all.map((item, index) => drawItem(item, index, visit)),
          )}`,
      )}`;
  },
  on: [on, pictureEvents],
  load: loadNews,
};

function drawEditor({ key, item, edited }: NewsDraft, visit: Visit): Markup {
  // Without its own tag among the options, a post tagged "Beta" couldn't show it in the select. It
  // gets "Beta" first, followed by the usual four.
  const tags = NEWS_TAGS.includes(item.tag) ? NEWS_TAGS : [item.tag, ...NEWS_TAGS];
  return panel(
    { title: edited ? 'Edit post' : 'New post', key: editorKey(visit) },
    html`
      <form class="qlmr-oh-postform" data-key="${key}"${on.form('ad-news')}>
        ${selectField({
          name: 'tag',
          label: 'Tag',
          value: item.tag,
          options: tags.map((value) => ({ value, label: value })),
        })}
        ${adminField({ name: 'date', label: 'Date', type: 'date', value: item.date })}
        ${adminField({ name: 'sort', label: 'Sort order', type: 'number', value: String(item.sort ?? 0), control: { step: 'any' } })}
        ${adminField({ name: 'title', label: 'Title', value: item.title, control: { maxlength: POST_TITLE_MAX, autofocus: true } })}
        ${adminField({ name: 'body', label: 'Body', value: item.body, rows: 5, control: { maxlength: NEWS_BODY_MAX } })}
        ${pictureField(visit, {
          name: 'image',
          label: 'Banner image URL or path',
          on: on.change('ad-news-upload'),
        })}
        ${checkBox({ name: 'published', label: 'Published (visible on the home feed)', checked: item.published })}
        ${buttonRow(
          button('Save', { look: 'primary', submits: true, disabled: isUploading(visit) }),
          button('Cancel', { on: on.action('ad-form-cancel') }),
        )}
      </form>`,
  );
}

function drawItem(item: PlatformNewsItem, index: number, visit: Visit): Markup {
  const { tag, date, title, body, image, published, sort } = item;
  const picture = visit.host.picture(image);
  // Entries that are false or empty are filtered out below. A `sort` of 0 still appears, because
  // the text "sort 0" is truthy.
  const about = [tag, date, sort !== undefined && `sort ${sort}`, !published && 'DRAFT'];
  return html`
    <article class="qlmr-oh-player" data-key="${index} ${title}">
      <div class="qlmr-oh-player__about">
        ${picture && html`<img class="qlmr-oh-postpicture" src="${picture}" alt="">`}
        <b>${title || '(untitled)'}</b>
        <p class="qlmr-oh-note">${about.filter(Boolean).join(' · ')}</p>
        ${body && html`<p>${body}</p>`}
      </div>
      <div class="qlmr-oh-player__controls" role="group" aria-label="${title}">
        ${button('Edit', { size: 'sm', on: on.action('ad-news-edit', { i: index }) })}
        ${button(published ? 'Unpublish' : 'Publish', {
          size: 'sm',
          on: on.action('ad-news-toggle', { i: index, published: String(published) }),
        })}
        ${button('Delete', { size: 'sm', accent: 'red', on: on.action('ad-news-del', { i: index }) })}
      </div>
    </article>`;
}
