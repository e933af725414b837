/*
 * Lets the player name a group, tick friends and create it. The player preselected by the address
 * and the ticked friends end up in one list of ids, which the counter, the submit button and the
 * request all use. Creation runs as a task that supplies the form's busy state and error text, and
 * success leads to the new conversation.
 */
import { useEffect, useState } from 'react';
import { useNavigate, useSearchParams } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import { CHAT_TITLE_MAX } from '#shared/chat/message-limits';
import { toggleInList, unionLists } from '#shared/lib/lists';
import { useTask } from '../../core/async/use-task';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Form } from '../../core/kit/fields/form';
import { TextField } from '../../core/kit/fields/text-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useFriendsStore } from '../../players/friends-store';
import { FriendsMissing } from '../friends/friends-missing';
import { PlayerRow } from '../friends/player-row';
import { chatPath, socialHref } from '../social-routes';
import { useConversationStore } from './conversation-store';
import './create-group-chat-dialog.css';

/** Creates a group with friends. The parameter `with` of the address preselects a player. */
export function CreateGroupChatDialog() {
  const [query] = useSearchParams();
  const invitedId = query.get('with');
  const navigate = useNavigate();
  const [name, setName] = useState('');
  // Holds ids, not players, so a preselected player counts as selected even while the friends are
  // still loading or if that player isn't among them.
  const [memberIds, setMemberIds] = useState<readonly string[]>([]);
  const { isBusy: isCreating, error, run } = useTask('Failed to create group chat.');

  useEffect(() => {
    void useFriendsStore.getState().loadFriends();
  }, []);
  useEffect(() => {
    // Adds to the current choice instead of replacing it, so friends who are already ticked stay
    // when the parameter changes. Without the parameter the id is null and nothing is added.
    if (invitedId) setMemberIds((ids) => unionLists(ids, [invitedId]));
  }, [invitedId]);

  const create = () =>
    run(async () => {
      const { createConversation } = useConversationStore.getState();
      // The path needs the new id, so navigation waits for the creation; if that rejects, navigate
      // isn't reached and the form keeps its name and ticks. A name of only spaces is trimmed to
      // nothing and becomes "Group Chat".
      navigate(chatPath(await createConversation(name.trim() || 'Group Chat', [...memberIds])));
    });

  return (
    <Form className="qlmr-new-chat" isBusy={isCreating} onSubmit={() => void create()}>
      <h2>Create Group Chat</h2>
      <TextField
        label="Chat name"
        name="chat-name"
        maxLength={CHAT_TITLE_MAX}
        placeholder="e.g. Friday Night Throwdown"
        value={name}
        onChange={setName}
      />
      <fieldset>
        <legend className="qlmr-field__label">Add friends ({memberIds.length} selected)</legend>
        <Friends chosenIds={memberIds} onToggle={(id) => setMemberIds((ids) => toggleInList(ids, id))} />
      </fieldset>
      <FormMessage tone="error" isWaiting={isCreating}>
        {error}
      </FormMessage>
      <div className="qlmr-actions">
        <GoButton className="qlmr-btn qlmr-btn--ghost" to={socialHref({ tab: 'chats' })}>
          Cancel
        </GoButton>
        <button
          type="submit"
          className="qlmr-btn qlmr-btn--primary"
          disabled={memberIds.length === 0 || isCreating}
        >
          {isCreating ? 'Creating…' : 'Create Chat'}
        </button>
      </div>
    </Form>
  );
}

/**
 * The parent owns the choice. The list only displays it and reports the id of a toggled friend, so
 * there is no second copy to keep in step.
 */
interface FriendsProps {
  chosenIds: readonly string[];
  onToggle: (playerId: string) => void;
}

function Friends({ chosenIds, onToggle }: FriendsProps) {
  const friends = useFriendsStore((store) => store.friends);
  // A list that isn't there and an empty one are different cases: the first is left to
  // FriendsMissing, the second gets a hint on how to find friends.
  if (!friends) return <FriendsMissing />;
  if (friends.length === 0) return <p>You have no friends yet. Add some from the Social Hub first.</p>;
  return friends.map(({ friendshipId, player }) => (
    <label key={friendshipId} className="qlmr-new-chat__friend">
      <PlayerRow player={player} />
      <input
        type="checkbox"
        aria-label={displayPlayerName(player.displayName)}
        checked={chosenIds.includes(player.id)}
        onChange={() => onToggle(player.id)}
        onKeyDown={(event) => {
          // Enter in a checkbox would submit the surrounding form and create the group too early.
          // Here it toggles the friend, as the space bar does, and other keys keep their normal
          // effect.
          if (event.key !== 'Enter') return;
          event.preventDefault();
          onToggle(player.id);
        }}
      />
    </label>
  ));
}
