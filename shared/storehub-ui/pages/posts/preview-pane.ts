/*
 * Draws the preview beside the post composer. News and messages are shown on a TV, with the state
 * that `composer` keeps for the visit; ads and events get a line that says where their preview is
 * found.
 */
import { html, type Markup } from '#shared/lib/markup';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { preview } from '#shared/storehub-ui/pages/screens/previews';
import { selectField } from '#shared/ui/kit/fields';
import { failed, loading } from '#shared/ui/kit/notices';
import { composer, type PostDraft } from './composer';
import { composerEvents as on } from './composer-events';

/** What one of the TVs would show with it. */
export function previewPane(visit: HubVisit, { type }: PostDraft): Markup {
  // The types drawn by `drawPreview` are the same two that `injectDraft` puts into a model.
  return html`
    <section class="qlmr-sh-post__preview">
      <h3>Live preview</h3>
      ${type === 'ad' && html`<p class="qlmr-sh-mut">Ad slides are previewed on Media & Ads once added.</p>`}
      ${type === 'event' && html`<p class="qlmr-sh-mut">The Calendar shows the event preview.</p>`}
      ${(type === 'news' || type === 'message') && drawPreview(visit)}
    </section>`;
}

function drawPreview(visit: HubVisit): Markup {
  // `model.value` is either the text 'loading' or 'failed', or the loaded model itself. `shown` is
  // drawn only in the last case, so an earlier picture never stands beside a loading or failure
  // notice. The choice of a TV appears only when there are at least two.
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
