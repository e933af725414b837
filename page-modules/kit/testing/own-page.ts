import { vi } from 'vitest';
import { builtinEnvironments } from 'vitest/runtime';

/**
 * Test files of pages share one process, so that React and other packages are loaded only once. Each file gets a fresh
 * happy-dom window and fresh modules of ours. The old window is closed when the next file starts, not earlier: React
 * may still be finishing work that no test has awaited.
 */
const world = globalThis as { endPage?: () => Promise<void> };
await world.endPage?.();
vi.resetModules();

const { setTimeout, setInterval, BroadcastChannel } = globalThis;
const namesOfProcess = new Set(Object.getOwnPropertyNames(globalThis));
const endings: (() => void)[] = [];

const followed =
  (start: typeof setTimeout): typeof setTimeout =>
  (...given) => {
    const timer = start(...given);
    // Keep the number, because the timer object would hold the callback in memory after it has run.
    const id = Number(timer);
    endings.push(() => clearTimeout(id));
    return timer;
  };

Object.assign(globalThis, {
  setTimeout: followed(setTimeout),
  setInterval: followed(setInterval),
  BroadcastChannel: class extends BroadcastChannel {
    constructor(name: string) {
      super(name);
      endings.push(() => this.close());
    }
  },
});
const page = await builtinEnvironments['happy-dom'].setup(globalThis, {});

// All happy-dom windows share these prototypes, so changes by one file would affect the next.
const prototypes = [Element.prototype, HTMLElement.prototype].map((prototype) => ({
  prototype,
  members: Object.getOwnPropertyDescriptors(prototype),
}));

world.endPage = async () => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  for (const end of endings) end();
  for (const { prototype, members } of prototypes) {
    const added = Object.getOwnPropertyNames(prototype).filter((name) => !(name in members));
    for (const name of added) Reflect.deleteProperty(prototype, name);
    Object.defineProperties(prototype, members);
  }
  await page.teardown(globalThis);
  Object.assign(globalThis, { setTimeout, setInterval, BroadcastChannel });
  const added = Object.getOwnPropertyNames(globalThis).filter((name) => !namesOfProcess.has(name));
  for (const name of added) Reflect.deleteProperty(globalThis, name);
};
