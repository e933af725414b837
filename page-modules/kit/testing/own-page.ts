import { vi } from 'vitest';
import { builtinEnvironments } from 'vitest/runtime';

/**
 * The files of page tests come after one another in one process, which has loaded React and the like already. Each
 * gets a page and modules of its own. What it leaves behind ends when the next one begins: until then React may finish
 * what no test has waited for.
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
    // A number holds nothing of what has been done already.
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

// All pages have these in common.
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
