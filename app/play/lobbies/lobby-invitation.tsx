/*
 * Keeps the LFG store connected for the current profile and turns the first invitation that still
 * matters into a dialog. Both answers settle the invitation in the store, and joining then also
 * navigates to the lobby.
 */
import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { useProfileStore } from '../../core/profile/profile-store';
import { type LobbyInvitation as Invitation, useLfgStore } from '../../players/lfg-store';
import { useLobbyStore } from '../lobby/lobby-store';
import { lobbyPath } from './lobby-path';

/** Shows a dialog when another player invites this one to their lobby. */
export function LobbyInvitation() {
  const profileId = useProfileStore((store) => store.profile?.id);
  const displayName = useProfileStore((store) => store.profile?.displayName);
  const lobby = useLobbyStore((store) => store.lobby);
  // If two players have invited each other and one has accepted, they are already together: ignore the other
  // invitation.
  const isTogether = ({ fromName, lobbyCode }: Invitation) =>
    lobby?.code === lobbyCode || lobby?.players.some((player) => player.displayName === fromName);
  // Takes one invitation at a time. Outside a lobby `isTogether` is false for each of them, so
  // none is skipped.
  const invitation = useLfgStore(({ invitations }) => invitations.find((one) => !isTogether(one)));
  const navigate = useNavigate();

  // The cleanup disconnects on unmount and before connecting again with a changed id or name.
  useEffect(() => {
    const { connect, disconnect } = useLfgStore.getState();
    connect(profileId, displayName);
    return disconnect;
  }, [profileId, displayName]);

  // This return has to stay below the hooks, which must run on every render.
  if (!invitation) return null;
  const { fromName, lobbyCode } = invitation;
  const settle = () => useLfgStore.getState().settleInvitation(lobbyCode);
  const join = () => {
    settle();
    navigate(lobbyPath(lobbyCode));
  };
  // The key is the lobby code, so an invitation to another lobby gets a fresh dialog instead of
  // the state of the previous one.
  return (
    <ConfirmDialog
      key={lobbyCode}
      title={`${displayPlayerName(fromName)} invited you to lobby ${lobbyCode}. Join?`}
      confirmLabel="Join"
      danger={false}
      onConfirm={join}
      onCancel={settle}
    />
  );
}
