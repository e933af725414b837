import { act, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { onTestFinished } from 'vitest';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

/** Draws into the page until the test is over. `redraw` updates what is there. */
export function render(content: ReactNode) {
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host);
  const redraw = (next: ReactNode) => act(() => root.render(next));
  redraw(content);
  onTestFinished(() => {
    act(() => root.unmount());
    host.remove();
  });
  return { host, redraw };
}
