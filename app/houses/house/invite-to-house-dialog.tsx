/*
 * Shows a modal with up to two lists of people, where a button beside each name sends an
 * invitation to the given House. The friends come from a shared store, which is asked to load them
 * on mount. The search results come from the service, once the delayed and trimmed text is long
 * enough. Both lists are drawn by the same helper and share one record of invitations by player
 * id, so a friend who also turns up in the search shows the same state in both places.
 */
import { useEffect, useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { House } from '#shared/api/houses';
import { FoundPlayers } from '#shared/api/share-targets';
import { messageOf } from '../../core/api/answers';
import { callService, isRefusal } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { useQuietValue } from '../../core/async/use-quiet-value';
import { SearchField } from '../../core/kit/fields/search-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { useFriendsStore } from '../../players/friends-store';
import { PLAYER_QUERY_MIN } from '../../social/chats/composer/share-search';
import { useHouseInviteStore } from '../../social/notices/house-invite-store';

const SEARCH_DELAY_MS = 250;

/** Returns null if the service refuses the search. Rejects without an answer, so that the last results stay visible. */
async function findPlayers(query: string) {
  // Encoding keeps characters like "&" from ending the parameter early: "a&b" is sent as "a%26b".
  const path = `/api/players/search?q=${encodeURIComponent(query)}`;
  const found = await callService(path, FoundPlayers).catch((error: unknown) => {
    if (isRefusal(error)) return null;
    throw error;
  });
  // A refusal gives no list rather than an empty one. The dialog depends on this: it says that
  // nobody has the name only when a list came back empty.
  return found?.map(({ id, displayName }) => ({ id, name: displayName }));
}

interface InviteToHouseDialogProps {
  house: House;
  onClose: () => void;
}

/** A dialog to invite friends to the House. Staff can also search for other players. */
export function InviteToHouseDialog({ house, onClose }: InviteToHouseDialogProps) {
  const friends = useFriendsStore((store) => store.friends);
  const [query, setQuery] = useState('');
  const wanted = useQuietValue(query, SEARCH_DELAY_MS).trim();
  const isSearched = wanted.length >= PLAYER_QUERY_MIN;
  const { answer: found } = useAnswer(isSearched ? wanted : null, () => findPlayers(wanted), {
    keepsLast: true,
  });
  // An id without an entry can be invited: nothing was sent yet, or sending failed.
  const [invites, setInvites] = useState<Readonly<Record<string, 'sending' | 'sent'>>>({});
  const [error, setError] = useState<string | null>(null);
  // `void` drops the returned value, because React would take anything an effect returns for its
  // cleanup function.
  useEffect(() => void useFriendsStore.getState().loadFriends(), []);

  async function invite(playerId: string) {
    // The button is only `aria-disabled` and still fires clicks, so this check is what stops a
    // second invitation.
    if (invites[playerId]) return;
    // Works on the latest state instead of the `invites` of this render, so that invitations sent
    // at the same time keep each other's marks. Without a state it removes the entry: { a: 'sent',
    // b: 'sending' } becomes { a: 'sent' } for b.
    const mark = (state?: 'sending' | 'sent') =>
      setInvites(({ [playerId]: _, ...others }) => (state ? { ...others, [playerId]: state } : others));
    setError(null);
    mark('sending');
    try {
      await useHouseInviteStore.getState().send(house.id, playerId);
      mark('sent');
    } catch (reason) {
      // Without its mark, the button works again for another attempt.
      mark();
      setError(messageOf(reason));
    }
  }
  const people = (players: readonly { id: string; name: string }[]) => (
    <ul className="qlmr-house__people">
      {players.map(({ id, name }) => (
        <li key={id}>
          {name}
          <button
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-label={invites[id] === 'sent' ? `Invited ${name}` : `Invite ${name}`}
            // Not `disabled`, or keyboard users would lose the focus after each invitation.
            aria-disabled={invites[id] !== undefined}
            onClick={() => void invite(id)}
          >
            {invites[id] === 'sent' ? 'Invited' : 'Invite'}
          </button>
        </li>
      ))}
    </ul>
  );

  return (
    // Without `onClose`, only its button closes the dialog.
    <ModalOverlay ariaLabel="Invite to House" className="qlmr-overlay__panel">
      <div className="qlmr-house__invite">
        <h2>Invite to House</h2>
        <p>They get an invite and, if you are friends, a House card in a direct message.</p>
        {house.viewerCan.includes('members.approve') && (
          <SearchField
            label="Search players"
            placeholder="Search players"
            value={query}
            onChange={setQuery}
          />
        )}
        {isSearched && found && (found.length > 0 ? people(found) : <p>Nobody has this name.</p>)}
        <h3>Friends</h3>
        {!friends && <LoadingLine />}
        {friends?.length === 0 && <p>You have no friends to invite yet.</p>}
        {friends &&
          people(
            friends.map(({ player }) => ({ id: player.id, name: displayPlayerName(player.displayName) })),
          )}
        <FormMessage tone="error">{error}</FormMessage>
        <div className="qlmr-actions">
          <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={onClose}>
            Close
          </button>
        </div>
      </div>
    </ModalOverlay>
  );
}
