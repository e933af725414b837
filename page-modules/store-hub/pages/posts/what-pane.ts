/*
 * Draws the first pane of the composer: the row of post types and, below it, the inputs for the
 * chosen type. The `CONTENT` table maps a type to its drawing function, which reads the draft and
 * returns markup. Nothing is changed here. Inputs and buttons only name a composer event and the
 * field or id it concerns, and the handlers for those events update the draft that the next draw
 * reads.
 */
import { checkBox, selectField, textArea, textField } from '#modules/kit/pieces/fields';
import { failed, loading } from '#modules/kit/pieces/notices';
import { safeMediaUrl } from '#modules/store-hub/kit/asset-urls';
import { btn } from '#modules/store-hub/kit/pieces';
import type { StoreVisit } from '#modules/store-hub/store-page';
import {
  ANNOUNCEMENT_BODY_MAX,
  ANNOUNCEMENT_TITLE_MAX,
  SCREEN_MESSAGE_MAX,
} from '#shared/displays/screen-limits';
import { html, type Markup } from '#shared/lib/markup';
import { composer, mayPost, POST_TYPES, type PostDraft, type PostType } from './composer';
import { composerEvents as on } from './composer-events';
import { goTo } from './go-to';
import { POST_MESSAGE_DURATIONS } from './message-text';

type Draw = (visit: StoreVisit, draft: PostDraft) => Markup;

/**
 * Typed as a full record of `PostType`, so adding a type without a drawing function fails to
 * compile.
 */
const CONTENT: Readonly<Record<PostType, Draw>> = {
  event: () => html`
    <p>Events are added in the Calendar, where you can set the day, time and repeat.</p>
    <div>${btn('Open Calendar Quick Add', { kind: 'accent', on: goTo('calendar') })}</div>`,
  news: drawNews,
  message: drawMessage,
  ad: drawAd,
};

/** Type and content of the post. */
export function whatPane(visit: StoreVisit, draft: PostDraft): Markup {
  // Types the viewer may not post stay visible but disabled, with the reason in place of the usual
  // subtitle. The content below follows `draft.type` alone and does not repeat that check.
  return html`
    <section class="qlmr-sh-post__what">
      <div class="qlmr-sh-post__types" role="group" aria-label="Post type">
        ${POST_TYPES.map(({ id, label, sub }) => {
          const isAllowed = mayPost(visit, id);
          return html`
            <button type="button" class="qlmr-sh-post__type" aria-pressed="${id === draft.type}"${!isAllowed && html` disabled`}${on.action('post-type', { type: id })}>
              <b>${label}</b>
              <span>${isAllowed ? sub : 'Not allowed for your role'}</span>
            </button>`;
        })}
      </div>
      ${CONTENT[draft.type](visit, draft)}
    </section>`;
}

/**
 * One form serves both news and releases. Ticking the release box relabels the title field, drops
 * the text area and adds the date, while the title itself stays in the same draft field and so
 * carries over.
 */
function drawNews(visit: StoreVisit, { title, body, isRelease, releaseDate }: PostDraft): Markup {
  // A release is tied to the right to post ads and not to the one for news, which is why the box
  // can be disabled for someone who may write announcements.
  const mayRelease = mayPost(visit, 'ad');
  return html`
    ${textField({
      name: 'title',
      label: isRelease ? 'Release name' : 'Title',
      value: title,
      on: on.input('write-post', { field: 'title' }),
      control: { maxlength: ANNOUNCEMENT_TITLE_MAX, autofocus: true },
    })}
    ${
      !isRelease &&
      textArea({
        name: 'body',
        label: 'Text',
        value: body,
        on: on.input('write-post', { field: 'body' }),
        control: { maxlength: ANNOUNCEMENT_BODY_MAX, rows: 4 },
      })
    }
    ${checkBox({
      name: 'release',
      label: 'New release',
      checked: isRelease,
      disabled: !mayRelease,
      on: on.change('tick-release'),
    })}
    ${!mayRelease && html`<p class="qlmr-sh-mut">Releases need the media permission.</p>`}
    ${
      isRelease &&
      textField({
        name: 'releaseDate',
        label: 'Release date',
        type: 'date',
        value: releaseDate,
        on: on.input('write-post', { field: 'releaseDate' }),
      })
    }`;
}

/**
 * The counter and `maxlength` both count UTF-16 units, so they agree on the limit even for emoji:
 * a simple one such as a smiley takes two of the allowed characters in both.
 */
function drawMessage(_: StoreVisit, { message, hours }: PostDraft): Markup {
  return html`
    ${textField({
      name: 'message',
      label: 'Message',
      note: `${message.length} / ${SCREEN_MESSAGE_MAX}`,
      value: message,
      on: on.input('write-post', { field: 'message' }),
      control: { maxlength: SCREEN_MESSAGE_MAX, autofocus: true },
    })}
    ${selectField({
      name: 'hours',
      label: 'How long',
      options: POST_MESSAGE_DURATIONS,
      value: hours,
      on: on.input('write-post', { field: 'hours' }),
    })}`;
}

/**
 * `pictures` has three states: not there yet, the word 'failed', or an array. Only the first
 * returns early, so the upload button is also offered after a failed load and when there are no
 * images.
 */
function drawAd(visit: StoreVisit, { mediaId }: PostDraft): Markup {
  const { pictures } = composer(visit);
  if (!pictures) return loading('Loading your ad images...');
  const upload = btn('Upload a New Image', { small: true, on: on.action('upload-picture') });
  // The length check below also runs on the word 'failed', whose length is 6, so the hint about
  // having no images cannot appear next to the error.
  return html`
    ${pictures === 'failed' && failed('Your ad images could not be loaded.', on.action('load-pictures'), 'Try Again')}
    ${pictures.length === 0 && html`<p>No ad images yet. Upload one on Media & Ads, then come back.</p>`}
    ${
      pictures !== 'failed' &&
      pictures.length > 0 &&
      html`
        <div class="qlmr-sh-post__pictures" role="group" aria-label="Ad image">
          ${pictures.map(({ id, url, title }) => {
            const address = safeMediaUrl(url);
            return html`
              <button type="button" class="qlmr-sh-post__picture" data-key="${id}" aria-pressed="${id === mediaId}"${on.action('post-picture', { id })}>
                <span>${address && html`<img src="${address}" alt="" loading="lazy">`}</span>
                ${title || 'Ad image'}
              </button>`;
          })}
        </div>`
    }
    <div>${upload}</div>`;
}
