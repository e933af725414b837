import type { Console } from '#shared/console-ui/console';
import { tournamentPath } from '#shared/console-ui/console-links';
import { html } from '#shared/lib/markup';
import { heading } from '#shared/ui/kit/heading';
import { failed, loading } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { openDesk, tournamentIn } from './open-desk';

interface Opening {
  tournamentError: string | null;
  load(): Promise<void>;
}

const on = pageEvents<Opening>()({ actions: { reload: (_, opening) => opening.load() } });

/** Loads a tournament, and shows it once it has come. */
export function loadConsoleTournament(console: Console, id: string): void {
  const frame = console.newFrame();
  const opening: Opening = {
    tournamentError: null,
    async load() {
      opening.tournamentError = null;
      const answer = await frame.ask(console.host.api('GET', tournamentPath(id)));
      if (!answer) return;
      const found = tournamentIn(answer);
      if (typeof found === 'string') opening.tournamentError = found;
      else openDesk(console, found);
    },
  };
  frame.show(opening, {
    draw: () => html`
      ${heading('Tournament', { eyebrow: 'Host', tone: 'teal' })}
      ${panel({}, opening.tournamentError ? failed(opening.tournamentError, on.action('reload')) : loading())}`,
    events: [on],
  });
  void opening.load();
}
