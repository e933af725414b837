/*
 * Mounts the whole console on a fake host for tests and returns helpers that read and click within
 * its element, along with the recorded requests and bodies.
 */
import { onTestFinished } from 'vitest';
import { type Answer, fakeHost, settled } from '#modules/kit/frame/testing/fake-host';
import { unsavedIn } from '#modules/kit/frame/unsaved';
import { findIn } from '#modules/kit/testing/controls';
import type { ConsoleMountOptions } from '#modules/tournament-console/console-host';
import { tournamentConsole } from '#modules/tournament-console/mount-console';

/** Mounts the tournament console in the page. It is unmounted after the test. */
export async function mountedConsole(
  answers: Readonly<Record<string, Answer>>,
  options: ConsoleMountOptions = {},
) {
  const root = document.body.appendChild(document.createElement('div'));
  const { api, requests, bodies } = fakeHost(answers);
  // `options` is spread last, so an `api` given there would replace the fake one.
  const { unmount } = tournamentConsole.mount(root, { api, ...options });
  onTestFinished(() => {
    unmount();
    root.remove();
  });

  const find = (selector: string) => findIn(root, selector);
  // Lets the work started by mounting finish, so that a test doesn't begin with a half-loaded
  // console. `press` waits for the same reason.
  await settled();
  return {
    root,
    requests,
    bodies,
    unmount,
    unsaved: () => unsavedIn(root),
    find,
    text: () => root.textContent?.replace(/\s+/g, ' ').trim() ?? '',
    /** Clicks the first button with this action. */
    async press(action: string) {
      find(`[data-action="${action}"]`).click();
      await settled();
    },
  };
}
