/*
 * Opens a desk for a test on top of a fake host that replies with the given answers. The test gets
 * the desk and the requests made through it, and the cleanup is registered here, so callers need
 * none.
 */
import { onTestFinished, vi } from 'vitest';
import type { Console } from '#shared/console-ui/console';
import { consoleHost } from '#shared/console-ui/console-host';
import { openDesk } from '#shared/console-ui/desk/open-desk';
import { PageFrame } from '#shared/ui/page-module/page-frame';
import { type Answer, fakeHost } from '#shared/ui/page-module/testing/fake-host';
import { sampleTournament } from './sample-tournament';

/** The desk of a sample tournament, open in the page until the test is over. */
export function deskWith(answers: Readonly<Record<string, Answer>>, tournament = sampleTournament()) {
  const root = document.body.appendChild(document.createElement('div'));
  const { api, requests } = fakeHost(answers);
  // Uploads run through the same fake under the method 'UPLOAD', so a test answers them like any
  // other request.
  const console: Console = {
    host: consoleHost({ api, upload: (path, file) => api('UPLOAD', path, file) }),
    switchConsoleView: vi.fn(),
    newFrame: () => new PageFrame(root),
    activeTab: 'run',
    heroRoster: [],
    focusSection: null,
  };
  const desk = openDesk(console, tournament);
  // The frame is closed while its element is still in the page, and the element goes after it.
  onTestFinished(() => {
    desk.frame.close();
    root.remove();
  });
  return { desk, requests };
}
