/*
 * Renders components that throw inside the two kinds of boundary and checks what is left on the
 * page. `RouteErrorBoundary` replaces the screen with an alert until the path changes, while
 * `Apart` drops just the child that failed.
 */
import { Link, MemoryRouter, Route, Routes } from 'react-router';
import { expect, test, vi } from 'vitest';
import { ModalOverlay } from '../kit/overlays/modal-overlay';
import { press } from '../testing/controls';
import { render } from '../testing/render';
import { Apart } from './apart';
import { RouteErrorBoundary } from './route-error-boundary';

function Broken(): never {
  throw new Error('broken');
}

test('a screen that throws shows an error, and another path shows its own screen again', async () => {
  // React logs caught errors here too, so the calls are filtered by tag further down.
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const { host } = render(
    <MemoryRouter initialEntries={['/broken']}>
      <Link to="/broken/too">Elsewhere</Link>
      <RouteErrorBoundary>
        <Routes>
          <Route path="/" element={<p>Home</p>} />
          <Route path="*" element={<Broken />} />
        </Routes>
      </RouteErrorBoundary>
    </MemoryRouter>,
  );
  const alert = () => host.querySelector('[role="alert"] h2')?.textContent;
  expect(alert()).toBe('Something went wrong on this page');
  await press('Elsewhere');
  expect(alert()).toBe('Something went wrong on this page');
  // One for each path: the new path cleared the error, and `Broken` threw again.
  expect(log.mock.calls.filter(([tag]) => tag === '[ErrorBoundary]')).toHaveLength(2);

  await press('Back to Home');
  expect(host.querySelector('p')?.textContent).toBe('Home');
});

test('an error beside the screen leaves the rest as it was, and a dialog can still be closed', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { host } = render(
    <MemoryRouter>
      <Apart>
        <p>Rail</p>
        <Broken />
        <p>Banner</p>
        <ModalOverlay ariaLabel="Card" onClose={() => {}}>
          <Broken />
        </ModalOverlay>
      </Apart>
      <p>Screen</p>
    </MemoryRouter>,
  );
  // `Broken` leaves no text, since the fallback in `Apart` is null. The dialog is drawn outside
  // `host`, so it is looked up in the document.
  expect(host.textContent).toBe('RailBannerScreen');
  // The error has to be caught within the dialog. If it reached `Apart`, the dialog would vanish
  // together with its Close button.
  expect(document.querySelector('[aria-label="Card"] [role="alert"]')).not.toBeNull();
  expect(document.querySelector('[aria-label="Close"]')).not.toBeNull();
});
