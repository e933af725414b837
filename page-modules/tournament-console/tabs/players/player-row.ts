/*
 * Draws the roster row of a single player, either with record, heroes and controls or, before
 * approval, with just the choice to approve or decline. Buttons and menu items carry only an
 * action name and ids; the handlers are in the modules whose events are imported here. Both kinds
 * of row look up progress and results under `placeOfRow(id)`, the place at which the row changes
 * are filed, so a row reports on its own requests and no others.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { hostRules } from '#modules/kit/frame/host-rules';
import { button } from '#modules/kit/pieces/button';
import { menuItem } from '#modules/kit/pieces/menu';
import { pill } from '#modules/kit/pieces/pill';
import { row } from '#modules/kit/pieces/row';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { heroName } from '#modules/tournament-console/heroes';
import { customValuesText } from '#modules/tournament-console/players';
import { consoleCan, mayAny } from '#modules/tournament-console/rights';
import type { TournamentPlayer } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { editPlayerEvents } from './edit-player';
import { handOffEvents } from './hand-off';
import { checkInSwitch, placeOfRow, rowEvents } from './row-changes';
import { rowMenu } from './row-menu';
import { seedBox } from './seeding';
import { swapEvents } from './swap-seat';

export function drawPlayer(desk: Desk, player: TournamentPlayer): Markup {
  const { tournament, console } = desk;
  const { id, walkIn, pendingLink, wins, losses, draws, roster, dropped } = player;
  const name = hostRules.displayPlayerName(player.name);
  // An empty roster gives an empty string, which also drops the separator below: 2 wins, 1 loss
  // and no draws read "2-1-0" alone, or "2-1-0 · Monk" with a hero.
  const heroes = roster.map((hero) => heroName(console, tournament.gameType, hero)).join(', ');
  const customValues = customValuesText(tournament, player);
  // These are the rights that `playerActions` checks item by item, so the menu is not offered when
  // it would be empty. An item that depends on another right needs that right here too.
  const hasActions = !dropped && mayAny(tournament, ['player.edit', 'player.swap', 'player.drop']);
  return row({
    key: id,
    title: html`
      ${name}
      ${walkIn && html` <small>(walk-in)</small>`}
      ${pendingLink && html` ${pill('Awaiting claim', { tone: 'gold' })}`}`,
    meta: html`
      ${wins}-${losses}-${draws}${heroes && ` · ${heroes}`}
      ${customValues && html`<p>${customValues}</p>`}
      ${outcome(desk, placeOfRow(id))}`,
    right: dropped
      ? pill('Dropped', { tone: 'red' })
      : html`${seedBox(desk, player)}${checkInSwitch(desk, player)}`,
    action: hasActions && rowMenu(desk, id, name, () => playerActions(desk, player)),
  });
}

/**
 * Without an `entryId` the drop action carries an empty string, so its handler gets a string in
 * either case.
 */
function playerActions(desk: Desk, { id, entryId: entry = '' }: TournamentPlayer): Markup[] {
  const { tournament } = desk;
  const mayEdit = consoleCan(tournament, 'player.edit');
  // An item without its right is `false` and is filtered out at the end. Only "Drop" is disabled
  // while the row is busy, for instance during a check-in request, because it sends a change at
  // once; the other items open a form or panel first.
  return [
    mayEdit && menuItem('Edit', { on: editPlayerEvents.action('player-edit-start', { id }) }),
    consoleCan(tournament, 'player.swap') &&
      menuItem('Swap', { on: swapEvents.action('player-swap-start', { id }) }),
    mayEdit && menuItem('Hand to phone', { on: handOffEvents.action('player-handoff-start', { id }) }),
    consoleCan(tournament, 'player.drop') &&
      menuItem('Drop', {
        on: rowEvents.action('player-drop', { id, entry }),
        disabled: isBusy(desk, placeOfRow(id)),
        danger: true,
      }),
  ].filter((item) => item !== false);
}

/** The row of a player whose registration has to be approved. */
export function drawApproval(desk: Desk, player: TournamentPlayer): Markup {
  const { id } = player;
  const name = hostRules.displayPlayerName(player.name);
  // One flag serves both choices, so a player can't be declined while the approval is still on its
  // way.
  const disabled = isBusy(desk, placeOfRow(id));
  return row({
    key: id,
    className: 'qlmr-tn-waiting',
    title: name,
    meta: outcome(desk, placeOfRow(id)),
    right: button('Approve', {
      accent: 'green',
      size: 'sm',
      disabled,
      on: rowEvents.action('player-approve', { id }),
    }),
    action: rowMenu(desk, id, name, () => [
      menuItem('Decline', { on: rowEvents.action('player-decline', { id }), disabled, danger: true }),
    ]),
  });
}
