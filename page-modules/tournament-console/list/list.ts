/*
 * Shows the list view and loads its two sections. `showList` makes one `Lists` object, which the
 * drawing, the events and `load` share; `load` fills in a section in place, and the panels read it
 * when they are drawn. Both requests run side by side, so either section may be ready first, and
 * each has its own error.
 */
import { listBroughtBy } from '#modules/kit/frame/host-api';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import { heading } from '#modules/kit/pieces/heading';
import type { Console } from '#modules/tournament-console/console';
import { PlayedTournament, TournamentRow } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { hostingPanel } from './hosting';
import { listEvents } from './list-events';
import { playingPanel } from './playing';

/** `rows` is null until loaded. */
export interface Section {
  rows: TournamentRow[] | null;
  error: string | null;
}

export interface Lists {
  console: Console;
  frame: PageFrame;
  playing: Section;
  hosting: Section;
  load(section: SectionName): Promise<void>;
}

const FAILED = {
  playing: 'Could not load the tournaments you are playing in.',
  hosting: 'Could not load your tournaments.',
};
/**
 * The keys are the section names. `load` uses them to index `FAILED` and the sections in `Lists`
 * as well, so a new section needs an entry in all three.
 */
const CALLS = {
  playing: { path: '/tournament/playing', schema: PlayedTournament },
  hosting: { path: '/tournament/mine', schema: TournamentRow },
};
export type SectionName = keyof typeof CALLS;

/** Shows the tournaments that the viewer plays in and those that they host. */
export function showList(console: Console): void {
  const lists: Lists = {
    console,
    frame: console.newFrame(),
    playing: { rows: null, error: null },
    hosting: { rows: null, error: null },
    // Bound to this `lists`, so that the "load again" action needs to pass only the name of the
    // section.
    load: (section) => load(lists, section),
  };
  lists.frame.show(lists, {
    draw: () => draw(lists),
    events: [listEvents],
    afterDraw: () => showSection(lists),
  });
  void lists.load('playing');
  void lists.load('hosting');
}

async function load({ console, frame, ...sections }: Lists, name: SectionName): Promise<void> {
  const { path, schema } = CALLS[name];
  const answer = await frame.ask(console.host.api('GET', path));
  // Without an answer the section stays as it was.
  if (!answer) return;
  // After a failure `rows` becomes an empty list, not null. The panel can then show the error
  // instead of the loading notice, and `showSection` doesn't wait for this section any longer.
  sections[name].rows = listBroughtBy(answer, 'tournaments', schema) ?? [];
  // 404: the service doesn't have this list yet, so it is empty.
  sections[name].error = answer.ok || answer.status === 404 ? null : FAILED[name];
}

function draw(lists: Lists): Markup {
  return html`
    ${heading(html`<span data-role="list-title">Tournaments</span>`, { eyebrow: 'Play and host', tone: 'teal' })}
    ${playingPanel(lists)}
    ${hostingPanel(lists)}`;
}

/** Scrolls only once, after both sections have loaded: before that, the position may still change. */
function showSection({ console, frame, playing, hosting }: Lists): void {
  if (!console.focusSection || !playing.rows || !hosting.rows) return;
  frame.root.querySelector(`[data-section="${console.focusSection}"]`)?.scrollIntoView();
  // Later draws stop at the check above, so they don't move the page under the viewer.
  console.focusSection = null;
}
