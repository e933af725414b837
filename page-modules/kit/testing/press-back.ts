import { vi } from 'vitest';

/** Simulates the Navigation API, which happy-dom lacks. Call it before anything registers with `onBack`. */
export function stubNavigation(): void {
  vi.stubGlobal('navigation', Object.assign(new EventTarget(), { currentEntry: { index: 1 } }));
}

/** Presses Back. Returns whether the screen would be left. */
export function pressBack(): boolean {
  const step = Object.assign(new Event('navigate', { cancelable: true }), {
    navigationType: 'traverse',
    destination: { index: 0 },
  });
  navigation.dispatchEvent(step);
  return !step.defaultPrevented;
}
