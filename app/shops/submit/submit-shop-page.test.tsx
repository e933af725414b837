/*
 * Walks through submitting a shop in one go: an incomplete form, a refusal by the service, a
 * successful retry and the way to the store hub. The steps build on each other, because the same
 * rendered form keeps its input throughout.
 */
import { MemoryRouter, Route, Routes } from 'react-router';
import { expect, test, vi } from 'vitest';
import { fill, press, submitForm } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { eventually, render } from '../../core/testing/render';
import { SubmitShopPage } from './submit-shop-page';

// Vitest hoists this call above the imports, so the factory imports the fake itself.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

test('a prefilled form is sent once it is complete, can be retried after a refusal, and leads to the store hub', async () => {
  // Read at each request, so changing it later lets the retry succeed.
  let isRefused = true;
  const requests = fakeService({
    'POST /api/shops': () => (isRefused ? refusal(400, { error: 'We know this shop.' }) : { id: 's9' }),
  });
  const known = {
    name: 'The Ninth Pip',
    address: '9 Pip St',
    city: 'Chicago',
    state: 'IL',
    zipCode: '60614',
  };
  const { host, shows } = render(
    <MemoryRouter
      initialEntries={[{ pathname: '/', state: { prefill: { ...known, placeId: 'p7', email: 5 } } }]}
    >
      <Routes>
        <Route path="/" element={<SubmitShopPage />} />
        <Route path="/store/s9" element="The hub of s9" />
      </Routes>
    </MemoryRouter>,
  );
  // The prefilled email is the number 5, which isn't text, so the field counts as empty.
  await submitForm();
  await shows('Contact email is required');
  await shows('Pick at least one game');
  // An invalid form must not reach the service.
  expect(requests).toEqual([]);

  await fill('email', 'pip@shop.example');
  await fill('country', 'us');
  await press('Dice Throne');
  // Presses the first store type, whatever its label is.
  await press(host.querySelector('[aria-label="Store type"] button')?.textContent ?? '');
  // Unticks Closed, which gives Monday the usual hours expected below.
  host.querySelector<HTMLElement>('[aria-label="Monday closed"]')?.click();
  await eventually(() => expect(host.querySelector('[aria-label="Monday opens"]')).not.toBeNull());
  await submitForm();
  await shows('We know this shop.');
  // The country was typed as "us" and must arrive in capitals.
  expect(requests[0]?.body).toMatchObject({
    ...known,
    placeId: 'p7',
    country: 'US',
    games: ['Dice Throne'],
    hours: { mon: [{ open: '09:00', close: '17:00' }] },
  });
  isRefused = false;
  await submitForm();
  await shows('Your shop is pending');
  await press('Open your Store Hub');
  await shows('The hub of s9');
});
