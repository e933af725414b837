/*
 * Shows a loading notice while a tournament is fetched, then hands over to openDesk or says what
 * went wrong. The `opening` object is the shared state: `load` writes to it, drawOpening reads it,
 * and the two actions receive it.
 */
import type { Console } from '#shared/console-ui/console';
import { tournamentPath } from '#shared/console-ui/console-links';
import { html, type Markup } from '#shared/lib/markup';
import { heading } from '#shared/ui/kit/heading';
import { failed, loading } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { openDesk, tournamentIn } from './open-desk';

interface Opening {
  console: Console;
  tournamentError: string | null;
  /** Nothing would come of trying again. */
  isGone: boolean;
  load(): Promise<void>;
}

const on = pageEvents<Opening>()({
  actions: {
    // Runs the same `load` as the first attempt, in the same frame.
    reload: (_, opening) => opening.load(),
    leave: (_, { console }) => console.switchConsoleView('list'),
  },
});

/** Loads a tournament, and shows it once it has come. */
export function loadConsoleTournament(console: Console, id: string): void {
  const frame = console.newFrame();
  const opening: Opening = {
    console,
    tournamentError: null,
    isGone: false,
    async load() {
      // Without an error drawOpening shows the loading notice, so a second attempt clears the old
      // text first.
      opening.tournamentError = null;
      const answer = await frame.ask(console.host.api('GET', tournamentPath(id)));
      if (!answer) return;
      const found = tournamentIn(answer, id);
      if (typeof found === 'string') {
        opening.tournamentError = found;
        // A 404 swaps the button for trying again for one that leads back to the list.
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
  // Started after `show`, so the frame already has its content and events when the answer comes.
  void opening.load();
}

function drawOpening({ tournamentError, isGone }: Opening): Markup {
  if (!tournamentError) return loading();
  return isGone
    ? failed(tournamentError, on.action('leave'), 'Your tournaments')
    : failed(tournamentError, on.action('reload'));
}
