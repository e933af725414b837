/*
 * Draws one player as a row of the roster, or one who waits for approval as a row with other
 * buttons. The rows hold no state: their buttons carry the player's id to events defined in the
 * modules for editing, swapping, handing off and changing rows. Those events must be registered by
 * the section that draws the rows, or the buttons do nothing.
 */
import type { TournamentPlayer } from '#shared/api/tournaments';
import { outcome } from '#shared/console-ui/desk/change';
import type { Desk } from '#shared/console-ui/desk/desk';
import { heroName } from '#shared/console-ui/heroes';
import { customValuesText, playerName } from '#shared/console-ui/players';
import { consoleCan } from '#shared/console-ui/rights';
import { html, type Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { menu, menuItem } from '#shared/ui/kit/menu';
import { pill } from '#shared/ui/kit/pill';
import { row } from '#shared/ui/kit/row';
import { editPlayerEvents } from './edit-player';
import { handOffEvents } from './hand-off';
import { checkInSwitch, placeOfRow, rowEvents } from './row-changes';
import { seedBox } from './seeding';
import { swapEvents } from './swap-seat';

export function drawPlayer(desk: Desk, player: TournamentPlayer): Markup {
  const { tournament, console } = desk;
  const { id, walkIn, pendingLink, wins, losses, draws, roster, dropped } = player;
  const name = playerName(player.name);
  // Empty for a player without heroes, and then the dot before the names is left out as well:
  // '2-1-0' instead of '2-1-0 · ' and the names.
  const heroes = roster.map((hero) => heroName(console, tournament.gameType, hero)).join(', ');
  // Who has dropped out keeps the row and its record, but gets no menu, no seed box and no
  // check-in switch.
  const actions = dropped ? [] : playerActions(desk, id);
  return row({
    key: id,
    title: html`
      ${name}
      ${walkIn && html` <span class="qlmr-tn-aside">(walk-in)</span>`}
      ${pendingLink && html` ${pill('Awaiting claim', { tone: 'gold' })}`}`,
    meta: html`
      ${wins}-${losses}-${draws}${heroes && ` · ${heroes}`}
      ${lineOf(customValuesText(tournament, player))}
      ${outcome(desk, placeOfRow(id))}`,
    right: html`
      ${!dropped && seedBox(desk, player)}
      ${dropped ? pill('Dropped', { tone: 'red' }) : checkInSwitch(desk, player)}`,
    action: actions.length > 0 && menu({ id: `tn-more-${id}`, label: `More actions for ${name}` }, actions),
  });
}

function playerActions({ tournament }: Desk, id: string): Markup[] {
  // A missing right leaves false in the list, which the filter takes out. With none of the rights
  // the list is empty, and drawPlayer draws no menu.
  return [
    consoleCan(tournament, 'player.edit') &&
      menuItem('Edit', { on: editPlayerEvents.action('player-edit-start', { id }) }),
    consoleCan(tournament, 'player.swap') &&
      menuItem('Swap', { on: swapEvents.action('player-swap-start', { id }) }),
    consoleCan(tournament, 'player.edit') &&
      menuItem('Hand to phone', { on: handOffEvents.action('player-handoff-start', { id }) }),
    consoleCan(tournament, 'player.drop') &&
      menuItem('Drop', { on: rowEvents.action('player-drop', { id }), danger: true }),
  ].filter((item) => item !== false);
}

/** Somebody who signed up, and waits to be let in. */
export function drawApproval(desk: Desk, { id, name: given }: TournamentPlayer): Markup {
  // An empty or odd name is left to playerName, so that row and menu label say the same.
  const name = playerName(given);
  // Rights aren't looked at here: the caller draws these rows only for those who may approve.
  return row({
    key: id,
    className: 'qlmr-tn-waiting',
    title: name,
    meta: outcome(desk, placeOfRow(id)),
    right: button('Approve', { accent: 'green', size: 'sm', on: rowEvents.action('player-approve', { id }) }),
    action: menu({ id: `tn-more-${id}`, label: `More actions for ${name}` }, [
      menuItem('Decline', { on: rowEvents.action('player-decline', { id }), danger: true }),
    ]),
  });
}

function lineOf(text: string): Markup | false {
  // False draws nothing, where an empty text would leave an empty paragraph.
  return text !== '' && html`<p>${text}</p>`;
}
