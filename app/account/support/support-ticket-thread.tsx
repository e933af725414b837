/*
 * Shows one ticket with its messages, its screenshot and a box for replies. The ticket is loaded
 * first, and only its answer tells whether there is a screenshot to fetch. After a reply, the
 * thread is loaded again and the owner is told, so that both show the new state. The text of an
 * unfinished reply is kept as a draft for each ticket.
 */
import { useEffect, useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import { localDateTimeText } from '#shared/lib/dates';
import { writtenSince } from '#shared/lib/texts';
import { SUPPORT_LIMITS } from '#shared/support/ticket-draft';
import { useAnswer } from '../../core/async/use-answer';
import { useTask } from '../../core/async/use-task';
import { Field } from '../../core/kit/fields/field';
import { FailedState } from '../../core/kit/notices/failed-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { useDraft } from '../../core/session/use-draft';
import { getSupportAttachment, getSupportTicket, loaded, replyToSupportTicket } from './support-requests';

interface SupportTicketThreadProps {
  id: string;
  onChanged: () => void;
}

/** The blob URL of a ticket's screenshot, which is revoked when the component is unmounted. */
function useAttachment(id: string, hasOne: boolean): string | null {
  const [address, setAddress] = useState<string | null>(null);
  useEffect(() => {
    // Also the case while the ticket is still loading, since `hasOne` is false until then.
    if (!hasOne) return;
    let isShown = true;
    // The URL created by this run of the effect, for the cleanup below. Within the effect, the
    // name hides the imported `loaded`.
    let loaded: string | null = null;
    void getSupportAttachment(id).then((found) => {
      if (!found) return;
      // The cleanup has already run and didn't know this URL, so it has to be released here or it
      // would hold the picture in memory.
      if (!isShown) return URL.revokeObjectURL(found);
      loaded = found;
      setAddress(found);
    });
    return () => {
      isShown = false;
      // Without this, the picture of the previous ticket would still be referred to by its revoked
      // URL after a change of `id`.
      setAddress(null);
      if (loaded) URL.revokeObjectURL(loaded);
    };
  }, [id, hasOne]);
  return address;
}

export function SupportTicketThread({ id, onChanged }: SupportTicketThreadProps) {
  // The id is the key of the answer. `loaded` turns the null of a failed request into a rejection,
  // which sets `hasFailed`.
  const { answer: ticket, hasFailed, retry: reload } = useAnswer(id, () => loaded(getSupportTicket(id)));
  const screenshot = useAttachment(id, ticket?.hasAttachment ?? false);
  if (!ticket) {
    return hasFailed ? (
      <FailedState onRetry={reload}>Could not load this ticket.</FailedState>
    ) : (
      <LoadingLine>Loading...</LoadingLine>
    );
  }
  return (
    <div className="qlmr-ticket-thread">
      {ticket.messages.map(({ id, authorKind, body, createdAt }) => {
        const isStaff = authorKind === 'staff';
        return (
          <article key={id} className={classNames(isStaff && 'is-staff')}>
            <header>
              <strong>{isStaff ? 'Support team' : 'You'}</strong> · {localDateTimeText(createdAt)}
            </header>
            <p>{body}</p>
          </article>
        );
      })}
      {screenshot && <img src={screenshot} alt="Attached screenshot" />}
      <ReplyBox
        id={id}
        onSent={() => {
          // Loads the thread with the new message, while the call after it refreshes the list,
          // where the status or date may differ now.
          reload();
          onChanged();
        }}
      />
    </div>
  );
}

function ReplyBox({ id, onSent }: { id: string; onSent: () => void }) {
  // The key contains the ticket's id, so text written for one ticket doesn't appear in the box of
  // another.
  const [text, setText] = useDraft(`reply ${id}`);
  const { isBusy, error, run } = useTask('Could not send your reply.');

  const send = () =>
    run(async () => {
      // Trims the text and checks its length before sending. The field itself keeps the spaces.
      const result = await replyToSupportTicket(id, text);
      if (!result.ok) throw new Error(result.error);
      // The field stays editable during sending, so its current text is compared with the sent one
      // instead of just being cleared. If nothing was added, it becomes empty.
      setText((now) => writtenSince(text, now));
      onSent();
    });

  return (
    <form
      onSubmit={(event) => {
        // Keeps the browser from submitting the form itself, which would load a new page.
        event.preventDefault();
        void send();
      }}
    >
      <Field label="Reply" note={`${text.length}/${SUPPORT_LIMITS.body}`}>
        {(control) => (
          <textarea
            {...control}
            name="reply"
            rows={3}
            maxLength={SUPPORT_LIMITS.body}
            value={text}
            onChange={({ target }) => setText(target.value)}
          />
        )}
      </Field>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <div className="qlmr-actions">
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isBusy || !text.trim()}>
          {isBusy ? 'Sending...' : 'Reply'}
        </button>
      </div>
    </form>
  );
}
