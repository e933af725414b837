/*
 * Draws the ad rotation as a grid with a fixed number of numbered slots, and beside it the card
 * for adding an ad or the editor for a chosen one. The slides, the viewer's permissions and the
 * state of both cards live in adSlides(visit), which the handlers change and the drawing reads.
 * Requests share the place SLIDES, whose busy state disables the buttons that would send another
 * one.
 */
import { isBusy, outcome, say } from '#modules/kit/frame/changes';
import type { Sent } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { selectField } from '#modules/kit/pieces/fields';
import { failed } from '#modules/kit/pieces/notices';
import { btn, card, pill, skeleton } from '#modules/store-hub/kit/pieces';
import { screenLimit } from '#modules/store-hub/screen-limits';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import type { AdSlide } from '#shared/api/shop-ads';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { addToRotation, adSlides, findSlide, loadSlides, moveSlide, SLIDES } from './ad-slides';
import { drawAdTerms } from './ad-terms';
import { listed, mediaState } from './media-state';
import { picture, titleOf } from './picture';
import { slideEditor, slideEditorEvents } from './slide-editor';
import { leadToWayBack } from './way-back';

const on = storeEvents()({
  actions: {
    'reload-slides'(_, visit) {
      // Set before the request starts, so the skeleton takes the place of the error and its Retry
      // button while loading.
      adSlides(visit).slides = 'loading';
      return loadSlides(visit);
    },
    'slide-add-open'(_, visit) {
      adSlides(visit).isAdding = true;
      // Resets the message shown above the grid, so the result of an earlier action does not stand
      // beside the newly opened card.
      say(visit, SLIDES, null);
    },
    'slide-add-close'(_, visit) {
      adSlides(visit).isAdding = false;
    },
    // The move is awaited before leadToWayBack runs, unlike in the playlist editor, where moving
    // only changes a local draft. The next sibling is Move Down, so the order of the buttons in
    // drawSlot matters here and in the handler below.
    async 'slide-up'({ idx }: { idx: string }, visit, control) {
      await moveSlide(visit, Number(idx), Number(idx) - 1);
      leadToWayBack(visit, control, control.nextElementSibling);
    },
    async 'slide-down'({ idx }: { idx: string }, visit, control) {
      await moveSlide(visit, Number(idx), Number(idx) + 1);
      leadToWayBack(visit, control, control.previousElementSibling);
    },
  },
  forms: {
    'slide-add': ({ fields }: Sent, visit) => addToRotation(visit, fields.text('slide-pick')),
  },
});

/**
 * The slots use the editor's events for Edit and Delete, so both sets are needed even while no
 * editor is open.
 */
export const rotationEvents = [on, slideEditorEvents];

/** Loads the ads when their tab is first opened. */
export function openRotation(visit: StoreVisit): void {
  const own = adSlides(visit);
  if (own.isAsked) return;
  // Marked before loading begins, so opening the tab again during the request does not start a
  // second one. Retry calls loadSlides directly and is not held back by this mark.
  own.isAsked = true;
  void loadSlides(visit);
}

export function rotation(visit: StoreVisit): Markup {
  const { slides, viewerCan, isAdding, editor } = adSlides(visit);
  if (slides === 'loading') return skeleton(4);
  if (slides === 'failed')
    return failed('Could not load your ad rotation.', on.action('reload-slides'), 'Retry');
  // The editor holds an id, which is looked up again on each drawing. If that slide has left the
  // rotation, no editor is drawn.
  const edited = findSlide(visit, editor?.id);
  // Both cards can be present at once. The false and missing entries are removed because the
  // length decides whether the column layout is used.
  const side = [isAdding && viewerCan.create && addCard(visit), edited && slideEditor(visit, edited)].filter(
    Boolean,
  );
  // The grid always has as many slots as the limit allows. With a limit of 5 and two slides,
  // indexes 0 and 1 show ads, index 2 equals the length and is marked as next, and 3 and 4 are
  // plain empty slots.
  return html`
    <div class="qlmr-sh-md-lead">
      <p class="qlmr-sh-mut">Up to ${screenLimit('MAX_AD_SLIDES')} full-screen ads. Each screen can show them on a timer; set that on the Screens page.</p>
      ${drawAdTerms(visit)}
      ${outcome(visit, SLIDES)}
    </div>
    <div${side.length > 0 && html` class="qlmr-sh-md-columns"`}>
      <div class="qlmr-sh-md-lead">
        <ol class="qlmr-sh-md-grid">
          ${Array.from({ length: screenLimit('MAX_AD_SLIDES') }, (_, index) => {
            const slide = slides[index];
            return slide
              ? drawSlot(visit, slide, index)
              : drawEmptySlot(index, index === slides.length, viewerCan.create);
          })}
        </ol>
        ${viewerCan.reorder && slides.length > 1 && html`<p class="qlmr-sh-mut">Drag to reorder, or use Move up and Move down.</p>`}
      </div>
      ${side.length > 0 && html`<div class="qlmr-sh-md-side">${side}</div>`}
    </div>`;
}

function drawSlot(visit: StoreVisit, slide: AdSlide, index: number): Markup {
  const { id, url, title, expired } = slide;
  const { viewerCan, slides, editor } = adSlides(visit);
  // While a request runs, moving, dragging and deleting are off, because they would act on
  // positions or slides that may be about to change. Edit depends on the permission alone.
  const isSending = isBusy(visit, SLIDES);
  const last = listed(slides).length - 1;
  // The parameter named attributes hides the imported function inside this helper only; the list
  // item below uses the import.
  const action = (label: string, attributes: Markup, disabled: boolean) =>
    btn(label, { small: true, on: attributes, disabled });
  return html`
    <li${attributes({
      class: `qlmr-sh-md-card qlmr-sh-md-slot${editor?.id === id ? ' is-edit' : ''}`,
      'data-key': id,
      'data-id': id,
      'data-idx': index,
      draggable: viewerCan.reorder && !isSending ? 'true' : null,
    })}>
      <span class="qlmr-sh-md-number">${index + 1}</span>
      ${picture(url, title || 'Ad')}
      <h3>${titleOf(slide)} ${expired && pill('off', 'Expired')}</h3>
      <div class="qlmr-sh-md-actions">
        ${action('Edit', slideEditorEvents.action('slide-edit', { id }), !viewerCan.edit)}
        ${
          viewerCan.reorder &&
          html`
            ${action('Move Up', on.action('slide-up', { idx: index }), isSending || index === 0)}
            ${action('Move Down', on.action('slide-down', { idx: index }), isSending || index === last)}`
        }
        ${action('Delete', slideEditorEvents.action('slide-del', { id }), isSending || !viewerCan.delete)}
      </div>
    </li>`;
}

/**
 * Each empty slot opens the same card and passes no position, so the slot clicked does not decide
 * where the ad lands. Being next only changes the look of the button.
 */
function drawEmptySlot(index: number, isNext: boolean, mayAdd: boolean): Markup {
  return html`
    <li class="qlmr-sh-md-slot qlmr-sh-md-slot--empty" data-idx="${index}" data-key="slot-${index}">
      <span class="qlmr-sh-md-number">${index + 1}</span>
      ${mayAdd ? btn('Add Ad', { kind: isNext ? 'accent' : undefined, small: true, on: on.action('slide-add-open') }) : 'Empty'}
    </li>`;
}

function addCard(visit: StoreVisit): Markup {
  // Only media uploaded as ads qualify, which is narrower than the playlist picker, where just
  // releases are left out.
  const ads = listed(mediaState(visit).items).filter(({ kind }) => kind === 'ad');
  const close = (label: string) => btn(label, { on: on.action('slide-add-close') });
  // The first ad is preselected, so the form can be submitted at once. Without any ad, the card
  // explains where to upload one and offers only Close.
  const [first] = ads;
  return card(
    first
      ? html`
        <form class="qlmr-sh-md-form"${on.form('slide-add')}>
          ${selectField({
            name: 'slide-pick',
            label: 'Uploaded ads',
            value: first.id,
            options: ads.map((item) => ({ value: item.id, label: titleOf(item) })),
            control: { autofocus: true, 'data-field': 'slide-pick' },
          })}
          <div class="qlmr-sh-md-actions">
            ${button('Add', {
              look: 'primary',
              submits: true,
              disabled: isBusy(visit, SLIDES),
              on: attributes({ 'data-action': 'slide-add' }),
            })}
            ${close('Cancel')}
          </div>
        </form>`
      : html`
        <div class="qlmr-sh-md-form">
          <p>Upload an ad in the Library tab first (use it as “Ad”).</p>
          <div class="qlmr-sh-md-actions">${close('Close')}</div>
        </div>`,
    { title: 'Add an ad', key: 'add' },
  );
}
