/*
 * Lists the open invitations to Houses and lets the player accept or decline them. The invitations
 * live in a shared store, which is loaded on mounting and redraws the panel when its list changes.
 * Both buttons run through `answer`, which handles the busy state and errors; accepting may also
 * lead on to the House's page.
 */
import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { HouseInvite } from '#shared/api/house-invites';
import { houseRoute } from '#shared/links/place-routes';
import { messageOf } from '../../core/api/answers';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { FormMessage } from '../../core/kit/notices/form-message';
import { styleVariables } from '../../core/kit/style-variables';
import { HouseShield, houseEmblemColor } from '../../houses/display/house-shield';
import { useHouseStore } from '../../houses/house-store';
import { useHouseInviteStore } from '../../social/notices/house-invite-store';
import { houseInviteExpiryText } from '../../social/notices/house-invite-texts';
import { SocialPanel } from '../../social/social-panel';

/** The invitations to Houses that the player hasn't answered yet. */
export function HouseInvitesPanel() {
  const invites = useHouseInviteStore((store) => store.invites);
  // A list, because a second invitation can be answered while the first is still under way. Only
  // the buttons of the listed ids are disabled.
  const [busyIds, setBusyIds] = useState<readonly string[]>([]);
  const [error, setError] = useState<string | null>(null);
  const navigate = useNavigate();
  // `void` discards the promise, because React accepts only a cleanup function or undefined from
  // an effect.
  useEffect(() => void useHouseInviteStore.getState().load(), []);

  // Runs `task` with the buttons of one invitation disabled. It handles the rejection itself, so
  // callers can ignore the promise.
  async function answer(id: string, task: () => Promise<unknown>): Promise<void> {
    // Updates from the latest list, so that answers running side by side don't drop each other's
    // ids.
    setBusyIds((ids) => [...ids, id]);
    setError(null);
    // The rejection is caught here so that the next line runs in either case and the buttons work
    // again after a failure.
    await task().catch((reason) => setError(messageOf(reason)));
    setBusyIds((ids) => ids.filter((other) => other !== id));
  }
  const accept = (id: string) =>
    answer(id, async () => {
      const accepted = await useHouseInviteStore.getState().accept(id);
      // An answer of another kind means that the player isn't an active member yet, so the panel
      // stays open.
      if (accepted.kind !== 'ACTIVE') return;
      // Refreshes the player's Houses before the move, so the new one is loaded when its page
      // opens. If this fails, the error is shown and no navigation follows.
      await useHouseStore.getState().loadMine();
      navigate(houseRoute(accepted.houseId));
    });
  const decline = (id: string) => answer(id, () => useHouseInviteStore.getState().decline(id));

  // Has to stay below the hooks, which React needs to run in the same order on each render.
  if (invites.length === 0) return null;
  return (
    <SocialPanel title={`Invites · ${invites.length}`}>
      <ul>
        {invites.map((invite) => (
          <li
            key={invite.id}
            className="qlmr-social-feed__item qlmr-houses-tab__invite"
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
              disabled={busyIds.includes(invite.id)}
              onClick={onFirstClick(() => void accept(invite.id))}
            >
              Accept
            </button>
            <button
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              disabled={busyIds.includes(invite.id)}
              onClick={onFirstClick(() => void decline(invite.id))}
            >
              Decline
            </button>
          </li>
        ))}
      </ul>
      <FormMessage tone="error">{error}</FormMessage>
    </SocialPanel>
  );
}

function inviteLine({ inviter, expiresAt }: HouseInvite): string {
  const name = displayPlayerName(inviter.displayName) || 'a player';
  // Drops an empty expiry text together with its separator, leaving for example just "Invited by
  // Ada".
  return [`Invited by ${name}`, houseInviteExpiryText(expiresAt)].filter(Boolean).join(' · ');
}
