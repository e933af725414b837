import { vi } from 'vitest';

/** Lets a page know of steps back, which happy-dom has none of. To be called before anything is open that answers them. */
export function stubNavigation(): void {
  vi.stubGlobal('navigation', Object.assign(new EventTarget(), { currentEntry: { index: 1 } }));
}

/** Answers whether the window leaves its screen. */
export function pressBack(): boolean {
  const step = Object.assign(new Event('navigate', { cancelable: true }), {
    navigationType: 'traverse',
    destination: { index: 0 },
  });
  navigation.dispatchEvent(step);
  return !step.defaultPrevented;
}
