/*
 * Checks when `Form` lets the user leave, both inside a `FormDialog` and directly on a screen.
 * Leaving is tried by key, Back, mouse, button and link, before and after input and while the form
 * is being sent. Further tests follow the focus and the announcement after a form is sent. The
 * request itself is simulated by drawing the form again with another `isBusy`.
 */
import { act, useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { pressBack, stubNavigation } from '#modules/kit/testing/press-back';
import { fill, press, pressKey, submitForm } from '../../testing/controls';
import { eventually, render } from '../../testing/render';
import { FormDialog } from '../overlays/form-dialog';
import { Form } from './form';
import { TextField } from './text-field';

/**
 * Shared by all tests and cleared before each, so that the call counts start at 0. As `onClose` is
 * a mock, the dialog stays on the page after it was called, and a test can go on with it.
 */
const onClose = vi.fn();
const onSubmit = vi.fn();
const question = () => document.querySelector('[aria-label="Discard what you entered?"]');

/** Presses Back. Returns whether the user left the screen. */
function goBack(): boolean {
  // `act` doesn't pass on the result of its callback, hence the variable.
  let leaves = false;
  act(() => {
    leaves = pressBack();
  });
  return leaves;
}

function Name() {
  const [name, setName] = useState('');
  return <TextField label="Name" name="name" value={name} onChange={setName} />;
}

/**
 * Contains both kinds of input that `Form` notices: a field, which fires change events, and a
 * toggle button, which is recognised by its `aria-pressed`.
 */
const dialog = (isBusy = false) => (
  <FormDialog title="Rename" submitLabel="Save" error={null} {...{ isBusy, onSubmit, onClose }}>
    <Name />
    <button type="button" aria-pressed="false">
      Public
    </button>
  </FormDialog>
);

beforeEach(() => {
  vi.clearAllMocks();
  stubNavigation();
  return () => vi.unstubAllGlobals();
});

/**
 * The ways to leave that ask about unsaved input. Back includes a check of its own: the dialog
 * must use it up, so the user stays on the screen.
 */
const WAYS_OUT: Readonly<Record<string, () => unknown>> = {
  Escape: () => pressKey('Escape'),
  Back: () => expect(goBack()).toBe(false),
  'a click beside it': () =>
    act(() => {
      // A press of the mouse button on the overlay is enough; no full click is sent.
      const press = new MouseEvent('mousedown', { bubbles: true, cancelable: true });
      document.querySelector('.qlmr-overlay')?.dispatchEvent(press);
    }),
};
/**
 * These two close the form on purpose and therefore never ask.
 */
const BUTTONS = ['Close', 'Cancel'];

test.each(Object.entries(WAYS_OUT))(
  '%s closes a form, and asks first if there is unsaved input',
  async (_, leave) => {
    // An untouched form closes at once, which makes one call. After input the count stays at 1
    // while the question is open, and also after "Keep editing"; "Discard" makes it 2.
    render(dialog());
    await leave();
    expect(onClose).toHaveBeenCalledOnce();

    await fill('name', 'Rolf');
    await leave();
    expect(onClose).toHaveBeenCalledOnce();
    await press('Keep editing');
    expect(question()).toBeNull();
    await leave();
    await press('Discard');
    expect(onClose).toHaveBeenCalledTimes(2);
  },
);

test.each(BUTTONS)('"%s" closes a form without asking, whatever was typed', async (name) => {
  render(dialog());
  await fill('name', 'Rolf');
  await press(name);
  expect(onClose).toHaveBeenCalledOnce();
});

test('a choice by button counts as unsaved input, and Back closes the question', async () => {
  render(dialog());
  // A button fires no change event, so this relies on the click handler of the form.
  await press('Public');
  goBack();
  expect(question()).not.toBeNull();
  goBack();
  expect(question()).toBeNull();
  expect(onClose).not.toHaveBeenCalled();
});

test('a form that is being sent can neither be changed nor closed, and then has its focus back', async () => {
  const { redraw } = render(dialog());
  const field = document.querySelector('input');
  field?.focus();
  // The focus is remembered at this moment, so the field must have it before the form is submitted
  // and before it becomes busy.
  await submitForm();
  expect(onSubmit).toHaveBeenCalledOnce();
  redraw(dialog(true));
  expect(document.querySelector('form')?.inert).toBe(true);
  // Browsers do this when an element becomes inert.
  field?.blur();
  // Everything is tried while the form is busy, and none of it may call `onClose`.
  for (const leave of Object.values(WAYS_OUT)) await leave();
  for (const name of BUTTONS) await press(name);
  expect(onClose).not.toHaveBeenCalled();
  redraw(dialog());
  expect(document.activeElement).toBe(field);
});

test('"Done." is announced when a form closes after it was sent, but not when it is cancelled', async () => {
  const said = () => document.querySelector('[data-announcer]')?.textContent ?? '';
  const { redraw } = render(dialog());
  // Removes the dialog while it isn't busy, which counts as cancelled.
  redraw(<p />);
  await eventually(() => expect(document.querySelector('form')).toBeNull());
  expect(said()).toBe('');
  // This is a new dialog, which is busy when it is removed; that counts as sent.
  redraw(dialog(true));
  redraw(<p />);
  await eventually(() => expect(said()).toBe('Done.'));
});

test('when an inline form closes after it was sent, the focus moves to the element around it', async () => {
  const draw = (isOpen: boolean) => (
    <section id="sign-up">
      {isOpen && (
        <Form isBusy={false} onSubmit={onSubmit}>
          <button type="submit">Send</button>
        </Form>
      )}
    </section>
  );
  const { redraw } = render(draw(true));
  document.querySelector('button')?.focus();
  await submitForm();
  // The form is gone together with the focused button. The place to focus was prepared when the
  // form was submitted, so it works although `isBusy` was never true.
  redraw(draw(false));
  await eventually(() => expect(document.activeElement?.id).toBe('sign-up'));
});

test('Back leaves a screen with a form, and asks first if there is unsaved input', async () => {
  // Replaced so that "Discard" doesn't really navigate; the call with -1 shows that the
  // interrupted Back is continued.
  const go = vi.spyOn(history, 'go').mockReturnValue();
  render(
    <Form isBusy={false} onSubmit={onSubmit}>
      <Name />
    </Form>,
  );
  expect(goBack()).toBe(true);
  await fill('name', 'Rolf');
  expect(goBack()).toBe(false);
  await press('Discard');
  expect(go).toHaveBeenCalledWith(-1);
  // After "Discard" the next Back is let through, although the input is still in the form.
  expect(goBack()).toBe(true);
});

test('a link leaves a screen with a form, and asks first if there is unsaved input', async () => {
  // Counts the clicks that reach the link and keeps the page from following it.
  const follow = vi.fn((event: Event) => event.preventDefault());
  render(
    <>
      <Form isBusy={false} onSubmit={onSubmit}>
        <Name />
      </Form>
      <a href="#/shops">Shops</a>
    </>,
  );
  const link = document.querySelector('a');
  link?.addEventListener('click', follow);
  const clickLink = () => act(() => link?.click());
  clickLink();
  expect(follow).toHaveBeenCalledOnce();
  await fill('name', 'Rolf');
  // The count stays at 1, because the form stops this click before it reaches the link. "Discard"
  // then lets the link be followed, which makes 2.
  clickLink();
  expect(follow).toHaveBeenCalledOnce();
  await press('Discard');
  expect(follow).toHaveBeenCalledTimes(2);
});
