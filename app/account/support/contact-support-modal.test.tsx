/*
 * Follows one guest through the whole dialog: a missing address, a refusal by the server, then
 * success. The steps build on each other, since the form has to keep its fields after each
 * failure.
 */
import { expect, test, vi } from 'vitest';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { ContactSupportModal } from './contact-support-modal';

/**
 * A function, because the text has to be read anew after each step.
 */
const text = () => document.querySelector('[role="dialog"]')?.textContent;
const focused = () => document.activeElement?.getAttribute('name');

test('a guest can correct an invalid request, send it and see the confirmation', async () => {
  const onClose = vi.fn();
  // The refusal is in place from the start, but the first attempt must not get that far: the empty
  // list of requests below proves it.
  const requests = fakeService({ 'POST /api/support/tickets': refusal(500) });
  render(<ContactSupportModal onClose={onClose} />);
  await fill('category', 'other');
  await fill('subject', 'Locked out');
  await fill('body', 'My password is on the moor.');
  await press('Send request');
  expect(text()).toContain('Add a contact email so we can reply.');
  expect(focused()).toBe('email');
  expect(requests).toEqual([]);

  await fill('email', 'ada@example.com');
  await press('Send request');
  expect(text()).toContain('Could not send your request.');

  // From here on the service accepts the same request.
  fakeService({ 'POST /api/support/tickets': {} });
  await press('Send request');
  expect(text()).toContain('Check your email');
  // The first button with this name closes the dialog itself, so use the one in the confirmation.
  document.querySelector<HTMLElement>('[role="status"] button')?.click();
  expect(onClose).toHaveBeenCalledOnce();
});
