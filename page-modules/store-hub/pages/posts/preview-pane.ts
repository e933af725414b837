/*
 * Draws the preview column of the composer. Only news and messages get a real preview, because ad
 * slides and events are previewed on other pages and get a hint instead. The preview itself comes
 * from the composer's state: `screens` and `previewId` feed the TV selector, and `model` and
 * `shown` decide what appears below it.
 */
import { selectField } from '#modules/kit/pieces/fields';
import { failed, loading } from '#modules/kit/pieces/notices';
import { preview } from '#modules/store-hub/pages/screens/previews';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { composer, type PostDraft } from './composer';
import { composerEvents as on } from './composer-events';

/** A preview of the post on one of the TVs. */
export function previewPane(visit: StoreVisit, { type }: PostDraft): Markup {
  return html`
    <section class="qlmr-sh-post__preview">
      <h3>Live preview</h3>
      ${type === 'ad' && html`<p class="qlmr-sh-mut">Ad slides are previewed on Media & Ads once added.</p>`}
      ${type === 'event' && html`<p class="qlmr-sh-mut">The Calendar shows the event preview.</p>`}
      ${(type === 'news' || type === 'message') && drawPreview(visit)}
    </section>`;
}

/**
 * The selector appears from two TVs upwards, as one TV leaves nothing to choose. `model.value` is
 * either a state word or the loaded content, so the `typeof` test keeps a preview from being drawn
 * beside the loading or failed notice.
 */
function drawPreview(visit: StoreVisit): Markup {
  const { screens, previewId, model, shown } = composer(visit);
  return html`
    ${
      screens &&
      screens.length > 1 &&
      selectField({
        name: 'preview',
        label: 'Preview TV',
        options: screens.map(({ id, name }) => ({ value: id, label: name || 'TV' })),
        value: previewId,
        on: on.change('preview-screen'),
      })
    }
    ${model.value === 'loading' && loading('Loading the preview...')}
    ${model.value === 'failed' && failed('The preview could not be loaded.', on.action('load-preview'), 'Try Again')}
    ${
      shown &&
      typeof model.value !== 'string' &&
      html`
        <div class="qlmr-sh-post__draft">${preview(visit, shown)}</div>
        <p class="qlmr-sh-mut">Your draft is added to what this TV shows now (outlined).</p>`
    }`;
}
