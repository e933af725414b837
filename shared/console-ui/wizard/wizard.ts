/*
 * Shows the form for a new tournament, sends it and moves the console on to what was made. One
 * state object is shared by the drawing and the submit handler: the handler writes the reason of a
 * refusal into it, and the drawing shows that under the fields. On success the console leaves for
 * the new tournament.
 */
import { errorText } from '#shared/api/refusal';
import { FieldErrors, NewTournamentAnswer } from '#shared/api/tournament-calls';
import type { Console } from '#shared/console-ui/console';
import { html, type Markup } from '#shared/lib/markup';
import { read } from '#shared/lib/reading';
import { button, buttonRow } from '#shared/ui/kit/button';
import { selectField, textField } from '#shared/ui/kit/fields';
import { heading } from '#shared/ui/kit/heading';
import { message } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { library } from '#shared/ui/page-module/libraries';
import { pageEvents } from '#shared/ui/page-module/page-events';
import type { PageFrame } from '#shared/ui/page-module/page-frame';

/**
 * The state of one form. It is made anew each time the wizard is shown, so no message carries over
 * from an earlier one.
 */
interface Wizard {
  console: Console;
  frame: PageFrame;
  problem: string | null;
}

const on = pageEvents<Wizard>()({
  forms: {
    async create({ fields }, wizard) {
      const { frame, console } = wizard;
      const { host } = console;
      const body = { name: fields.text('name').trim(), gameType: fields.text('gameType') };
      // Cleared before the request, so an old message is gone even if no answer comes.
      wizard.problem = null;
      const answer = await frame.ask(host.api('POST', '/tournament/tournaments', body));
      // Without an answer there is nothing to report here, and the form stays as it is.
      if (!answer) return;
      const made = broughtBy(answer, NewTournamentAnswer);
      if (!made) {
        // Only the first field error is shown. If the answer does not have that shape, or its list
        // is empty, the general error text is used, with a fallback sentence.
        const { success, output } = read(FieldErrors, answer.data);
        const [wrong] = success ? output.errors : [];
        wizard.problem = wrong?.message ?? errorText(answer.data, 'Could not create the tournament.');
        return;
      }
      // The owner key comes only with some answers. It is stored under the new id before the
      // console moves there.
      if (made.ownerKey) host.keepOwnerKey(made.id, made.ownerKey);
      // The tab has to be chosen before the move, so that the console opens on it.
      console.tab = host.tabAfterCreate;
      console.go('console', made.id);
    },
  },
});

/** Begins a new tournament. */
export function showWizard(console: Console): void {
  const wizard: Wizard = { console, frame: console.newFrame(), problem: null };
  wizard.frame.show(wizard, { draw: () => draw(wizard), events: [on] });
}

function draw({ problem }: Wizard): Markup {
  // The choices come from the game library's table, with its keys as the values sent. Without a
  // table the list is empty and the form is still drawn.
  const games = Object.entries(library('game').TABLE ?? {});
  return html`
    ${heading('New tournament', { eyebrow: 'Host', tone: 'teal' })}
    ${panel(
      {},
      html`
        <form class="qlmr-tn-form"${on.form('create')}>
          ${textField({ name: 'name', label: 'Name', control: { required: true, maxlength: 60, autocomplete: 'off' } })}
          ${selectField({
            name: 'gameType',
            label: 'Game',
            options: games.map(([value, { label }]) => ({ value, label })),
            value: 'DICE_THRONE',
          })}
          ${message(problem ? { tone: 'error', text: problem } : null)}
          ${buttonRow(button('Create tournament', { look: 'primary', submits: true }))}
        </form>`,
    )}`;
}
