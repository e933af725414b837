/*
 * Lists the player's friends with their presence and a button to invite each one to the lobby.
 * Friends and presence come from the friends store, and invitations go out through the LFG store.
 * The times of earlier invitations belong to the parent: a successful invitation is reported
 * through `onInvited` and returns in `invitedAt`, which together with the current time decides the
 * text and state of the button.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import { useDeviceNow } from '../../../core/dom/use-now';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { LoadedList } from '../../../core/kit/notices/loaded-list';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { PresenceDot } from '../../../core/kit/portraits/presence-dot';
import { useFriendsStore } from '../../../players/friends-store';
import { useLfgStore } from '../../../players/lfg-store';
import { inviteButtonState } from './lobby-invitations';

const BUTTON_TEXTS = { invite: 'Invite', invited: 'Invited', resend: 'Resend' } as const;

interface FriendsToInviteProps {
  /**
   * Null if the lobby has no valid code; pressing a button then does nothing.
   */
  code: string | null;
  memberIds: readonly string[];
  /** Player id → time of the last invitation. */
  invitedAt: Readonly<Record<string, number>>;
  /**
   * Called only after `inviteFriend` has reported success, so that the time can be recorded.
   */
  onInvited: (friendId: string) => void;
}

export function FriendsToInvite({ code, memberIds, invitedAt, onInvited }: FriendsToInviteProps) {
  // Separate selectors, so a change to another part of the store does not render the list again.
  const friends = useFriendsStore((store) => store.friends);
  const hasFailed = useFriendsStore((store) => store.error !== null);
  const presence = useFriendsStore((store) => store.presence);
  const now = useDeviceNow(true);

  function invite(friendId: string): void {
    // If `inviteFriend` returns false, no time is recorded and the button keeps its text, ready
    // for another try.
    if (code && useLfgStore.getState().inviteFriend(friendId, code)) onInvited(friendId);
  }

  // Retrying loads the friends again but not their presence.
  return (
    <LoadedList
      items={friends}
      hasFailed={hasFailed}
      loading={<LoadingLine>Loading your friends…</LoadingLine>}
      failed={
        <FailedState onRetry={() => void useFriendsStore.getState().loadFriends()}>
          Could not load your friends.
        </FailedState>
      }
      empty={<p>No friends to invite yet.</p>}
    >
      {(shown) => (
        <ul className="qlmr-invite__friends">
          {shown.map(({ player: { id, displayName } }) => {
            const name = displayPlayerName(displayName);
            // Never invited gives "Invite". 10 seconds after an invitation it is "Invited" and
            // disabled; from 30 seconds on it is "Resend" and can be pressed again.
            const state = inviteButtonState(invitedAt[id], now);
            // Members of the lobby get a badge in place of the button. A friend without a presence
            // entry is shown as offline.
            return (
              <li key={id}>
                <PresenceDot isOnline={presence[id]?.online ?? false} />
                <span>{name}</span>
                {memberIds.includes(id) ? (
                  <span className="qlmr-badge qlmr-badge--green">In lobby</span>
                ) : (
                  <button
                    type="button"
                    className="qlmr-btn qlmr-btn--sm"
                    aria-label={`${BUTTON_TEXTS[state]} ${name}`}
                    disabled={state === 'invited'}
                    onClick={() => invite(id)}
                  >
                    {BUTTON_TEXTS[state]}
                  </button>
                )}
              </li>
            );
          })}
        </ul>
      )}
    </LoadedList>
  );
}
