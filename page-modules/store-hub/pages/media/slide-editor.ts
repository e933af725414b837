/*
 * Draws the form that sets an ad's border, depth and fit, with a preview, and handles its events.
 * Each control changes the look held in adSlides(visit).editor, and the preview is drawn from that
 * same look, so it shows changes before they are saved. Only saving and deleting go further,
 * through saveSlide and removeSlide.
 */
import { isBusy, say } from '#modules/kit/frame/changes';
import { library } from '#modules/kit/frame/libraries';
import type { Entered } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { loadableDrawing } from '#modules/store-hub/kit/display-thumb';
import { btn, card, chip } from '#modules/store-hub/kit/pieces';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import type { AdSlide, SlideLook } from '#shared/api/shop-ads';
import { AD_BORDER_WIDTH_MAX, type SlideDepth, type SlideFit } from '#shared/displays/model/ad-rotation';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { clamp } from '#shared/lib/numbers';
import { isHexColor } from '#shared/tokens/hex-color';
import { adSlides, editSlide, findSlide, removeSlide, SLIDES, saveSlide } from './ad-slides';
import { titleOf } from './picture';

const PREVIEW_HEIGHT = 180;

/**
 * Keep these in upper case: drawSwatch compares them with the upper-cased border colour, so a
 * lower-case entry would never appear as chosen.
 */
const COLORS = ['#000000', '#FFFFFF', '#FF00A6', '#FFC000', '#00D4FF', '#B3121E', '#2F9E44', '#6D28D9'];

const DEPTHS: readonly { value: SlideDepth; label: string }[] = [
  { value: 'none', label: 'None' },
  { value: 'soft', label: 'Soft' },
  { value: 'deep', label: 'Deep' },
];

const FITS: readonly { value: SlideFit; label: string }[] = [
  { value: 'contain', label: 'Contain' },
  { value: 'cover', label: 'Cover' },
];

/**
 * Builds a new look from the old one and the changes, so fields that are not named keep their
 * values. Without an open editor nothing happens.
 */
function design(visit: StoreVisit, changes: Partial<SlideLook>): void {
  const { editor } = adSlides(visit);
  if (editor) editor.look = { ...editor.look, ...changes };
}

/**
 * Keeps the typed text apart from the colour in use. A half-typed code such as "#FF00" or "#FF00A"
 * may not be a colour yet; the field still shows it, while the border keeps its last valid colour.
 */
function color(visit: StoreVisit, hex: string): void {
  const { editor } = adSlides(visit);
  if (!editor) return;
  editor.hex = hex;
  if (isHexColor(hex)) design(visit, { borderColor: hex });
}

/**
 * The width arrives as text and is rounded, then limited to the allowed range. "2.6" becomes 3
 * before the limit applies, and text that is no number gives NaN, which falls back to 0.
 */
const on = storeEvents()({
  actions: {
    'slide-edit'({ id }: { id: string }, visit) {
      const slide = findSlide(visit, id);
      // The slide may have left the rotation since the button was drawn; the editor then stays as
      // it was.
      if (!slide) return;
      editSlide(visit, slide);
      say(visit, SLIDES, null);
    },
    'slide-close'(_, visit) {
      // Drops the edited look along with the editor, so changes that were not saved are lost.
      adSlides(visit).editor = null;
    },
    'slide-swatch': ({ hex }: { hex: string }, visit) => color(visit, hex),
    'slide-depth': ({ v }: { v: SlideDepth }, visit) => design(visit, { depth: v }),
    'slide-fit': ({ v }: { v: SlideFit }, visit) => design(visit, { fit: v }),
    'slide-del': removeSlide,
  },
  forms: {
    'slide-save'(_, visit) {
      const { editor } = adSlides(visit);
      // The whole editor is handed over, so what is saved is the look that the preview shows.
      return editor && saveSlide({ editor }, visit);
    },
  },
  inputs: {
    'sd-hex': ({ value }: Entered, visit) => color(visit, value),
    'sd-width': ({ value }: Entered, visit) =>
      design(visit, { borderWidth: clamp(Math.round(Number(value)) || 0, 0, AD_BORDER_WIDTH_MAX) }),
  },
});

export const slideEditorEvents = on;

/** Edits how an ad is framed, with a preview as TVs show it. */
export function slideEditor(visit: StoreVisit, slide: AdSlide): Markup | null {
  const { editor, viewerCan } = adSlides(visit);
  if (!editor) return null;
  const { look, hex } = editor;
  const isSending = isBusy(visit, SLIDES);
  // The renderer may lack this function, in which case the call gives undefined and the form shows
  // "No preview" but stays usable. Passing the unsaved look is what makes the preview follow each
  // change.
  const drawing = library('storeDisplays').renderAdSlide?.(
    { url: slide.url, ...look },
    { height: PREVIEW_HEIGHT },
  );
  return card(
    html`
      <form class="qlmr-sh-md-form"${on.form('slide-save')}>
        <figure class="qlmr-sh-md-preview">
          <div data-prev>${drawing ? loadableDrawing(drawing) : 'No preview'}</div>
          <figcaption class="qlmr-sh-mut">Live preview, drawn the way the TV draws it.</figcaption>
        </figure>
        ${group(
          'Border colour',
          'qlmr-sh-md-swatches',
          COLORS.map((hex, index) => drawSwatch(hex, look, index === 0)),
        )}
        ${textField({
          name: 'sd-hex',
          label: 'Custom',
          value: hex,
          on: on.input('sd-hex'),
          control: { maxlength: 7, placeholder: '#FF00A6', autocomplete: 'off', spellcheck: 'false' },
        })}
        ${textField({
          name: 'sd-width',
          label: `Border width: ${look.borderWidth}`,
          type: 'range',
          value: look.borderWidth,
          on: on.input('sd-width'),
          control: { min: 0, max: AD_BORDER_WIDTH_MAX, step: 1 },
        })}
        ${choice('Depth', DEPTHS, look.depth, (v) => on.action('slide-depth', { v }))}
        ${choice('Fit', FITS, look.fit, (v) => on.action('slide-fit', { v }))}
        <div class="qlmr-sh-md-actions">
          ${button('Save', {
            look: 'primary',
            submits: true,
            disabled: isSending,
            on: attributes({ 'data-action': 'slide-save' }),
          })}
          ${btn('Delete', {
            data: { accent: 'red' },
            disabled: isSending || !viewerCan.delete,
            on: on.action('slide-del', { id: slide.id }),
          })}
          ${btn('Close', { on: on.action('slide-close') })}
        </div>
      </form>`,
    { title: 'Edit ad', sub: titleOf(slide), key: `edit-${slide.id}` },
  );
}

function drawSwatch(hex: string, { borderColor }: SlideLook, isFirst: boolean): Markup {
  // A stored colour may be in lower case, so "#ff00a6" still marks the swatch "#FF00A6" as chosen.
  const isOn = hex === borderColor.toUpperCase();
  // Only the first swatch asks for focus, which puts the keyboard at the start of the form. The
  // pressed state is written as text so that "false" is stated too.
  const state = { class: isOn && 'on', 'aria-label': hex, 'aria-pressed': String(isOn), autofocus: isFirst };
  return html`<button type="button" style="background: ${hex}"${attributes(state)}${on.action('slide-swatch', { hex })}></button>`;
}

/**
 * The type parameter ties the options, the chosen value and the callback to one set of values, so
 * depth and fit cannot be mixed up.
 */
function choice<Value extends string>(
  label: string,
  options: readonly { value: Value; label: string }[],
  chosen: Value,
  on: (value: Value) => Markup,
): Markup {
  const chips = options.map((option) =>
    chip(option.label, option.value === chosen, { on: on(option.value) }),
  );
  return group(label, 'qlmr-sh-md-actions', chips);
}

/**
 * The visible label is hidden from screen readers because the group carries the same text as its
 * name and it would otherwise be read twice.
 */
function group(label: string, className: string, content: readonly Markup[]): Markup {
  return html`
    <div class="qlmr-sh-md-choice">
      <span class="qlmr-field__label" aria-hidden="true">${label}</span>
      <div class="${className}" role="group" aria-label="${label}">${content}</div>
    </div>`;
}
