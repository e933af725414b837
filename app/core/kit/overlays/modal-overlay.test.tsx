/*
 * Checks where the focus goes, which dialog gets the keys, and what closes it, for single and
 * stacked overlays. Dialogs open and close by redrawing, since an overlay is open for as long as
 * it is rendered. They are portalled into the body, so the helpers search the whole document
 * instead of the render host. The two mocks are shared by the tests and cleared before each one.
 */
import { act, type ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { pressKey } from '../../testing/controls';
import { render } from '../../testing/render';
import { ConfirmDialog } from './confirm-dialog';
import { ModalOverlay } from './modal-overlay';

/**
 * Some tests also pass this as `onConfirm`, so there "not called" means neither closed nor
 * confirmed.
 */
const onClose = vi.fn();
const onStep = vi.fn();

function Screen({ dialog }: { dialog?: ReactNode }) {
  return (
    <>
      <button type="button">Open</button>
      <p>The rest of the page</p>
      {dialog}
    </>
  );
}

/** Opens the dialog from a button. Returns a function that replaces the dialog with another one, or removes it. */
function open(dialog: ReactNode) {
  const { host, redraw } = render(<Screen />);
  // This must come before the dialog is drawn: the overlay notes the focused control during its
  // first render and later returns the focus to it.
  host.querySelector('button')?.focus();
  const show = (next?: ReactNode) => redraw(<Screen dialog={next} />);
  show(dialog);
  return show;
}

function element(selector: string): HTMLElement {
  const found = document.querySelector<HTMLElement>(selector);
  if (!found) throw new Error(`No element matches ${selector}`);
  return found;
}

/**
 * The label goes first, so the cross is reported as "Close" and not as "×".
 */
const focused = () =>
  document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.textContent;
/** Presses the mouse button. Returns whether the browser would move the focus. */
function pressMouse(selector: string): boolean {
  // Without `cancelable`, `preventDefault` would have no effect and the result would always be
  // true.
  const press = new MouseEvent('mousedown', { bubbles: true, cancelable: true });
  act(() => void element(selector).dispatchEvent(press));
  return !press.defaultPrevented;
}

beforeEach(() => void vi.clearAllMocks());

test("a dialog that opens while the user is typing isn't answered by their next key", () => {
  const { host, redraw } = render(<textarea />);
  host.querySelector('textarea')?.focus();
  redraw(
    <>
      <textarea />
      <ConfirmDialog title="Join?" confirmLabel="Join" onConfirm={onClose} onCancel={onClose} />
    </>,
  );
  // The dialog itself has the focus, not its cross: a space typed next would otherwise press that
  // button.
  expect(document.activeElement?.getAttribute('role')).toBe('dialog');
  pressKey('Tab');
  redraw(<textarea />);
  expect(document.activeElement?.localName).toBe('textarea');
});

test('the focus moves into the dialog, stays there, and returns when it closes', () => {
  const show = open(
    <ModalOverlay ariaLabel="Rules" onClose={onClose}>
      <input aria-label="Search" />
      <button type="button">Done</button>
      <button type="button" tabIndex={-1}>
        Where only the arrows lead
      </button>
    </ModalOverlay>,
  );
  // The cross comes before the children in the markup, so it is the first control.
  expect(focused()).toBe('Close');
  pressKey('Tab', { shiftKey: true });
  // Going back from the first control wraps to the last one that Tab can reach, which skips the
  // button with `tabIndex` -1.
  expect(focused()).toBe('Done');
  pressKey('Tab');
  expect(focused()).toBe('Close');
  // True means that the key is left to the browser: "Close" isn't the last control, so nothing has
  // to wrap.
  expect(pressKey('Tab')).toBe(true);

  // The dialog can hold the focus without being one of its own controls. Shift+Tab would then
  // leave it backwards, so it has to wrap as well.
  element('[role="dialog"]').focus();
  pressKey('Tab', { shiftKey: true });
  expect(focused()).toBe('Done');

  show();
  expect(focused()).toBe('Open');
});

test('the focus returns to the first opener, even if the dialogs between were removed', () => {
  const question = <ConfirmDialog title="Sure?" confirmLabel="Yes" onConfirm={onClose} onCancel={onClose} />;
  const card = (children: ReactNode) => (
    <ModalOverlay key="card" ariaLabel="Card" onClose={onClose}>
      {children}
    </ModalOverlay>
  );
  const show = open(card(null));
  // The question opens while the card's cross has the focus, so its opener disappears together
  // with the card.
  show(card(question));
  show();
  expect(focused()).toBe('Open');

  show(card(null));
  // Here the question replaces the card in one redraw. Its opener is the cross of the removed
  // card, so closing it must lead on to the opener of that card.
  show(question);
  expect(focused()).toBe('Close');
  show();
  expect(focused()).toBe('Open');
});

test('arrow keys step through the items, except in a text field', () => {
  open(
    <ModalOverlay ariaLabel="Card" position={{ index: 0, count: 1 }} onStep={onStep} onClose={onClose}>
      <input aria-label="Note" />
    </ModalOverlay>,
  );
  // With a count of 1 there are no stepper buttons, but the arrow keys still call `onStep`; the
  // caller decides what happens at the ends.
  expect(document.body.textContent).not.toContain('Next');
  pressKey('ArrowRight');
  element('input').focus();
  // In the input the arrow moves the text cursor, so the press isn't prevented and the single call
  // below comes from the first arrow.
  expect(pressKey('ArrowRight')).toBe(true);
  expect(onStep.mock.calls).toEqual([[1]]);
});

test('only a mouse press that starts on the backdrop closes the dialog', () => {
  open(
    <ModalOverlay ariaLabel="Card" onClose={onClose}>
      Text
    </ModalOverlay>,
  );
  expect(pressMouse('[role="dialog"]')).toBe(true);
  expect(onClose).not.toHaveBeenCalled();
  expect(pressMouse('.qlmr-overlay')).toBe(false);
  act(() => element('.qlmr-overlay__close').click());
  // One call is from the backdrop and one from the cross. The empty lists show that no event is
  // passed on to the caller.
  expect(onClose.mock.calls).toEqual([[], []]);
});

test('only the topmost dialog reacts to keys', () => {
  const onCancel = vi.fn();
  const card = (confirmation?: ReactNode) => (
    <ModalOverlay ariaLabel="Card" onStep={onStep} onClose={onClose}>
      Text{confirmation}
    </ModalOverlay>
  );
  const { redraw } = render(card());
  redraw(card(<ConfirmDialog title="Sure?" confirmLabel="Yes" onConfirm={onClose} onCancel={onCancel} />));
  // With the focus on the body, the keys belong to no dialog, so only the stacking order can
  // decide which one reacts.
  act(() => (document.activeElement as HTMLElement).blur());
  pressKey('Tab');
  expect(document.activeElement?.closest('[aria-label="Sure?"]')).not.toBeNull();
  // The question has no `onStep` but the card below has one, which must not be called in its
  // place.
  pressKey('ArrowRight');
  pressKey('Escape');
  expect(onCancel).toHaveBeenCalledOnce();
  expect(onStep).not.toHaveBeenCalled();
  expect(onClose).not.toHaveBeenCalled();
});

test('a dialog that is rendered together with the one around it lies above it', () => {
  const onCancel = vi.fn();
  const show = open(
    <ModalOverlay ariaLabel="Card" onClose={onClose}>
      <ConfirmDialog title="Sure?" confirmLabel="Yes" onConfirm={onClose} onCancel={onCancel} />
    </ModalOverlay>,
  );
  // Document order is stacking order here. The inner overlay waits until the outer one is in the
  // page, so its portal is appended after it.
  const dialogs = [...document.querySelectorAll('[role="dialog"]')];
  expect(dialogs.map((dialog) => dialog.getAttribute('aria-label'))).toEqual(['Card', 'Sure?']);
  expect(dialogs[1]?.contains(document.activeElement)).toBe(true);
  pressKey('Escape');
  expect(onCancel).toHaveBeenCalledOnce();
  expect(onClose).not.toHaveBeenCalled();
  show();
  expect(focused()).toBe('Open');
});

test('screen readers read what a confirmation is about', () => {
  open(
    <ConfirmDialog
      title="Leave?"
      message="You forfeit."
      confirmLabel="Leave"
      onConfirm={onClose}
      onCancel={onClose}
    />,
  );
  // Follows the reference as a screen reader would, because the id is generated.
  const id = element('[role="dialog"]').getAttribute('aria-describedby') ?? '';
  expect(document.getElementById(id)?.textContent).toBe('You forfeit.');
});

test("a busy confirmation dialog can't be closed", () => {
  open(<ConfirmDialog title="Leave?" confirmLabel="Leave" busy onConfirm={onClose} onCancel={onClose} />);
  pressKey('Escape');
  pressMouse('.qlmr-overlay');
  act(() => element('.qlmr-overlay__close').click());
  expect(onClose).not.toHaveBeenCalled();
  // These are "Cancel" and "Leave". The cross has another class and stays enabled, but its click
  // is ignored while busy.
  expect(document.querySelectorAll('.qlmr-btn:disabled')).toHaveLength(2);
});
