import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { HouseInvite } from '#shared/api/house-invites';
import { houseRoute } from '#shared/links/place-routes';
import { useTask } from '../../core/async/use-task';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { Panel } from '../../core/kit/layout/panel';
import { FormMessage } from '../../core/kit/notices/form-message';
import { styleVariables } from '../../core/kit/style-variables';
import { HouseShield, houseEmblemColor } from '../../houses/display/house-shield';
import { useHouseStore } from '../../houses/house-store';
import { useHouseInviteStore } from '../../social/notices/house-invite-store';
import { houseInviteExpiryText } from '../../social/notices/house-invite-texts';

/** Whatever others have asked the player into. */
export function HouseInvitesPanel() {
  const invites = useHouseInviteStore((store) => store.invites);
  const { isBusy, error, run } = useTask('Could not answer the invite');
  const navigate = useNavigate();
  useEffect(() => void useHouseInviteStore.getState().load(), []);

  const accept = (id: string) =>
    run(async () => {
      const { kind, ...accepted } = await useHouseInviteStore.getState().accept(id);
      await useHouseStore.getState().loadMine();
      if (kind === 'ACTIVE' && 'houseId' in accepted) navigate(houseRoute(accepted.houseId));
    });
  const decline = (id: string) => run(() => useHouseInviteStore.getState().decline(id));

  if (invites.length === 0) return null;
  return (
    <Panel title={`Invites · ${invites.length}`}>
      <ul>
        {invites.map((invite) => (
          <li
            key={invite.id}
            className="qlmr-houses-tab__invite"
            style={styleVariables({ '--house-emblem': houseEmblemColor(invite.house.emblemColor) })}
          >
            <HouseShield house={invite.house} size="sm" />
            <div>
              <strong>{invite.house.name}</strong> {invite.house.tag}
              <p>{inviteLine(invite)}</p>
            </div>
            <button
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              data-accent="green"
              disabled={isBusy}
              onClick={onFirstClick(() => void accept(invite.id))}
            >
              Accept
            </button>
            <button
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              disabled={isBusy}
              onClick={onFirstClick(() => void decline(invite.id))}
            >
              Decline
            </button>
          </li>
        ))}
      </ul>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
    </Panel>
  );
}

function inviteLine({ inviter, expiresAt }: HouseInvite): string {
  const name = displayPlayerName(inviter.displayName) || 'a player';
  return [`Invited by ${name}`, houseInviteExpiryText(expiresAt)].filter(Boolean).join(' · ');
}
