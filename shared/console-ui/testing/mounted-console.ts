/*
 * Mounts the whole console in the page of a test, over a fake host with the given answers, and
 * returns helpers to read and press it. It waits for the page to settle before returning, and
 * unmounts by itself after the test.
 */
import { onTestFinished } from 'vitest';
import type { ConsoleMountOptions } from '#shared/console-ui/console-host';
import { tournamentConsole } from '#shared/console-ui/mount-console';
import { type Answer, fakeHost, settled } from '#shared/ui/page-module/testing/fake-host';
import { unsavedIn } from '#shared/ui/page-module/unsaved';
import { findIn } from '#shared/ui/testing/controls';

/** The tournament console in the page, until the test is over. */
export async function mountedConsole(
  answers: Readonly<Record<string, Answer>>,
  options: ConsoleMountOptions = {},
) {
  const root = document.body.appendChild(document.createElement('div'));
  const { api, requests, bodies } = fakeHost(answers);
  const { unmount } = tournamentConsole.mount(root, { api, ...options });
  onTestFinished(() => {
    unmount();
    root.remove();
  });

  const find = (selector: string) => findIn(root, selector);
  await settled();
  return {
    root,
    requests,
    bodies,
    unmount,
    unsaved: () => unsavedIn(root),
    find,
    // Runs of white space become one space, so line breaks in the templates don't matter: "Round
    // 1", a line break and "of 3" read as "Round 1 of 3".
    text: () => root.textContent?.replace(/\s+/g, ' ').trim() ?? '',
    /** Presses the first button of this action. */
    async press(action: string) {
      // Waits after the click, so the test can look at the result right away.
      find(`[data-action="${action}"]`).click();
      await settled();
    },
  };
}
