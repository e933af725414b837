/*
 * Runs the hook in a small client with its navigation outside `main` and its screens inside. The
 * `/shops` route renders plain text, so a heading exists there only once a test adds one with
 * `name`. Tests therefore navigate first and name the screen afterwards, which exercises the
 * hook's observer and not just its first look.
 */
import { act, type ReactNode } from 'react';
import { MemoryRouter, Route, Routes, useNavigate } from 'react-router';
import { expect, test } from 'vitest';
import { press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { useAnnouncedScreen } from './use-announced-screen';

/**
 * Stays mounted across navigation, because the hook compares the new path with the one it saw
 * before.
 */
function Frame({ children }: { children: ReactNode }) {
  useAnnouncedScreen();
  const navigate = useNavigate();
  return (
    <>
      <nav>
        <button type="button" onClick={() => void navigate('/shops')}>
          Go to shops
        </button>
        <input aria-label="Search" />
      </nav>
      <main>{children}</main>
    </>
  );
}

function open() {
  const { host } = render(
    <MemoryRouter>
      <Frame>
        <Routes>
          <Route path="/" element={<h1>Home</h1>} />
          <Route path="/shops" element={'Loading…'} />
        </Routes>
      </Frame>
    </MemoryRouter>,
  );
  /** Adds the heading, as screens do after loading its text. */
  const name = async (textContent: string) => {
    const heading = Object.assign(document.createElement('h1'), { textContent });
    // The observer's callback runs as a microtask, so awaiting `act` lets it move the focus before
    // the test goes on.
    await act(async () => void host.querySelector('main')?.append(heading));
  };
  return { host, name };
}

test('after navigation the heading of the new screen gets the focus as soon as it exists', async () => {
  const { host, name } = open();
  // The first screen has a heading, but no navigation led to it, so the focus stays where it was.
  expect(document.activeElement).toBe(document.body);
  host.querySelector('button')?.focus();
  await press('Go to shops');
  await name('LOCAL SHOPS');
  expect(document.activeElement?.textContent).toBe('LOCAL SHOPS');

  // The path doesn't change here: the next heading gets the focus only because the focused one was
  // removed.
  host.querySelector('h1')?.remove();
  await name('The Crooked Lantern');
  expect(document.activeElement?.textContent).toBe('The Crooked Lantern');
});

test('a heading in an inert element is ignored', async () => {
  const { host, name } = open();
  await press('Go to shops');
  // Placed first in `main`, so that simply taking the first `h1` would find the wrong heading.
  host.querySelector('main')?.insertAdjacentHTML('afterbegin', '<div inert><h1>Table</h1></div>');
  await name('Match Starting');
  expect(document.activeElement?.textContent).toBe('Match Starting');
});

test.each(['before', 'after'])('a text field focused %s the navigation keeps the focus', async (moment) => {
  const { host, name } = open();
  const field = host.querySelector('input');
  if (moment === 'before') field?.focus();
  await press('Go to shops');
  field?.focus();
  await name('Shops');
  expect(document.activeElement).toBe(field);
});
