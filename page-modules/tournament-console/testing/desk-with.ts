/*
 * Opens a real desk on a fake host for tests. The host answers from the given table, and the
 * requests it received are returned next to the desk.
 */
import { onTestFinished, vi } from 'vitest';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { type Answer, fakeHost } from '#modules/kit/frame/testing/fake-host';
import type { Console } from '#modules/tournament-console/console';
import { consoleHost } from '#modules/tournament-console/console-host';
import { openDesk } from '#modules/tournament-console/desk/open-desk';
import { sampleTournament } from './sample-tournament';

/** Opens the desk of a tournament in the page. It is closed after the test. */
export function deskWith(answers: Readonly<Record<string, Answer>>, tournament = sampleTournament()) {
  const root = document.body.appendChild(document.createElement('div'));
  const { api, requests } = fakeHost(answers);
  // Uploads go through the same fake `api` with the method `UPLOAD`, so `answers` can cover them
  // too.
  const console: Console = {
    host: consoleHost({ api, upload: (path, file) => api('UPLOAD', path, file) }),
    switchConsoleView: vi.fn(),
    // New frames use the same element, which the cleanup below removes.
    newFrame: () => new PageFrame(root),
    activeTab: 'run',
    heroRoster: [],
    focusSection: null,
  };
  const desk = openDesk(console, tournament);
  onTestFinished(() => {
    // The frame closes while its element is still in the document.
    desk.frame.close();
    root.remove();
  });
  return { desk, requests };
}
