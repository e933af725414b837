/*
 * Shows the head of the open conversation and the dialogs to rename, delete or leave it. A button
 * stores its action in the state of the header, and that state decides which dialog is rendered.
 * The dialogs call the conversation store through `useAnsweredAction`, which turns the store's
 * true or false into a finished or failed task. After leaving or deleting, the player is taken to
 * the list of chats; after renaming, just the dialog closes.
 */
import { useState } from 'react';
import { Link, useNavigate } from 'react-router';
import type { OpenConversation } from '#shared/api/conversations';
import { CHAT_TITLE_MAX } from '#shared/chat/message-limits';
import { countText } from '#shared/lib/texts';
import { useTask } from '../../core/async/use-task';
import { TextField } from '../../core/kit/fields/text-field';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { FormDialog } from '../../core/kit/overlays/form-dialog';
import { socialHref } from '../social-routes';
import { conversationName } from './conversation-name';
import { useConversationStore } from './conversation-store';

/**
 * The dialog that is open. It is a single value, so two dialogs can't be open at once.
 */
type Action = 'rename' | 'delete' | 'leave';

interface ConversationHeaderProps {
  active: OpenConversation;
  /** The list of members is open. Only matters in a narrow screen: otherwise it is always visible. */
  hasMembers: boolean;
  /**
   * The header keeps no state for the list of members: it reports the click and shows what comes
   * back in `hasMembers`.
   */
  onMembers: () => void;
}

/** The name of the conversation, with buttons to leave or delete it. */
export function ConversationHeader({ active, hasMembers, onMembers }: ConversationHeaderProps) {
  const { id, kind, title, members, myRole } = active;
  const [action, setAction] = useState<Action | null>(null);
  const isGroup = kind === 'group';
  // Used twice for a group: as the text below the name and as the label of the members button.
  const count = countText(members.length, 'member');
  const close = () => setAction(null);
  return (
    <header className="qlmr-conversation__head">
      <BackToChats />
      <h2>{conversationName(active)}</h2>
      {isGroup && <p>{count}</p>}
      <div className="qlmr-actions">
        <button
          type="button"
          className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--opens qlmr-conversation__more"
          aria-expanded={hasMembers}
          onClick={onMembers}
        >
          {isGroup ? count : 'Members'}
        </button>
        {isGroup && myRole === 'owner' ? (
          <>
            <HeadButton onClick={() => setAction('rename')}>Rename</HeadButton>
            <HeadButton onClick={() => setAction('delete')}>Delete</HeadButton>
          </>
        ) : (
          <HeadButton onClick={() => setAction('leave')}>Leave</HeadButton>
        )}
      </div>
      {action === 'rename' && <RenameDialog title={title} onClose={close} />}
      {action === 'delete' && (
        <EndDialog
          title="Delete this group chat for everyone?"
          confirmLabel="Delete"
          end={() => useConversationStore.getState().deleteConversation(id)}
          onCancel={close}
        />
      )}
      {action === 'leave' && (
        <EndDialog
          title={isGroup ? 'Leave this group chat?' : 'Leave this conversation?'}
          confirmLabel="Leave"
          end={() => useConversationStore.getState().leave(id)}
          onCancel={close}
        />
      )}
    </header>
  );
}

/** Only visible if there is no room for the list of conversations. */
export function BackToChats() {
  return (
    <Link
      className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon qlmr-conversation__back"
      to={socialHref({ tab: 'chats' })}
      aria-label="All chats"
    >
      ←
    </Link>
  );
}

function HeadButton({ children, onClick }: { children: string; onClick: () => void }) {
  return (
    <button type="button" className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm" onClick={onClick}>
      {children}
    </button>
  );
}

interface EndDialogProps {
  title: string;
  confirmLabel: string;
  /** Returns whether the conversation was left or deleted. */
  end: () => Promise<boolean>;
  onCancel: () => void;
}

/**
 * Asks before leaving or deleting. If the action fails, there is no navigation, so the dialog
 * stays open and shows the error.
 */
function EndDialog({ title, confirmLabel, end, onCancel }: EndDialogProps) {
  const navigate = useNavigate();
  const { isBusy, error, run } = useAnsweredAction(end, () => navigate(socialHref({ tab: 'chats' })));
  return <ConfirmDialog {...{ title, confirmLabel, error, onCancel }} busy={isBusy} onConfirm={run} />;
}

function RenameDialog({ title, onClose }: { title: string; onClose: () => void }) {
  // The title is just the initial value: if it changes while the dialog is open, what the player
  // typed stays.
  const [name, setName] = useState(title);
  // A name of nothing but spaces becomes empty here, which keeps the form from being ready; " Dice
  // " is sent as "Dice".
  const wanted = name.trim();
  // No id is passed, unlike for leaving and deleting: the store renames the conversation that is
  // open when the form is submitted.
  const rename = () => useConversationStore.getState().rename(wanted);
  const { isBusy, error, run } = useAnsweredAction(rename, onClose);
  return (
    <FormDialog
      title="Rename group chat"
      heading={null}
      submitLabel="Rename"
      isBusy={isBusy}
      isReady={wanted !== ''}
      isNarrow
      error={error}
      onSubmit={run}
      onClose={onClose}
    >
      <TextField
        label="Rename group chat:"
        name="chat-name"
        maxLength={CHAT_TITLE_MAX}
        value={name}
        onChange={setName}
      />
    </FormDialog>
  );
}

/** Runs an action of the store. Calls `onDone` if it succeeds, otherwise returns its error. */
function useAnsweredAction(act: () => Promise<boolean>, onDone: () => void) {
  const { isBusy, error, run } = useTask('');
  const attempt = () =>
    run(async () => {
      // The store reports failure by returning false instead of throwing, so it has to be turned
      // into an exception below for `useTask` to see it.
      if (await act()) return onDone();
      const { error, clearError } = useConversationStore.getState();
      // Remove the error from the store, or the conversation would show it as well.
      clearError();
      // `error` was read before the store was cleared, so it still has the text. It is null if the
      // action returned false without leaving an error, for example if the store has already shown
      // it as a toast.
      throw new Error(error ?? '');
    });
  return { isBusy, error, run: attempt };
}
