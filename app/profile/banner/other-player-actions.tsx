/*
 * Works out how the viewer stands to the shown player and offers the matching actions.
 * OtherPlayerActions loads the friend state and hands it down: FriendControl merges it with the
 * result of its own click, and MessageButton uses it to decide whether to ask for a birth date.
 * Reporting doesn't depend on it and has its own gate. The birth date prompt and the report dialog
 * are mounted when a click calls for them.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { FriendIds, OpenFriendRequest } from '#shared/api/friends';
import { list } from '#shared/lib/reading';
import { authedFetch } from '../../core/api/authed-fetch';
import { callService } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { copyShareLink } from '../../core/clipboard/copy-with-toast';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { Icon } from '../../core/kit/icons/icon';
import { DropdownMenu } from '../../core/kit/menus/dropdown-menu';
import { inPart } from '../../core/parts/in-part';
import type { PlayerProfile } from '../../core/profile/player-profile';
import { useAuthStore } from '../../core/session/auth-store';
import { sessionPlayerId } from '../../core/session/session';
import { useFriendsStore } from '../../players/friends-store';
import { useReportGate } from '../../safety/reports/report-gate';
import { notifyDirectMessageResult, openDirectMessage } from '../../social/chats/direct-message';

/**
 * Named by a dynamic import and the name of its export, so it is not among the static imports of
 * this module. The same goes for the report dialog.
 */
const BirthDatePrompt = inPart(() => import('../../play/age-gate/birth-date-prompt'), 'BirthDatePrompt');
const ReportPlayerDialog = inPart(
  () => import('../../safety/reports/report-player-dialog'),
  'ReportPlayerDialog',
);

/**
 * 'pending' covers requests in both directions, sent and received.
 */
type FriendState = 'friends' | 'pending' | 'none';

/**
 * Needs both lists for an answer. If one request fails, the whole call rejects and there is no
 * state.
 */
async function askFriendState(playerId: string, signal: AbortSignal): Promise<FriendState> {
  const [friends, requests] = await Promise.all([
    callService('/api/friends', FriendIds, { signal }),
    callService('/api/friends/requests?direction=all', list(OpenFriendRequest), { signal }),
  ]);
  // Tested before the requests, so a friendship wins over a request that is still listed for the
  // same player.
  if (friends.some(({ player }) => player.id === playerId)) return 'friends';
  // On the profile of p2, a request from p2 to the viewer counts as much as one from the viewer to
  // p2.
  const isAsked = requests.some(({ senderId, receiverId }) => [senderId, receiverId].includes(playerId));
  return isAsked ? 'pending' : 'none';
}

/** The buttons to befriend, message or report another player. */
export function OtherPlayerActions({ player }: { player: PlayerProfile }) {
  // While there is no answer, the state falls back to 'none': Add Friend is offered, and a message
  // is handled as one to a player who is no friend.
  const { answer: friendState } = useAnswer(player.id, (signal) => askFriendState(player.id, signal));
  return (
    <>
      <FriendControl playerId={player.id} known={friendState ?? 'none'} />
      <MessageButton playerId={player.id} isFriend={friendState === 'friends'} />
      <MoreActions player={player} />
    </>
  );
}

function FriendControl({ playerId, known }: { playerId: string; known: FriendState }) {
  // Compared with false, so the button stays enabled while it is unknown whether the address is
  // verified.
  const canAct = useAuthStore((store) => store.emailVerified !== false);
  // The outcome of a click in this control, or null before the first one.
  const [asked, setAsked] = useState<FriendState | null>(null);
  // A loaded friendship beats the click; otherwise the click beats the loaded state. With known
  // 'none' and asked 'pending' the result is 'pending', and with known 'friends' it is 'friends'
  // whatever was asked.
  const state = known === 'friends' ? known : (asked ?? known);
  if (state !== 'none') {
    return (
      <span className="qlmr-badge">
        <Icon name={state === 'friends' ? 'check' : 'clock'} />{' '}
        {state === 'friends' ? 'Friends' : 'Requested'}
      </span>
    );
  }

  const addFriend = async () => {
    // Set before the request is sent, so the badge replaces the button at once and a second click
    // is impossible. The result then takes its place, and 'none' brings the button back.
    setAsked('pending');
    setAsked(await useFriendsStore.getState().sendRequest(playerId, authedFetch));
  };
  return (
    <button
      type="button"
      className="qlmr-btn"
      disabled={!canAct}
      title={canAct ? undefined : 'Verify your account to add friends'}
      onClick={addFriend}
    >
      <Icon name="user-plus" /> Add Friend
    </button>
  );
}

function MessageButton({ playerId, isFriend }: { playerId: string; isFriend: boolean }) {
  const navigate = useNavigate();
  const [isAsked, setAsked] = useState(false);
  // Shared by the direct path and the path through the prompt, so both report the result in the
  // same way.
  const write = async () => notifyDirectMessageResult(await openDirectMessage(playerId, navigate));
  // Friends skip the prompt. For others it opens if birthDateSet is exactly false; an unknown
  // value doesn't hold the message back. The store is read at the time of the click, so a birth
  // date saved elsewhere in the meantime counts.
  const begin = onFirstClick(() => {
    if (isFriend || useAuthStore.getState().birthDateSet !== false) void write();
    else setAsked(true);
  });
  return (
    <>
      <button type="button" className="qlmr-btn" onClick={begin}>
        <Icon name="chat" /> Message
      </button>
      {isAsked && (
        <BirthDatePrompt
          context="message"
          onDone={(isSaved) => {
            // The prompt closes in either case, but the chat is opened only after a successful
            // save. Cancelling sends the user back to the plain button.
            setAsked(false);
            if (isSaved) void write();
          }}
        />
      )}
    </>
  );
}

function MoreActions({ player: { id, displayName } }: { player: PlayerProfile }) {
  const { blocked, message } = useReportGate();
  const [isReporting, setReporting] = useState(false);
  // Without a session there is no reporter, and the dialog below isn't rendered even when
  // isReporting is true.
  const reporterId = sessionPlayerId();
  return (
    <>
      <DropdownMenu label="More" trigger="More" triggerClassName="qlmr-btn" align="right">
        <button
          type="button"
          role="menuitem"
          disabled={blocked}
          title={message ?? undefined}
          onClick={() => setReporting(true)}
        >
          Report
        </button>
        {message && <p className="qlmr-profile-banner__blocked">{message}</p>}
        <button type="button" role="menuitem" onClick={() => void copyShareLink('player', id)}>
          Copy profile link
        </button>
      </DropdownMenu>
      {isReporting && reporterId && (
        <ReportPlayerDialog
          reporterId={reporterId}
          reportedId={id}
          reportedName={displayName}
          onClose={() => setReporting(false)}
        />
      )}
    </>
  );
}
