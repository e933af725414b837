/*
 * Lists the posts of the platform feed and lets an admin create, edit, pin and delete them.
 * Opening a post stores it as `draft`, from which the editor is drawn and against which the
 * submitted form is later compared. Saving validates the fields first, then creates a post or
 * sends an edit that takes the post's newest state into account. The picture has its own state in
 * a neighbouring module, so the draft should be changed through `edit`, which updates both.
 */
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { sendEdit } from '#modules/kit/frame/edits';
import type { FieldValues } from '#modules/kit/frame/field-values';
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
import { type ChipKind, hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import {
  AdminFeedItem,
  FEED_BODY_MAX,
  FEED_LINK_MAX,
  FEED_POST_KINDS,
  type FeedPostKind,
  type FeedPostRequest,
  POST_TITLE_MAX,
} from '#shared/api/platform-posts';
import { html, type Markup } from '#shared/lib/markup';
import { mergeChanges } from '#shared/lib/merging';
import { givenList } from '#shared/lib/reading';
import { isOneOf, ownValue } from '#shared/lib/records';
import { isHttpUrl } from '#shared/lib/urls';
import { dateTimeField, enteredDateTime } from '#shared/times/wall-times';
import { viewerTimeZone } from '#shared/times/zones';
import { editorKey, isUploading, pictureEvents, pictureField, showPicture, uploadsTo } from './post-picture';

/**
 * The empty id marks a post that doesn't exist yet. The handler copies this object each time, so
 * two new posts opened one after the other are different drafts; `savePost` relies on that when it
 * compares them by identity.
 */
const NEW = {
  id: '',
  kind: 'NEWS',
  title: '',
  body: '',
  link: '',
  imageUrl: '',
  pinned: false,
  expiresAt: '',
};
/**
 * The publishing date isn't part of the form, and a new post has none.
 */
type FeedPostDraft = Omit<AdminFeedItem, 'publishedAt'>;

/**
 * The draft isn't updated while the admin types. It has to keep the opening state, because edits
 * are worked out by comparing against it.
 */
const own = kept((_: Visit) => ({
  posts: null as AdminFeedItem[] | null,
  /** The edited post as it was when the form was opened. The id of a new post is "". */
  draft: null as FeedPostDraft | null,
}));

const KINDS: Readonly<Record<FeedPostKind, { label: string; tone: ChipKind }>> = {
  NEWS: { label: 'News', tone: 'cat' },
  ANNOUNCEMENT: { label: 'Announcement', tone: 'warn' },
};

async function loadPosts(visit: Visit): Promise<void> {
  const posts = await loadSection(visit, '/admin/feed', {
    schema: givenList(AdminFeedItem),
    failure: 'Could not load the feed',
  });
  // Without a result the posts loaded earlier stay.
  if (posts) own(visit).posts = posts;
}

/**
 * Opens the editor for a draft or, with null, closes it. Either way the picture is reset, so the
 * image of one post doesn't carry over to the next, and the last message is removed.
 */
function edit(visit: Visit, draft: FeedPostDraft | null): void {
  own(visit).draft = draft;
  showPicture(visit, draft?.imageUrl ?? '', (url) => {
    // A relative address such as "/a.png" becomes an absolute one based on the host's service
    // page. Text that can't be parsed is returned unchanged, because `new URL` would throw on it.
    const base = visit.host.servicePage('/');
    return URL.canParse(url, base) ? new URL(url, base).href : url;
  });
  forgetVerdict(visit);
}

/**
 * Both addresses are optional, so an empty one passes; others need to be http(s) and within the
 * length limit.
 */
const isAddress = (address: string) =>
  address === '' || (isHttpUrl(address) && address.length <= FEED_LINK_MAX);

/** The validated form, or a `Problem`. */
function readForm(fields: FieldValues): FeedPostRequest | Problem {
  // Title and addresses are trimmed, so a title made of spaces counts as missing. The body keeps
  // its spaces and line breaks.
  const [title, body, link] = [fields.text('title').trim(), fields.text('body'), fields.text('link').trim()];
  const imageUrl = fields.text('imageUrl').trim();
  if (!title) return new Problem('title', 'Title is required.');
  // The limits are the same constants that the editor sets as `maxlength`, checked here again
  // because scripts can fill a field beyond that attribute.
  if (title.length > POST_TITLE_MAX)
    return new Problem('title', `Title must be ${POST_TITLE_MAX} characters or fewer.`);
  if (body.length > FEED_BODY_MAX)
    return new Problem('body', `Body must be ${FEED_BODY_MAX} characters or fewer.`);
  if (!isAddress(link)) return new Problem('link', 'The link must be an http(s) URL.');
  if (!isAddress(imageUrl)) return new Problem('imageUrl', 'The image URL must be an http(s) URL.');
  const expiresAt = enteredDateTime(fields.text('expires'), viewerTimeZone());
  // Null stands for an unreadable date, while an empty result means no expiry. This check has to
  // come before the request is built, where the empty result becomes null as well.
  if (expiresAt === null) return new Problem('expires', 'That expiry date is not valid.');
  return {
    kind: knownKind(fields.text('kind')),
    title,
    body,
    link: link || null,
    imageUrl: imageUrl || null,
    pinned: fields.isChecked('pinned'),
    expiresAt: expiresAt || null,
  };
}

/** The request body that an unchanged form would send. */
function requestOf({ kind, title, body, link, imageUrl, pinned, expiresAt }: FeedPostDraft): FeedPostRequest {
  // Follows the same rules as `readForm`: trimmed title, known kind, null for empty addresses. The
  // expiry takes the detour through the field's format, so precision that the field can't hold is
  // lost on both sides. Otherwise a stored title "Hi " would differ from the submitted "Hi"
  // although nobody edited it.
  const zone = viewerTimeZone();
  return {
    kind: knownKind(kind),
    title: title.trim(),
    body,
    link: link || null,
    imageUrl: imageUrl || null,
    pinned,
    expiresAt: enteredDateTime(dateTimeField(expiresAt, zone), zone) || null,
  };
}

/**
 * A kind outside the list becomes NEWS, so the select has a valid value. `requestOf` and
 * `readForm` both use this, so the replacement doesn't look like an edit.
 */
const knownKind = (kind: string) => (isOneOf(FEED_POST_KINDS, kind) ? kind : 'NEWS');

/**
 * The draft travels with the submission. Everything below refers to the post that was submitted,
 * even if another one is opened before the answer arrives.
 */
const savePost = decision<{ draft: FeedPostDraft } & Sent>({
  send({ draft, fields }, { host }) {
    const post = readForm(fields);
    // A problem is returned before anything is sent.
    if (post instanceof Problem) return post;
    if (!draft.id) return host.api('POST', '/admin/feed', post);
    return sendEdit(host, {
      path: `/admin/feed/${encodeURIComponent(draft.id)}`,
      known: draft,
      // Picks the post out of the whole feed list. The result is undefined if the list couldn't be
      // read or no longer contains the post.
      async newest() {
        const posts = await broughtAtOnce(host.api('GET', '/admin/feed'), givenList(AdminFeedItem));
        return posts?.find(({ id }) => id === draft.id);
      },
      // The three arguments have the same shape: the form as it was opened, as it was submitted,
      // and the post as it is now. A title changed by this admin differs between the first two,
      // and a link changed by someone else differs between the first and the third.
      body: (newest) => mergeChanges(requestOf(draft), post, requestOf(newest)),
    });
  },
  failure: 'Could not save the post',
  done(_, visit, { draft }) {
    // Don't close the form if another post has been opened in it meanwhile.
    if (own(visit).draft === draft) edit(visit, null);
    // Reads the submitted draft, since the kept one may be null by now.
    return draft.id ? 'Post saved.' : 'Post created.';
  },
  reload: loadPosts,
});

const on = pageEvents<Visit>()({
  actions: {
    'ad-feed-new': (_, visit) => edit(visit, { ...NEW }),
    'ad-feed-edit': ({ id }: { id: string }, visit) =>
      edit(visit, own(visit).posts?.find((post) => post.id === id) ?? null),
    'ad-form-cancel': (_, visit) => edit(visit, null),
    'ad-feed-del': decision<{ id: string; title: string }>({
      ask: ({ title }) => ({ message: `Delete "${title}"?`, yes: 'Delete' }),
      send: ({ id }, { host }) => host.api('DELETE', `/admin/feed/${encodeURIComponent(id)}`),
      failure: 'Could not delete the post',
      done(_, visit, { id }) {
        // Closes the editor if it holds the deleted post; a draft of another post stays open. The
        // button passes just the id, so ids are compared here and not objects.
        if (own(visit).draft?.id === id) edit(visit, null);
        return 'Post deleted.';
      },
      reload: loadPosts,
    }),
  },
  changes: { 'ad-feed-upload': uploadsTo('/admin/feed/upload') },
  forms: {
    'ad-feed'(sent, visit) {
      // Takes the draft at the moment of submitting. If the editor has been closed there is
      // nothing to save.
      const { draft } = own(visit);
      return draft && savePost({ ...sent, draft }, visit);
    },
  },
});

export const feedPosts: Section<Visit> = {
  draw(visit) {
    const { posts, draft } = own(visit);
    return html`
      ${draft && drawEditor(draft, visit)}
      ${panel(
        {
          title: 'Quavern Feed',
          key: 'posts',
          padding: 'none',
          actions: button('New Post', { look: 'primary', on: on.action('ad-feed-new') }),
        },
        html`
          <div class="qlmr-oh-notices">${verdict(visit)}</div>
          ${whenLoaded(visit, posts, (all) =>
            all.length === 0 ? empty('No feed posts yet.') : all.map(drawPost),
          )}`,
      )}`;
  },
  on: [on, pictureEvents],
  load: loadPosts,
};

function drawEditor({ id, kind, title, body, link, pinned, expiresAt }: FeedPostDraft, visit: Visit): Markup {
  // The image address isn't passed to its field here, as `edit` has already given it to
  // `showPicture`. The prefix "e" in the form's key keeps an existing post apart from a new one:
  // even the id "new" would give "enew". Submitting is disabled during an upload.
  return panel(
    { title: id ? 'Edit post' : 'New post', key: editorKey(visit) },
    html`
      <form class="qlmr-oh-postform" data-key="${id ? `e${id}` : 'new'}"${on.form('ad-feed')}>
        ${selectField({
          name: 'kind',
          label: 'Kind',
          value: knownKind(kind),
          options: FEED_POST_KINDS.map((value) => ({ value, label: KINDS[value].label })),
        })}
        ${adminField({ name: 'title', label: 'Title', value: title, control: { maxlength: POST_TITLE_MAX, autofocus: true } })}
        ${adminField({ name: 'body', label: 'Body', value: body, rows: 5, control: { maxlength: FEED_BODY_MAX } })}
        ${adminField({
          name: 'link',
          label: 'Link (https://, optional)',
          value: link,
          control: { maxlength: FEED_LINK_MAX },
        })}
        ${pictureField(visit, {
          name: 'imageUrl',
          label: 'Image URL (https://, optional)',
          on: on.change('ad-feed-upload'),
        })}
        ${checkBox({ name: 'pinned', label: 'Pinned', checked: pinned })}
        ${adminField({
          name: 'expires',
          label: 'Expires (optional)',
          type: 'datetime-local',
          value: dateTimeField(expiresAt, viewerTimeZone()),
        })}
        ${buttonRow(
          button(id ? 'Save Changes' : 'Create Post', {
            look: 'primary',
            submits: true,
            disabled: isUploading(visit),
          }),
          button('Cancel', { on: on.action('ad-form-cancel') }),
        )}
      </form>`,
  );
}

function drawPost({ id, kind, title, pinned, publishedAt, expiresAt }: AdminFeedItem): Markup {
  // Unlike the editor, the list doesn't present an unlisted kind as news but labels it as unknown.
  // `ownValue` is used because `kind` is any text from the server and may have no entry in
  // `KINDS`.
  const { label, tone } = ownValue<{ label: string; tone: ChipKind }>(KINDS, kind) ?? {
    label: 'Unknown kind',
    tone: 'closed',
  };
  // A dash stands in for a missing date, such as the expiry of a post that has none.
  const when = `Published ${formatHubWhen(publishedAt) || '—'} · Expires ${formatHubWhen(expiresAt) || '—'}`;
  return html`
    <article class="qlmr-oh-player" data-key="${id}">
      <div class="qlmr-oh-player__about">
        <b>${pinned && '★ '}${title}</b>
        <p class="qlmr-oh-note">${when}</p>
        <div class="qlmr-oh-chips">${hubChip(label, tone)}</div>
      </div>
      <div class="qlmr-oh-player__controls" role="group" aria-label="${title}">
        ${button('Edit', { size: 'sm', on: on.action('ad-feed-edit', { id }) })}
        ${button('Delete', { size: 'sm', accent: 'red', on: on.action('ad-feed-del', { id, title }) })}
      </div>
    </article>`;
}
