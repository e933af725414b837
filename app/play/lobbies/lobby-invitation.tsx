import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { useProfileStore } from '../../core/profile/profile-store';
import { useLfgStore } from '../../players/lfg-store';
import { lobbyPath } from './lobby-path';

/** Hears of players who want to play with this one, and asks into their lobbies, but for the one where they are. */
export function LobbyInvitation({ currentCode = '' }) {
  const profileId = useProfileStore((store) => store.profile?.id);
  const displayName = useProfileStore((store) => store.profile?.displayName);
  const invitation = useLfgStore(({ invitations }) =>
    invitations.find(({ lobbyCode }) => lobbyCode !== currentCode.toUpperCase()),
  );
  const navigate = useNavigate();

  useEffect(() => {
    const { connect, disconnect } = useLfgStore.getState();
    connect(profileId, displayName);
    return disconnect;
  }, [profileId, displayName]);

  if (!invitation) return null;
  const { fromName, lobbyCode } = invitation;
  const settle = () => useLfgStore.getState().settleInvitation(lobbyCode);
  const join = () => {
    settle();
    navigate(lobbyPath(lobbyCode));
  };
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
