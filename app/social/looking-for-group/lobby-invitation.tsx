/*
 * Asks about one invitation at a time, the first in the store. Both answers settle it by its lobby
 * code, which is what makes room for the next; joining also leads to the lobby.
 */
import { useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { lobbyPath } from '../../play/lobbies/lobby-path';
import { useLfgStore } from '../../players/lfg-store';

/** Asks the player into the lobby of somebody who wants to play with them. */
export function LobbyInvitation() {
  const invitation = useLfgStore((store) => store.invitations[0]);
  const navigate = useNavigate();
  if (!invitation) return null;
  const { fromName, lobbyCode } = invitation;
  const settle = () => useLfgStore.getState().settleInvitation(lobbyCode);
  const join = () => {
    settle();
    navigate(lobbyPath(lobbyCode));
  };
  // The key gives an invitation to another lobby a dialog of its own, instead of reusing the one
  // just answered.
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
