/*
 * Shows a dialog in which the user moves and zooms a picture behind a fixed stage, and hands the
 * visible section to the host as a new file. `open` draws the dialog at once and leaves the
 * decoding to `begin`, which adds the framing and the gestures when the picture is there. All
 * handlers work on one `Crop` object, from which `draw` builds the dialog. Decoding and cutting
 * take time, so both check afterwards whether the cropper is still open. Every way out goes
 * through `close`.
 */
import { attempt } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { dialog } from '#modules/kit/pieces/dialog';
import { loading, message } from '#modules/kit/pieces/notices';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { numberOr } from '#shared/lib/numbers';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { clampPos, Framing, minScale, type Size, sourceRect } from './framing';
import { followGestures } from './gestures';
import { type Picture, type PictureFile, pictureFile } from './picture';
import './image-cropper.css';

type Focused = HTMLElement | null | undefined;

export interface CropOptions {
  file: Blob;
  /** 3 makes a banner, three times as wide as high. Any other value makes a square. */
  aspect?: number;
  /** Width of the resulting picture, in pixels. */
  outW?: number;
  /**
   * Height of the resulting picture, in pixels. Without it, the height follows from the width: a
   * banner 900 wide becomes 300 high.
   */
  outH?: number;
  /** Name of the resulting file, without extension. */
  baseName?: string;
  title?: string;
  /** The element to focus when the cropper closes. */
  returnFocus?: Focused | (() => Focused);
  /**
   * Runs after the cropper has closed, and only if the cut succeeded.
   */
  onSave?(file: File): void;
  onCancel?(): void;
}

/** The state of an open cropper. */
interface Crop {
  readonly options: Partial<CropOptions>;
  readonly frame: PageFrame;
  readonly source: PictureFile;
  readonly isBanner: boolean;
  /** Null until the file is decoded. */
  opened: { picture: Picture; framing: Framing } | null;
  /**
   * True while a cut is running. It disables Cancel and Save, and makes `save` ignore another
   * press.
   */
  isSaving: boolean;
  error: string;
}

const UNREADABLE = 'That image could not be read. Choose a different file.';
const FAILED = 'Could not crop that image. Try another one.';

const on = pageEvents<Crop>()({
  actions: {
    reset: (_, { opened }) => opened?.framing.reset(),

    cancel(_, crop) {
      // Closes first, so that the host's callback can move the focus or open another cropper
      // without `close` interfering afterwards.
      close(crop);
      attempt(crop.options.onCancel);
    },

    async save(_, crop) {
      if (!crop.opened || crop.isSaving) return;
      crop.isSaving = true;
      crop.error = '';
      // A failed cut becomes null, which leads to the message below and leaves the dialog open for
      // another try.
      const file = await cutOut(crop.opened, crop).catch(() => null);
      // The host may have closed the cropper through its handle in the meantime. The file is then
      // dropped without a call of `onSave`.
      if (!crop.frame.isOpen) return;
      crop.isSaving = false;
      if (file) {
        close(crop);
        attempt(crop.options.onSave, file);
      } else crop.error = FAILED;
    },
  },
  inputs: {
    zoom({ value }, { opened }) {
      // The setter of `zoom` limits the value to 0 to 100 and zooms around the middle of the
      // stage.
      if (opened) opened.framing.zoom = Number(value) || 0;
    },
  },
});

/** Lets the user choose the section of a picture to keep. Returns null if there is no file. */
function open(given: CropOptions | null | undefined): { close(): void } | null {
  const options = recordOf(given);
  const { file } = options;
  // Checked before anything is added to the page, so a refused call leaves no trace. Without a DOM
  // there is nothing to open either.
  if (!(file instanceof Blob) || typeof document === 'undefined') return null;
  const root = document.body.appendChild(document.createElement('div'));
  const crop: Crop = {
    options,
    frame: new PageFrame(root),
    source: pictureFile(file),
    isBanner: options.aspect === 3,
    opened: null,
    isSaving: false,
    error: '',
  };
  // Must come before `begin`, which looks up the stage that this draws.
  crop.frame.show(crop, { draw: () => draw(crop), events: [on] });
  void begin(crop);
  return { close: () => close(crop) };
}

async function begin(crop: Crop): Promise<void> {
  const { frame, source } = crop;
  const picture = await source.open().catch(() => null);
  const stage = frame.root.querySelector<HTMLElement>('.qlmr-crop__stage');
  // Without an open dialog and its stage there is nothing to measure or listen to.
  if (!frame.isOpen || !stage) return;
  if (picture) {
    const framing = new Framing(picture, sizeOf(stage, crop));
    crop.opened = { picture, framing };
    // The listeners are attached once, to this very element, so they work only as long as redraws
    // keep it in the page.
    followGestures(stage, framing, () => frame.redraw());
  } else crop.error = UNREADABLE;
  frame.redraw();
}

function sizeOf({ clientWidth, clientHeight }: HTMLElement, { isBanner }: Crop): Size {
  // An element without a layout reports a size of 0. The stage then counts as 480 × 160 pixels for
  // a banner and 320 × 320 for a square.
  const width = clientWidth || (isBanner ? 480 : 320);
  return { width, height: clientHeight || width / (isBanner ? 3 : 1) };
}

async function cutOut({ picture, framing }: NonNullable<Crop['opened']>, { options, isBanner }: Crop) {
  // Unless the host asks for another size, a banner becomes 1500 × 500 pixels and a square 512 ×
  // 512.
  const width = pixels(options.outW) ?? (isBanner ? 1500 : 512);
  const height = pixels(options.outH) ?? Math.round(width / (isBanner ? 3 : 1));
  const blob = await picture.cut({ rect: framing.shown, width, height });
  // Name and type follow the blob that was actually made, so the extension can differ from that of
  // the chosen file.
  const kind = blob.type === 'image/webp' ? 'webp' : 'png';
  return new File([blob], `${textOf(options.baseName) || 'image'}.${kind}`, { type: `image/${kind}` });
}

function pixels(value: unknown): number | null {
  // Rounds before comparing, so that 0.4 counts as missing instead of giving a picture without any
  // width.
  const rounded = Math.round(numberOr(value, 0));
  return rounded > 0 ? rounded : null;
}

function close({ frame, source, options: { returnFocus } }: Crop): void {
  // Makes a repeated call harmless, for example when the host closes a cropper that the user has
  // already cancelled.
  if (!frame.isOpen) return;
  source.close();
  frame.close();
  frame.root.remove();
  // Comes last, so that removing the dialog can't take the focus away again. A function is called
  // only now and can thus choose an element that exists at this time.
  const wanted = typeof returnFocus === 'function' ? attempt(returnFocus) : returnFocus;
  if (wanted instanceof HTMLElement) wanted.focus();
}

function draw({ options, isBanner, opened, isSaving, error }: Crop): Markup {
  const title = textOf(options.title) || 'Crop image';
  // Stays false after a failed decoding, which leaves Cancel as the only button that can be used.
  const isReady = opened !== null;
  return dialog(
    {
      label: title,
      titleId: 'qlmr-crop-title',
      on: on.action('cancel'),
      isKept: true,
      className: 'qlmr-crop',
    },
    html`
      <h2 id="qlmr-crop-title" class="qlmr-crop__title">${title}</h2>
      <div class="qlmr-crop__stage${isBanner && ' qlmr-crop__stage--banner'}" role="application" tabindex="0" autofocus aria-label="Image crop area. Arrow keys move the image, plus and minus zoom.">
${opened && html`<img src="${opened.picture.address}" alt="" draggable="false" decoding="async" style="${placeOf(opened.framing)}">`}
        ${!isReady && !error && loading('Opening the picture…')}
      </div>
      <div class="qlmr-crop__zoom">
        <label for="qlmr-crop-zoom">Zoom</label>
        <input id="qlmr-crop-zoom" type="range" min="0" max="100" step="1"${attributes({ value: opened?.framing.zoom ?? 0, disabled: !isReady })}${on.input('zoom')}>
      </div>
      <p class="qlmr-crop__note">Drag to move, scroll or pinch to zoom.</p>
      ${
        options.file?.type === 'image/gif' &&
        html`<p class="qlmr-crop__note">Animated GIFs become a still image when cropped.</p>`
      }
      ${message(error ? { tone: 'error', text: error } : null)}
      ${buttonRow(
        button('Reset', { on: on.action('reset'), look: 'ghost', disabled: !isReady }),
        button('Cancel', { on: html`${on.action('cancel')} data-dismisses`, disabled: isSaving }),
        button('Save', {
          on: on.action('save'),
          look: 'primary',
          accent: 'cyan',
          disabled: !isReady || isSaving,
        }),
      )}`,
  );
}

function placeOf({ picture, position, scale }: Framing): string {
  const { x, y } = position;
  // A picture of 4000 × 1000 at scale 0.16 is drawn 640 × 160 pixels large; centred on a stage 480
  // wide, it is moved by -80 pixels.
  return `width: ${picture.width * scale}px; height: ${picture.height * scale}px; translate: ${x}px ${y}px`;
}

export const imageCropper = { open, minScale, clampPos, sourceRect };

/**
 * Merges the cropper into the shared `Libraries` interface, with its type taken from the object
 * above so that the two can't drift apart.
 */
declare module '#modules/kit/frame/libraries' {
  interface Libraries {
    imageCropper: typeof imageCropper;
  }
}
