/*
 * Shows a loading page while it requests a tournament, then hands the record to `openDesk`, which
 * puts its own frame in place of this one. If that fails, the page stays and shows the error with
 * one button: back to the list if the tournament is gone, otherwise a retry that runs `load`
 * again.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { heading } from '#modules/kit/pieces/heading';
import { failed, loading } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import type { Console } from '#modules/tournament-console/console';
import { tournamentPath } from '#modules/tournament-console/console-links';
import { html, type Markup } from '#shared/lib/markup';
import { openDesk, tournamentIn } from './open-desk';

interface Opening {
  console: Console;
  tournamentError: string | null;
  /** The tournament doesn't exist (any more), so there is no retry button. */
  isGone: boolean;
  load(): Promise<void>;
}

const on = pageEvents<Opening>()({
  actions: {
    reload: (_, opening) => opening.load(),
    leave: (_, { console }) => console.switchConsoleView('list'),
  },
});

/** Loads a tournament and opens its desk. */
export function loadConsoleTournament(console: Console, id: string): void {
  const frame = console.newFrame();
  const opening: Opening = {
    console,
    tournamentError: null,
    isGone: false,
    async load() {
      // Without an error, `drawOpening` shows the loading state, also during a retry.
      opening.tournamentError = null;
      const answer = await frame.ask(console.host.api('GET', tournamentPath(id)));
      if (!answer) return;
      const found = tournamentIn(answer, id);
      // `tournamentIn` returns either the record or an error text, so a string means failure. An
      // answer that is ok but has no readable record ends up here too, and keeps its retry button
      // because its status isn't 404.
      if (typeof found === 'string') {
        opening.tournamentError = found;
        opening.isGone = answer.status === 404;
      } else openDesk(console, found);
    },
  };
  frame.show(opening, {
    draw: () => html`
      ${heading('Tournament', { eyebrow: 'Host', tone: 'teal' })}
      ${panel({}, drawOpening(opening))}`,
    events: [on],
  });
  void opening.load();
}

function drawOpening({ tournamentError, isGone }: Opening): Markup {
  if (!tournamentError) return loading();
  return isGone
    ? failed(tournamentError, on.action('leave'), 'Your tournaments')
    : failed(tournamentError, on.action('reload'));
}
