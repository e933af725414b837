/*
 * Tests loading components on demand, with promises that each test settles by hand through
 * `awaitedPart`. This lets a test look at the page while a part is pending, after it has failed
 * and after it has arrived. Parts stay in the module's `PARTS` map from one test to the next, so a
 * test that left a load pending would block the later `loadPartsAhead`.
 */
import { act, type ReactNode, Suspense, startTransition, useState } from 'react';
import { expect, test, vi } from 'vitest';
import { press } from '../testing/controls';
import { render } from '../testing/render';
import { inPart, loadPartsAhead, pageInPart } from './in-part';

/**
 * `vi.mock` is moved above the imports, so a plain constant wouldn't be initialized yet when its
 * factory runs.
 */
const reportCrash = vi.hoisted(() => vi.fn());
vi.mock('../crashes/crash-reports', () => ({ reportCrash }));

const Dice = ({ sides }: { sides: number }) => <p>A die with {sides} sides</p>;

/** A part whose loading succeeds or fails when the test calls `arrive` or `fail`. */
function awaitedPart() {
  // Holds one entry per call of `load`, so its length is the number of attempts.
  const loads: { arrive(part: { Dice: typeof Dice }): void; fail(error: Error): void }[] = [];
  return {
    load: () =>
      new Promise<{ Dice: typeof Dice }>((arrive, fail) => {
        loads.push({ arrive, fail });
      }),
    arrive: () => act(async () => loads.at(-1)?.arrive({ Dice })),
    fail: () => act(async () => loads.at(-1)?.fail(new Error('No such file'))),
    // Wait for this before settling a load that starts later: without an entry, `arrive` and
    // `fail` silently do nothing.
    asked: (times: number) => vi.waitFor(() => expect(loads).toHaveLength(times)),
  };
}

/** Renders a component that suspends. React only continues in the next task, so the callback of `act` is async. */
async function renderParts(content: ReactNode) {
  const { host, redraw } = render(null);
  const redrawParts = (next: ReactNode) => act(async () => redraw(next));
  await redrawParts(content);
  return { host, redraw: redrawParts };
}

/**
 * Switches pages in a transition. With a plain state update, React would replace the button with
 * the fallback while `next` suspends.
 */
function Pages({ next }: { next: ReactNode }) {
  const [isNext, setNext] = useState(false);
  if (isNext) return next;
  return (
    <button type="button" onClick={() => startTransition(() => setNext(true))}>
      Go
    </button>
  );
}

test('the old page stays visible until the next one is loaded', async () => {
  const part = awaitedPart();
  const Next = pageInPart(part.load, 'Dice');
  const { host } = render(
    <Suspense fallback="Loading...">
      <Pages next={<Next sides={6} />} />
    </Suspense>,
  );
  await press('Go');
  expect(host.textContent).toBe('Go');
  await part.arrive();
  expect(host.textContent).toBe('A die with 6 sides');
});

test('a failed part is reported, and loaded again on request or when it is rendered next time', async () => {
  const part = awaitedPart();
  const Part = inPart(part.load, 'Dice');
  const { host, redraw } = await renderParts(<Part sides={6} />);
  await part.fail();
  expect(host.textContent).toContain("couldn't be loaded");
  expect(reportCrash).toHaveBeenCalledWith(new Error('No such file'));

  await press('Try again');
  await part.asked(2);
  await part.fail();
  expect(host.textContent).toContain("couldn't be loaded");

  // Removing the failure notice runs its effect cleanup, which calls `forgetFailure`. Otherwise
  // the next render would get the stored null and no third load would begin.
  await redraw(null);
  await redraw(<Part sides={8} />);
  await part.asked(3);
  await part.arrive();
  expect(host.textContent).toBe('A die with 8 sides');
});

test('a preloaded part is rendered immediately, and one that failed to preload is loaded again', async () => {
  const [good, missing] = [awaitedPart(), awaitedPart()];
  const Good = inPart(good.load, 'Dice');
  const Missing = inPart(missing.load, 'Dice');
  // No part is registered under null, so none goes first. The callback replaces the wait for an
  // idle browser.
  const allAsked = loadPartsAhead(null, async () => {});
  await good.asked(1);
  await good.arrive();
  // Parts are loaded one after the other, so `missing` is only requested once `good` has arrived.
  await missing.asked(1);
  await missing.fail();
  await allAsked;

  const { host } = await renderParts([<Good key="good" sides={4} />, <Missing key="missing" sides={20} />]);
  // The missing part is being loaded a second time, and its own `Suspense` shows nothing
  // meanwhile.
  expect(host.textContent).toBe('A die with 4 sides');
  await missing.arrive();
  expect(host.textContent).toBe('A die with 4 sidesA die with 20 sides');
});
