import { act, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { expect, onTestFinished, vi } from 'vitest';

const setActing = (isActing: boolean) => Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: isActing });
setActing(true);

/** Waits until the check passes. Meanwhile React renders asynchronously, as in the real client. */
export async function eventually(check: () => void): Promise<void> {
  setActing(false);
  await vi.waitFor(check).finally(() => setActing(true));
}

/** Renders into the page until the test has finished. `redraw` renders new content in the same place. */
export function render(content: ReactNode) {
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host);
  const redraw = (next: ReactNode) => act(() => root.render(next));
  redraw(content);
  onTestFinished(() => {
    act(() => root.unmount());
    host.remove();
  });
  return {
    host,
    redraw,
    /** Waits until the page contains the text. */
    shows: (text: string) => eventually(() => expect(host.textContent).toContain(text)),
  };
}
