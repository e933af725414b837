/*
 * Draws the row of one team: its names, record, messages, check-in switches and action menu. The
 * parts shown depend on the viewer's rights and on whether the team is approved or has a dropped
 * member. Changes are not made here; buttons and menu items only carry actions that other modules
 * handle, identified by the id of the team or of a member.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { hostRules } from '#modules/kit/frame/host-rules';
import { button } from '#modules/kit/pieces/button';
import { menuItem } from '#modules/kit/pieces/menu';
import { pill } from '#modules/kit/pieces/pill';
import { row } from '#modules/kit/pieces/row';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { nameOfPlayer } from '#modules/tournament-console/players';
import { consoleCan, mayAny } from '#modules/tournament-console/rights';
import type { TournamentPlayer, TournamentTeam } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { editPlayerEvents } from './edit-player';
import { checkInSwitch, placeOfRow, rowEvents } from './row-changes';
import { rowMenu } from './row-menu';

export function drawTeam(desk: Desk, team: TournamentTeam, members: readonly TournamentPlayer[]): Markup {
  const { tournament } = desk;
  const { id, name, approved, wins, losses, draws } = team;
  // Goes by the ids stored in the team, in their order, while the switches and edit items below
  // use the player records passed in.
  const names = team.members.map((member) => nameOfPlayer(tournament, member)).join(' & ');
  const mayApprove = !approved && consoleCan(tournament, 'player.approve');
  // Messages are gathered for the team's own id and for each member's id, because a check-in
  // belongs to the member and an approval to the team. One dropped member is enough to replace all
  // switches with the "Dropped" pill.
  return row({
    key: id,
    title: name,
    meta: html`
      ${names} · ${wins}-${losses}-${draws}${!approved && ' · pending'}
      ${[id, ...team.members].map((one) => outcome(desk, placeOfRow(one)))}`,
    right: html`
      ${
        mayApprove &&
        button('Approve', { accent: 'green', size: 'sm', on: rowEvents.action('team-approve', { id }) })
      }
      ${
        members.some(({ dropped }) => dropped)
          ? pill('Dropped', { tone: 'red' })
          : html`<div class="qlmr-tn-members">${members.map((member) => drawMember(desk, member))}</div>`
      }`,
    action:
      mayAny(tournament, ['player.edit', 'player.kick']) &&
      rowMenu(desk, id, name, () => teamActions(desk, id, members)),
  });
}

/** Each member has their own check-in switch: players who aren't checked in aren't paired. */
function drawMember(desk: Desk, member: TournamentPlayer): Markup {
  return html`
    <div data-key="${member.id}"><span>${hostRules.displayPlayerName(member.name)}</span> ${checkInSwitch(desk, member)}</div>`;
}

function teamActions(desk: Desk, id: string, members: readonly TournamentPlayer[]): Markup[] {
  const { tournament } = desk;
  // Follows the changes of the team itself, so a running check-in of a member doesn't disable
  // "Remove".
  const disabled = isBusy(desk, placeOfRow(id));
  // Editing works per player, so a team of two gets two items, each with the member's id instead
  // of the team's.
  const edits = members.map((member) =>
    menuItem(`Edit ${hostRules.displayPlayerName(member.name)}`, {
      on: editPlayerEvents.action('player-edit-start', { id: member.id }),
    }),
  );
  // Each right adds its own items. The row draws the menu only for someone who may edit or kick,
  // and the menu calls this function only while it is open.
  return [
    ...(consoleCan(tournament, 'player.edit') ? edits : []),
    ...(consoleCan(tournament, 'player.kick')
      ? [menuItem('Remove', { on: rowEvents.action('team-remove', { id }), disabled, danger: true })]
      : []),
  ];
}
