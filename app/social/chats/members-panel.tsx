/*
 * Lists who is in the conversation and offers the actions that the player's role allows. In a
 * group the owner can kick others and decide whether members may invite; the invitation form
 * appears for the owner and, if that is allowed, for the other members too. The actions go to the
 * conversation store, while the display follows the conversation passed in.
 */
import { useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { OpenConversation } from '#shared/api/conversations';
import { useTask } from '../../core/async/use-task';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { SelectField } from '../../core/kit/fields/select-field';
import { useFriendsStore } from '../../players/friends-store';
import { PlayerLink } from '../../players/player-link';
import { useConversationStore } from './conversation-store';

/** The members of the conversation, with a form to invite others. */
export function MembersPanel({ active }: { active: OpenConversation }) {
  const { kind, members, myRole, allowMemberInvite } = active;
  const isGroup = kind === 'group';
  // Both conditions are needed: outside a group there are no kick buttons and no checkbox,
  // whatever role the player has.
  const isOwner = isGroup && myRole === 'owner';
  const { kick, toggleAllowInvite } = useConversationStore.getState();
  return (
    <aside className="qlmr-conversation__members" aria-labelledby="chat-members">
      <h3 id="chat-members">Members</h3>
      <ul>
        {members.map(({ playerId, displayName, role }) => (
          <li key={playerId}>
            <PlayerLink playerId={playerId} displayName={displayName} />
            {role === 'owner' && <span className="qlmr-badge qlmr-badge--gold">★ owner</span>}
            {isOwner && role !== 'owner' && (
              <button
                type="button"
                className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
                aria-label={`Kick ${displayPlayerName(displayName)}`}
                onClick={onFirstClick(() => void kick(playerId))}
              >
                Kick
              </button>
            )}
          </li>
        ))}
      </ul>
      {isGroup && (isOwner || allowMemberInvite) && <InviteFriend members={members} />}
      {isOwner && (
        <label className="qlmr-check">
          <input
            type="checkbox"
            checked={allowMemberInvite}
            onChange={({ target }) => toggleAllowInvite(target.checked)}
          />
          Let members invite others
        </label>
      )}
    </aside>
  );
}

function InviteFriend({ members }: Pick<OpenConversation, 'members'>) {
  const friends = useFriendsStore((store) => store.friends);
  const [chosenId, setChosenId] = useState('');
  // Until the friends are loaded there is simply nobody to choose. Friends who are members already
  // are left out: with friends A and B and A in the group, only B is offered.
  const others = (friends ?? []).filter(
    ({ player }) => !members.some(({ playerId }) => playerId === player.id),
  );
  // The conversation shows errors, so this task needs no text.
  const { run } = useTask('Failed to invite.');
  const invite = async () => {
    const isInvited = await useConversationStore.getState().invite(chosenId);
    // The choice is reset only on success, so a failed invitation can be sent again as it is. The
    // player may also choose someone else while this one runs: if A was invited and the field now
    // says B, the comparison fails and B stays.
    if (isInvited) setChosenId((now) => (now === chosenId ? '' : now));
  };
  return (
    <form
      className="qlmr-conversation__invite"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load a page. The button is
        // only marked as disabled and can still be pressed, so the next line has to stop an empty
        // choice.
        event.preventDefault();
        if (chosenId) void run(invite);
      }}
    >
      <SelectField
        label="Invite a friend"
        name="invited"
        value={chosenId}
        onChange={setChosenId}
        options={[
          { value: '', label: 'Select…' },
          ...others.map(({ player }) => ({ value: player.id, label: displayPlayerName(player.displayName) })),
        ]}
      />
      <button type="submit" className="qlmr-btn qlmr-btn--sm" aria-disabled={!chosenId}>
        Add
      </button>
    </form>
  );
}
