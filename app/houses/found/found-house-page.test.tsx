/*
 * Tests founding a House, from filling in the form to the page it opens. Each test mounts the page
 * in a memory router with its own canned answers, works the form as a player would, and then
 * checks the requests sent, the text on screen or the address.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeEach, expect, test } from 'vitest';
import { beginSession } from '../../core/session/session';
import { Address, address } from '../../core/testing/address';
import { fill, press, submitForm } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useToastStore } from '../../core/toasts/toast-store';
import { FoundHousePage } from './found-house-page';

/**
 * The page is mounted at "/", where a memory router starts. The catch-all route shows Address
 * instead, so a test can tell where the form has navigated.
 */
function open(answers: Parameters<typeof fakeService>[0]) {
  const requests = fakeService(answers);
  const { host } = render(
    <MemoryRouter>
      <Routes>
        <Route path="/" element={<FoundHousePage />} />
        <Route path="*" element={<Address />} />
      </Routes>
    </MemoryRouter>,
  );
  return { host, requests };
}

const choose = async (label: string, name: string) => {
  const field = document.querySelector<HTMLInputElement>(`input[aria-label="${label} picture"]`);
  const files = [new File(['…'], name, { type: 'image/png' })];
  await act(async () => {
    // A file input takes only a FileList, so a plain array is defined over the property. It is
    // configurable so that the same input can be given files again.
    Object.defineProperty(field, 'files', { value: files, configurable: true });
    field?.dispatchEvent(new Event('change', { bubbles: true }));
  });
};

beforeEach(() => beginSession({ token: 't1', playerId: 'p1', remember: false }));

test('all missing fields are reported at once, and no request is sent', async () => {
  const { host, requests } = open({});
  // Three spaces must count as no name, and one letter is below the minimum of two for a tag.
  await fill('name', '   ');
  await fill('tag', 'i');
  await submitForm();
  for (const text of ['Name is required', 'Tag must be 2–6 characters', 'Pick at least one game']) {
    expect(host.textContent).toContain(text);
  }
  expect(requests).toEqual([]);
});

test('the House is created only once while its pictures are being uploaded, and even if they are refused', async () => {
  // Keeps the resolver of the upload's answer, so that the test can look at the page while the
  // upload is still waiting.
  let refuse = (_: object) => {};
  const waiting = new Promise<object>((resolve) => {
    refuse = resolve;
  });
  const { host, requests } = open({
    'POST /api/groups': { id: 'h1' },
    'POST /api/groups/h1/upload?kind=image': () => waiting,
  });
  await fill('name', ' Iron Vanguard ');
  await fill('tag', 'vanguar');
  expect(host.querySelector<HTMLInputElement>('[name="tag"]')?.value).toBe('VANGUA');
  await press('Magic');
  expect(host.textContent).toContain('Anyone can join instantly.');
  await press('INVITE');
  await choose('Profile', 'crest.png');
  await submitForm();
  // Sent again while the upload waits. A second founding would add another POST to /api/groups to
  // the list below.
  await submitForm();
  expect(host.querySelector<HTMLButtonElement>('[type="submit"]')?.disabled).toBe(true);
  await act(async () => refuse(refusal(413)));

  expect(address()).toBe('/social/houses/h1');
  expect(useToastStore.getState().toasts).toMatchObject([{ title: 'Your House has no profile image yet' }]);
  expect(requests.map(({ call }) => call)).toEqual([
    'POST /api/groups',
    'POST /api/groups/h1/upload?kind=image',
  ]);
  // The name arrives without its outer spaces, and Magic as MTG. Colour, type, visibility,
  // recruiting and playstyle were never touched, so they show what a new form starts with.
  expect(requests[0]?.body).toEqual({
    name: 'Iron Vanguard',
    tag: 'VANGUA',
    emblemColor: '#1FEAFF',
    type: 'ONLINE',
    visibility: 'PUBLIC',
    joinPolicy: 'INVITE',
    games: ['MTG'],
    recruiting: true,
    playstyle: 'BOTH',
  });
});

test('after a refusal the form keeps its values and can be sent again', async () => {
  const { host } = open({ 'POST /api/groups': refusal(409, { error: 'There is one already' }) });
  await fill('name', 'Iron Vanguard');
  await fill('tag', 'IVG');
  await press('Magic');
  await submitForm();
  expect(host.querySelector('[role="alert"]')?.textContent).toBe('There is one already');
  // The founding failed before the page marked the House as founded, so the button works again.
  expect(host.querySelector<HTMLButtonElement>('[type="submit"]')?.disabled).toBe(false);
  expect(host.querySelector<HTMLInputElement>('[name="name"]')?.value).toBe('Iron Vanguard');
});
