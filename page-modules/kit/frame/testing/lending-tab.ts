/*
 * A tab whose form lends one of the shelf's games. `draw` builds the form from the shared `Shelf`
 * state, and submitting it runs the `lend` handler, which posts the three fields to `/loans`. The
 * handler and `outcome` use the same `LOANS` key, which ties the result of the request to its
 * place in the form.
 */
import { changeHandler, outcome } from '#modules/kit/frame/changes';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { selectField, textField } from '#modules/kit/pieces/fields';
import { html, type Markup } from '#shared/lib/markup';
import type { Shelf } from './shelf';

const LOANS = 'loans';

const on = pageEvents<Shelf>()({
  forms: {
    lend: changeHandler<Sent, Shelf>({
      place: LOANS,
      send: ({ fields }, shelf) =>
        shelf.api('POST', '/loans', {
          game: fields.text('game'),
          borrower: fields.text('borrower'),
          until: fields.text('until'),
        }),
      failure: 'Could not lend the game.',
      reloads: false,
      done(_, __, { fields, empty }) {
        // Read before `empty()` runs, so that the message doesn't depend on what the fields hold
        // afterwards.
        const borrower = fields.text('borrower');
        empty();
        return `${borrower} has it now.`;
      },
    }),
  },
});

function draw(shelf: Shelf): Markup {
  // Games that aren't loaded yet (null) give an empty list of options.
  const options = (shelf.games ?? []).map(({ id, name }) => ({ value: id, label: name }));
  return html`
    <form${on.form('lend')} data-draft="loan">
      ${selectField({ name: 'game', label: 'Game', options, value: '' })}
      ${textField({ name: 'borrower', label: 'Borrower', control: { required: true, maxlength: 60 } })}
      ${textField({ name: 'until', label: 'Until', type: 'date' })}
      ${outcome(shelf, LOANS)}
      ${buttonRow(button('Lend', { look: 'primary', submits: true }))}
    </form>`;
}

export const lendingTab = { label: 'Lending', draw, load: async () => {}, on };
