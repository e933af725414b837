/*
 * Renders one friend with buttons to remove, message or invite them. The parent owns which row is
 * open and shows the notices, so the row only reports through `onToggle` and `onNotice`. Messages
 * and invitations first close the actions, then do their work. The target of an invitation isn't
 * asked for but taken from the page the viewer is on.
 */
import { useLocation, useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { Friend } from '#shared/api/friends';
import { RATING_LABEL } from '#shared/games/rating';
import { CloseButton } from '../../core/kit/buttons/close-button';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { Icon } from '../../core/kit/icons/icon';
import { useFriendsStore } from '../../players/friends-store';
import { useLfgStore } from '../../players/lfg-store';
import { notifyDirectMessageResult, openDirectMessage } from '../chats/direct-message';
import { PlayerRow } from './player-row';

/** Invitations also accept the code of a match's room instead of a lobby's. */
const LOBBY_PATH = /^\/(?:lobby|game)\/([^/]+)$/;

interface FriendRowProps {
  friend: Friend;
  /** The buttons for this friend are visible. */
  isOpen: boolean;
  onToggle: () => void;
  onNotice: (text: string) => void;
}

export function FriendRow({ friend, isOpen, onToggle, onNotice }: FriendRowProps) {
  const { friendshipId, player } = friend;
  const name = displayPlayerName(player.displayName);
  const navigate = useNavigate();
  // "/lobby/AB12" gives "AB12". A longer path such as "/lobby/AB12/chat" doesn't match and gives
  // undefined.
  const lobbyCode = LOBBY_PATH.exec(useLocation().pathname)?.[1];

  const message = async () => {
    // The button is only visible while the row is open, so toggling here closes it, without
    // waiting for the chat to open.
    onToggle();
    notifyDirectMessageResult(await openDirectMessage(player.id, navigate));
  };
  const invite = () => {
    onToggle();
    // There is nothing to invite to, so the viewer is sent to the form for creating a lobby. No
    // invitation is kept for later.
    if (!lobbyCode) {
      onNotice('Create or join a lobby first');
      navigate('/lobbies?tab=create');
      return;
    }
    // Reads the store at the time of the click, without subscribing the row to it. A false result
    // is reported as being offline, and the invitation isn't repeated automatically.
    const isSent = useLfgStore.getState().inviteFriend(player.id, lobbyCode);
    onNotice(isSent ? `Invite sent to ${name}` : 'You are offline. Try again in a moment.');
  };

  return (
    <div className="qlmr-friends__friend">
      <PlayerRow player={player} line={`${RATING_LABEL} ${player.skillRating}`}>
        <CloseButton
          className="qlmr-friends__remove"
          title="Remove friend"
          label={`Remove friend ${name}`}
          onClick={onFirstClick(() => void useFriendsStore.getState().removeFriend(friendshipId))}
        />
        <button
          type="button"
          className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon qlmr-btn--opens"
          title="Actions"
          aria-label={`Actions for ${name}`}
          aria-expanded={isOpen}
          onClick={onToggle}
        />
      </PlayerRow>
      {isOpen && (
        <div className="qlmr-friends__actions">
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={message}>
            <Icon name="chat" /> Message
          </button>
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={invite}>
            <Icon name="dice" /> Invite
          </button>
        </div>
      )}
    </div>
  );
}
