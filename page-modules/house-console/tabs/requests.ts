/*
 * Shows who is waiting to join a house and who has been invited. The two come from different
 * places: join requests are part of `desk.house`, while invites are a separate list that is loaded
 * when the tab calls `invites.ensure`. Answering a request therefore refreshes the house, and
 * revoking an invite renews just the list of invites.
 */
import {
  type HouseDesk,
  type HouseTab,
  houseAllows,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#modules/house-console/house-desk';
import { dropList, houseList } from '#modules/house-console/house-list';
import { emptyLine, housePanel } from '#modules/house-console/house-pieces';
import { personList, personRow } from '#modules/house-console/person-row';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { PendingInvitesAnswer } from '#shared/api/houses';
import { html } from '#shared/lib/markup';
import { memberButton, memberEvents } from './member-changes';

const on = pageEvents<HouseDesk>()({
  actions: {
    'h-invite-revoke': houseChange<{ iid: string; name: string }>({
      ask: ({ name }) =>
        sure(
          `Revoke the invite for ${name || 'this player'}? They will no longer be able to accept it.`,
          'Revoke',
        ),
      send: ({ iid }, desk) => desk.host.api('DELETE', housePath(desk, 'invites', iid)),
      failure: 'Could not revoke the invite',
      // The list is dropped before `ensure`, which is also the tab's ordinary load, so that the
      // revoked invite does not stay in it. The return type is written out because `on` and
      // `invites` refer to each other, and TypeScript could not infer their types in a circle.
      // Using `invites` before its declaration works because this runs later, on a press.
      reloads(desk): Promise<void> | undefined {
        dropList(desk, 'invites');
        return invites.ensure(desk);
      },
      done: () => 'Invite revoked.',
    }),
  },
});

const invites = houseList({
  name: 'invites',
  // An answer that can't be read gives undefined, which is distinct from an empty list of invites.
  read: (answer) => broughtBy(answer, PendingInvitesAnswer)?.invites,
  noneText: 'No pending invites.',
  // `personRow` takes a `playerId`, so the invitee's `id` is copied to that name. The Revoke
  // button carries the id of the invite instead, since that is what the DELETE path needs.
  draw: (desk, items) =>
    personList(
      items.map(({ id, invitee, inviter, expiresAt }) =>
        personRow(
          desk,
          { ...invitee, playerId: invitee.id },
          {
            chips: html`
              ${hubChip(`Invited by ${hostRules.displayPlayerName(inviter.displayName) || 'a member'}`, 'count')}
              ${hubChip(`Expires ${hostRules.houseBanDate(expiresAt)}`, 'warn')}`,
            buttons: button('Revoke', {
              size: 'sm',
              accent: 'orange',
              disabled: isChanging(desk),
              on: on.action('h-invite-revoke', { iid: id, name: invitee.displayName }),
            }),
          },
        ),
      ),
    ),
});

/** Players who have asked to join the House, and those who were invited. */
export const requests: HouseTab = {
  draw(desk) {
    const { pending } = desk.house;
    // A denial is sent as a kick, so it needs the permission to kick. Approve has no check of its
    // own here.
    const mayDeny = houseAllows(desk, 'members.kick');
    const drawn = pending.map((player) =>
      personRow(desk, player, {
        chips: hubChip('Wants to join', 'warn'),
        buttons: html`
          ${memberButton(desk, 'h-approve', player)}
          ${mayDeny && memberButton(desk, 'h-deny', player)}`,
      }),
    );
    return html`
      ${housePanel(
        { title: 'Join requests', key: 'requests' },
        drawn.length > 0 ? personList(drawn) : emptyLine('No one is waiting to join.'),
      )}
      ${housePanel({ title: 'Pending invites', key: 'invites', role: 'house-invites' }, invites.draw(desk))}`;
  },
  on: [on, memberEvents, invites.on],
  load: invites.ensure,
};
