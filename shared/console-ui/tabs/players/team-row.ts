/*
 * Draws a team as one row: the names and record, what came of the last changes, a check-in switch
 * for each member handed in, and a menu of actions. The rights of the user decide which actions
 * are offered, and presses go to the handlers in row-changes and edit-player.
 */
import type { TournamentPlayer, TournamentTeam } from '#shared/api/tournaments';
import { outcome } from '#shared/console-ui/desk/change';
import type { Desk } from '#shared/console-ui/desk/desk';
import { nameOfPlayer, playerName } from '#shared/console-ui/players';
import { consoleCan } from '#shared/console-ui/rights';
import { html, type Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { menu, menuItem } from '#shared/ui/kit/menu';
import { row } from '#shared/ui/kit/row';
import { editPlayerEvents } from './edit-player';
import { checkInSwitch, placeOfRow, rowEvents } from './row-changes';

export function drawTeam(desk: Desk, team: TournamentTeam, members: readonly TournamentPlayer[]): Markup {
  const { tournament } = desk;
  const { id, name, approved, wins, losses, draws } = team;
  // Looked up by the ids in the team itself, whereas the edit items and switches come from the
  // members handed in.
  const names = team.members.map((member) => nameOfPlayer(tournament, member)).join(' & ');
  const actions = [
    ...(consoleCan(tournament, 'player.edit') ? members : []).map((member) =>
      menuItem(`Edit ${playerName(member.name)}`, {
        on: editPlayerEvents.action('player-edit-start', { id: member.id }),
      }),
    ),
    ...(consoleCan(tournament, 'player.kick')
      ? [menuItem('Remove', { on: rowEvents.action('team-remove', { id }), danger: true })]
      : []),
  ];
  // A check-in reports under the id of the player, not of the team, so the row gathers the places
  // of its members too; otherwise a failed check-in would go unseen here.
  const said = [id, ...team.members].map((one) => outcome(desk, placeOfRow(one)));
  // The menu id has the form that menuButtonOf in row-menu looks for.
  return row({
    key: id,
    title: name,
    meta: html`${names} · ${wins}-${losses}-${draws}${!approved && ' · pending'}${said}`,
    right: html`
      ${
        !approved &&
        consoleCan(tournament, 'player.approve') &&
        button('Approve', { accent: 'green', size: 'sm', on: rowEvents.action('team-approve', { id }) })
      }
      <div class="qlmr-tn-members">
        ${members.map((member) => html`<div data-key="${member.id}">${playerName(member.name)} ${checkInSwitch(desk, member)}</div>`)}
      </div>`,
    action: actions.length > 0 && menu({ id: `tn-more-${id}`, label: `More actions for ${name}` }, actions),
  });
}
