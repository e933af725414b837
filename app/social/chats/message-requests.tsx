/*
 * Shows the message requests that wait for the player, with buttons to approve, reject or report.
 * The requests, their error and the ids being answered live in the conversation store, so the list
 * follows the store after an answer. Approving also hands the conversation's id to the parent,
 * while reporting opens a dialog that belongs to the outer component.
 */
import { useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { MessageRequest } from '#shared/api/conversations';
import type { PlayerSummary } from '#shared/api/players';
import { countText } from '#shared/lib/texts';
import { inPart } from '../../core/parts/in-part';
import { useAuthStore } from '../../core/session/auth-store';
import { useReportGate } from '../../safety/reports/report-gate';
import { PlayerRow } from '../friends/player-row';
import { useConversationStore } from './conversation-store';

/**
 * The import sits in a function, so the dialog's module needn't be loaded along with this one.
 */
const ReportPlayerDialog = inPart(
  () => import('../../safety/reports/report-player-dialog'),
  'ReportPlayerDialog',
);

interface MessageRequestsProps {
  onApproved: (conversationId: string) => void;
}

/** The list of players who want to write to the player. */
export function MessageRequests({ onApproved }: MessageRequestsProps) {
  // An error alone keeps the section visible. Otherwise a failure would go unseen when there are
  // no requests to show.
  const isEmpty = useConversationStore(
    ({ requests, requestError }) => requests.length === 0 && !requestError,
  );
  const myId = useAuthStore((store) => store.playerId);
  // Null while no dialog is open. The player is held here and not looked up in the store's
  // requests, so the id and the name remain available after the request is gone.
  const [reported, setReported] = useState<PlayerSummary | null>(null);
  return (
    <>
      {!isEmpty && <RequestList onApproved={onApproved} onReport={setReported} />}
      {/* Outside the list, so that the dialog stays open when its request is removed. */}
      {reported && myId && (
        <ReportPlayerDialog
          reporterId={myId}
          reportedId={reported.id}
          reportedName={reported.displayName}
          onClose={() => setReported(null)}
        />
      )}
    </>
  );
}

/**
 * The callbacks pass unchanged through the list to the single request, so each level's props
 * extend those of the level above and add only what is new.
 */
interface RequestListProps extends MessageRequestsProps {
  onReport: (requester: PlayerSummary) => void;
}

function RequestList({ onApproved, onReport }: RequestListProps) {
  const requests = useConversationStore((store) => store.requests);
  const error = useConversationStore((store) => store.requestError);
  return (
    <section className="qlmr-chats__requests" aria-labelledby="message-requests">
      <h2 id="message-requests">
        Message requests <span className="qlmr-badge qlmr-badge--magenta">{requests.length}</span>
      </h2>
      {error && (
        <p className="qlmr-chats__error" role="alert">
          {error}
        </p>
      )}
      <ul>
        {requests.map((request) => (
          <li key={request.conversationId}>
            <Request request={request} onApproved={onApproved} onReport={onReport} />
          </li>
        ))}
      </ul>
    </section>
  );
}

interface RequestProps extends RequestListProps {
  request: MessageRequest;
}

function Request({ request, onApproved, onReport }: RequestProps) {
  const { conversationId, requester } = request;
  // Busy requests are tracked by conversation, so answering one disables its own buttons and
  // leaves those of the others usable.
  const isBusy = useConversationStore((store) => store.requestBusy.includes(conversationId));
  // The dialog above appears only if there is a player id. Without one a click on Report would
  // show nothing, so the button is disabled instead.
  const isSignedIn = useAuthStore((store) => store.playerId !== null);
  // The gate concerns reports only: `blocked` leaves Approve and Reject usable, and `message`
  // becomes the tooltip of the Report button.
  const { blocked, message } = useReportGate();
  const { approveRequest, rejectRequest } = useConversationStore.getState();
  const name = displayPlayerName(requester.displayName);
  const approve = async () => {
    // The parent is told only after the store has answered, and only if the approval succeeded.
    // After a failure the player stays where they are.
    if (await approveRequest(conversationId)) onApproved(conversationId);
  };
  return (
    <>
      <PlayerRow player={requester} line={detailsOf(request)} />
      <div className="qlmr-chats__answers">
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          data-accent="green"
          aria-label={`Approve ${name}`}
          disabled={isBusy}
          onClick={approve}
        >
          Approve
        </button>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          aria-label={`Reject ${name}`}
          disabled={isBusy}
          onClick={() => rejectRequest(conversationId)}
        >
          Reject
        </button>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
          aria-label={`Report ${name}`}
          title={message ?? undefined}
          disabled={isBusy || blocked || !isSignedIn}
          onClick={() => onReport(requester)}
        >
          Report
        </button>
      </div>
    </>
  );
}

/**
 * Parts that don't apply are false, null or empty, and the filter drops them before joining, so no
 * separator is left over. A group request titled "Duos" without waiting messages or shared Houses
 * gives just "Group: Duos".
 */
function detailsOf({ kind, title, waiting, sharedHouses }: MessageRequest): string {
  const parts = [
    kind === 'group' && title && `Group: ${title}`,
    waitingMessagesText(waiting),
    sharedHousesText(sharedHouses),
  ];
  return parts.filter(Boolean).join(' · ');
}

/**
 * Zero gives an empty text, which detailsOf leaves out, so the line never speaks of 0 messages.
 * Shared Houses are treated the same way below.
 */
function waitingMessagesText(count: number): string {
  return count > 0 ? `${countText(count, 'message')} waiting` : '';
}

function sharedHousesText(count: number): string {
  return count > 0 ? countText(count, 'shared House') : '';
}
