/*
 * Holds a tab with a form that lends one of the shelf's games. It loads nothing itself: the
 * choices come from `shelf.games`, and while that is unset the list is empty.
 */
import { html, type Markup } from '#shared/lib/markup';
import { button, buttonRow } from '#shared/ui/kit/button';
import { selectField, textField } from '#shared/ui/kit/fields';
import { pageEvents } from '#shared/ui/page-module/page-events';
import type { Shelf } from './shelf';

const on = pageEvents<Shelf>()({
  forms: {
    async lend({ fields, empty }, shelf) {
      // Read before the request, so the message names the borrower that was sent even if the field
      // changes meanwhile.
      const loan = {
        game: fields.text('game'),
        borrower: fields.text('borrower'),
        until: fields.text('until'),
      };
      const { ok } = await shelf.api('POST', '/loans', loan);
      shelf.message = ok
        ? { tone: 'neutral', text: `${loan.borrower} has it now.` }
        : { tone: 'error', text: 'Could not lend the game.' };
      // Only a success empties the form; after a failure the entries are still there for another
      // try.
      if (ok) empty();
    },
  },
});

function draw({ games }: Shelf): Markup {
  const options = (games ?? []).map(({ id, name }) => ({ value: id, label: name }));
  return html`
    <form${on.form('lend')} data-draft="loan">
      ${selectField({ name: 'game', label: 'Game', options, value: '' })}
      ${textField({ name: 'borrower', label: 'Borrower', control: { required: true, maxlength: 60 } })}
      ${textField({ name: 'until', label: 'Until', type: 'date' })}
      ${buttonRow(button('Lend', { look: 'primary', submits: true }))}
    </form>`;
}

export const lendingTab = { label: 'Lending', draw, load: async () => {}, on };
