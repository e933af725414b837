/*
 * Draws the kit's text-based pieces into a plain element, without React. One mutable samples
 * object holds the state: the handlers change it, and draw reads it whenever the frame asks for
 * markup. The markup ties buttons, tabs and switches to the handlers by action name. The caller
 * gets back a function that closes the frame.
 */
import { pageEvents } from '#modules/kit/frame/page-events';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { confirmDialog } from '#modules/kit/pieces/confirm-dialog';
import { dialog } from '#modules/kit/pieces/dialog';
import { checkBox, searchField, selectField, switchField, textField } from '#modules/kit/pieces/fields';
import { heading } from '#modules/kit/pieces/heading';
import { menu, menuItem } from '#modules/kit/pieces/menu';
import { empty, failed, loading, message, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import { row } from '#modules/kit/pieces/row';
import { segmented } from '#modules/kit/pieces/segmented';
import { stat } from '#modules/kit/pieces/stat';
import { tabs } from '#modules/kit/pieces/tabs';
import { html } from '#shared/lib/markup';

/**
 * The state handed to the handlers. It carries root as well, because the removal handler needs an
 * element to open its dialog on.
 */
interface Samples {
  root: HTMLElement;
  tab: string;
  isPublic: boolean;
  isEditing: boolean;
}

/**
 * The empty first call is there for the types: TypeScript cannot take Samples explicitly and infer
 * the handlers in the same call.
 */
const on = pageEvents<Samples>()({
  actions: {
    // The tab arrives as the payload that the view settings below attach to the action.
    open({ tab }: { tab: string }, samples) {
      samples.tab = tab;
    },
    // A toggle, so one action serves both ways: Add and Edit open the dialog, and the dialog is
    // given the same action to close itself.
    edit(_, samples) {
      samples.isEditing = !samples.isEditing;
    },
    // Returns a promise that resolves after two seconds and changes no state, which gives the
    // caller something pending to show. Both the Wait buttons and the failed notice use it.
    wait: () => new Promise((resolve) => setTimeout(resolve, 2000)),
    // The last argument is an empty function, so confirming removes nothing.
    remove(_, { root }) {
      confirmDialog(root, 'Remove the event?', { danger: true, confirmLabel: 'Remove' }, () => {});
    },
  },
  changes: {
    publish({ checked }, samples) {
      samples.isPublic = checked;
    },
  },
});

/**
 * Value and label are the same text, so the chosen value can be printed as the tab's content. The
 * first tab in samples must match one of these.
 */
const VIEWS = ['Pairings', 'Standings', 'Bracket'].map((label) => ({ value: label, label }));

/** Renders the page modules' version of each component, in the same order as `Components`. */
export function mountSamples(root: HTMLElement, prefix: string): () => void {
  const frame = new PageFrame(root);
  const samples: Samples = { root, tab: 'Pairings', isPublic: true, isEditing: false };
  // Shared by the tabs and the segmented control. This value is read once and stays Pairings, so
  // both set value again from samples.tab after the spread; without that they would keep showing
  // the first tab after a switch.
  const view = { label: 'View', value: samples.tab, on: (tab: string) => on.action('open', { tab }) };
  frame.show(samples, {
    events: [on],
    // A function and not finished markup, so that a later call sees the changed samples. The
    // prefix goes in front of ids, because an id must be unique in the document and the React
    // versions stand on the same page. While nothing is edited, the last expression yields false
    // instead of a dialog.
    draw: () => html`
      ${heading('Friday draft', { eyebrow: 'Tournament', subtitle: 'Round 2 of 4', size: 'sm', level: 3 })}
      ${tabs({ ...view, name: `${prefix}-tabs`, tabs: VIEWS, value: samples.tab }, html`<p>${samples.tab}</p>`)}
      <div>${segmented({ ...view, options: VIEWS, value: samples.tab })}</div>
      ${textField({ id: `${prefix}-name`, name: 'name', label: 'Name', hint: '3 to 20 characters', note: 'optional' })}
      ${textField({ id: `${prefix}-mail`, name: 'mail', label: 'E-mail', value: 'ada@', error: 'This is no e-mail address yet' })}
      ${selectField({ id: `${prefix}-format`, name: 'format', label: 'Format', options: VIEWS, value: 'Standings' })}
      ${switchField({
        id: `${prefix}-public`,
        name: 'public',
        label: 'Public',
        hint: 'Everyone can see it.',
        checked: samples.isPublic,
        on: on.change('publish'),
      })}
      ${checkBox({ name: 'remember', label: 'Remember me', checked: true })}
      ${searchField({ id: `${prefix}-search`, name: 'search', label: 'Search players', value: 'Mar' })}
      ${message({ tone: 'error', text: 'Could not save the event.' })}
      ${message({ tone: 'neutral', text: 'Saved.' })}
      <div class="qlmr-statrow">
        ${stat({ value: 12, label: 'Players', icon: 'users' })}${stat({ value: 3, label: 'Waiting', accent: 'gold' })}
      </div>
      ${panel(
        {
          title: 'Players',
          actions: button('Add', { size: 'sm', icon: 'plus', on: on.action('edit') }),
          padding: 'none',
        },
        ['Maren', 'Tobin'].map((name) =>
          row({
            key: name,
            date: { month: 'Jan', day: '14' },
            title: name,
            meta: 'The Copper Die',
            right: pill('Paid', { tone: 'green' }),
            action: [
              button('Wait', { size: 'sm', on: on.action('wait') }),
              menu({ id: `${prefix}-${name}`, label: `Manage ${name}` }, [
                menuItem('Edit', { icon: 'edit', on: on.action('edit') }),
                menuItem('Remove', { icon: 'trash', on: on.action('remove') }),
              ]),
            ],
          }),
        ),
      )}
      ${empty('Nobody has signed up.', { icon: 'users', title: 'No players yet' })}
      ${failed('Could not load the players.', on.action('wait'))}
      ${loading()}
      ${skeleton({ count: 2 })}
      ${buttonRow(
        button('Cancel', { look: 'ghost' }),
        button('Remove', { look: 'danger', on: on.action('remove') }),
        button('Save', { look: 'primary' }),
      )}
      ${
        samples.isEditing &&
        dialog(
          { label: 'Add a player', on: on.action('edit'), isNarrow: true },
          textField({ id: `${prefix}-player`, name: 'player', label: 'Player' }),
        )
      }`,
  });
  // Must be called when the element goes away, as the frame is not closed anywhere else here.
  return () => frame.close();
}
