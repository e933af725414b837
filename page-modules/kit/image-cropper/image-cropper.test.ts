/*
 * Drives the cropper through its dialog as a user would, with buttons, keys and pointer events,
 * and checks which section would be cut out. Decoding is replaced by a fake `./picture`, which
 * takes its size and output type from the shared `photo` object and records each requested cut
 * there. `crop` opens a dialog and returns the helpers that the tests use. As these search the
 * whole document, a test must not leave a dialog behind, which `afterEach` sees to.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type CropOptions, imageCropper } from './image-cropper';
import type { Cut } from './picture';

/**
 * Hoisted, because `vi.mock` is moved above the imports and its factory needs this object.
 */
const photo = vi.hoisted(() => ({ width: 4000, height: 1000, cuts: [] as Cut[], type: 'image/webp' }));

vi.mock('./picture', () => ({
  pictureFile: (file: Blob) => ({
    async open() {
      // Stands for a decoding failure, so a test gets one by passing a file of another type.
      if (!file.type.startsWith('image/')) throw new Error('No picture');
      const cut = async (wanted: Cut) => {
        photo.cuts.push(wanted);
        return new Blob(['cut'], { type: photo.type });
      };
      return { width: photo.width, height: photo.height, address: 'blob:photo', cut };
    },
    close() {},
  }),
}));

beforeEach(() => {
  vi.useFakeTimers();
  // Changes the object in place, because the fake holds on to it, and gives it a new list of cuts.
  Object.assign(photo, { width: 4000, height: 1000, cuts: [], type: 'image/webp' });
});
let opened: { close(): void } | null = null;
afterEach(() => {
  // Has no effect if the test has already closed the cropper.
  opened?.close();
  vi.useRealTimers();
});

/**
 * Moves the fake clock by 1 ms and lets pending promises run, such as the opening of the picture.
 */
const settle = () => vi.advanceTimersByTimeAsync(1);

async function crop(options: Partial<CropOptions> = {}) {
  const onSave = vi.fn<(file: File) => void>();
  const onCancel = vi.fn();
  const file = new File(['x'], 'photo.jpg', { type: 'image/jpeg' });
  // The options come last, so that a test can replace even the file.
  opened = imageCropper.open({ file, onSave, onCancel, ...options });
  await settle();
  const find = (selector: string) => document.querySelector<HTMLElement>(`dialog ${selector}`);
  return {
    onSave,
    onCancel,
    text: () => document.querySelector('dialog')?.textContent ?? '',
    zoom: () => find('input')?.getAttribute('value'),
    send: (event: Event) => find('[role=application]')?.dispatchEvent(event),
    key: (key: string) => find('[role=application]')?.dispatchEvent(new KeyboardEvent('keydown', { key })),
    async press(name: string) {
      const buttons = [...document.querySelectorAll<HTMLButtonElement>('dialog button')];
      // A name without a matching button does nothing, so a wrong name shows up only in the
      // expectations that follow.
      buttons.find(({ textContent }) => textContent === name)?.click();
      await settle();
    },
  };
}

function pointer(type: string, pointerId: number, clientX: number, clientY: number): Event {
  return new PointerEvent(type, { pointerId, clientX, clientY });
}

test('saves the section that the stage shows, in the requested size', async () => {
  const dialog = await crop({ aspect: 3, baseName: 'banner', outW: 900 });
  await dialog.press('Save');
  // The stage of 480 × 160 pixels shows the middle 3000 × 1000 pixels of the picture.
  expect(photo.cuts).toEqual([{ rect: { sx: 500, sy: 0, sw: 3000, sh: 1000 }, width: 900, height: 300 }]);
  const [file] = dialog.onSave.mock.calls[0] ?? [];
  expect([file?.name, file?.type]).toEqual(['banner.webp', 'image/webp']);
  expect(document.querySelector('dialog')).toBeNull();
  expect(dialog.onCancel).not.toHaveBeenCalled();
});

test('the picture always covers the stage, however it is moved and zoomed', async () => {
  // At the smallest scale, a square picture fills the square stage exactly. There is no room to
  // move it, so the key and the drag must both end at position 0.
  Object.assign(photo, { width: 100, height: 100 });
  const dialog = await crop();
  dialog.key('-');
  dialog.key('ArrowLeft');
  dialog.send(pointer('pointerdown', 1, 10, 10));
  dialog.send(pointer('pointermove', 1, 300, 300));
  dialog.send(pointer('pointerup', 1, 300, 300));
  await dialog.press('Save');
  expect(photo.cuts).toEqual([{ rect: { sx: 0, sy: 0, sw: 100, sh: 100 }, width: 512, height: 512 }]);
});

test('pinching zooms around the middle of two fingers, and one finger continues to drag', async () => {
  Object.assign(photo, { width: 320, height: 320, type: 'image/png' });
  const dialog = await crop();
  dialog.send(pointer('pointerdown', 1, 60, 160));
  dialog.send(pointer('pointerdown', 2, 100, 160));
  // The distance grows from 40 to 80 pixels around x = 100. Double size is a third of the way from
  // 1 to 4, hence the 33 percent.
  dialog.send(pointer('pointermove', 2, 140, 160));
  expect(dialog.zoom()).toBe('33');
  // The finger that stays down takes over the drag from x = 140, so its move to 120 shifts the
  // picture by -20.
  dialog.send(pointer('pointerup', 1, 60, 160));
  dialog.send(pointer('pointermove', 2, 120, 160));
  await dialog.press('Save');
  // Zoomed to double size around x = 100, then moved by 20 pixels.
  expect(photo.cuts[0]?.rect).toEqual({ sx: 60, sy: 80, sw: 160, sh: 160 });
  expect(dialog.onSave.mock.calls[0]?.[0].name).toBe('image.png');
});

test('shows an error for a file that is not a picture', async () => {
  const dialog = await crop({ file: new Blob(['%PDF'], { type: 'application/pdf' }) });
  expect(dialog.text()).toContain('That image could not be read. Choose a different file.');
  // Without an opened picture there is nothing to save, so no cut may be recorded.
  await dialog.press('Save');
  expect(photo.cuts).toEqual([]);
  await dialog.press('Cancel');
  expect(dialog.onCancel).toHaveBeenCalledOnce();
});

test('focuses the given element when it closes, and only Escape cancels it', async () => {
  const picker = document.body.appendChild(document.createElement('button'));
  const dialog = await crop({ returnFocus: () => picker });
  // Closing through the handle is the host's own decision and isn't reported as a cancellation.
  opened?.close();
  expect(document.activeElement).toBe(picker);
  expect(dialog.onCancel).not.toHaveBeenCalled();

  const second = await crop();
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  expect(second.onCancel).toHaveBeenCalledOnce();
  // The cropper removes only its own root, so the test has to remove the button.
  picker.remove();
});

test('does not open without a file', () => {
  expect(imageCropper.open(null)).toBeNull();
});

test('a press on the backdrop keeps it open, and Escape cancels it', async () => {
  const dialog = await crop({ title: 'Crop your logo' });
  const drawn = document.querySelector('dialog');
  expect(document.getElementById(drawn?.getAttribute('aria-labelledby') ?? '')?.textContent).toBe(
    'Crop your logo',
  );
  // Sent to the dialog element itself, as a press on its backdrop would be.
  drawn?.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
  await settle();
  expect(dialog.onCancel).not.toHaveBeenCalled();
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  await settle();
  expect(dialog.onCancel).toHaveBeenCalledOnce();
});
