/*
 * Lets the user write a message and sends it, with mentions, shares and links in the form the
 * service expects. A key goes to the composer first, and only an Enter that it leaves alone sends.
 * The draft is then turned into tokens, checked by `outgoingMessage` and removed from the field
 * before the service answers. If the service refuses it, it goes to the store of unsent drafts,
 * from where it returns once the field is empty. The same store takes over unfinished text when
 * the field is unmounted.
 */
import { type KeyboardEvent, useEffect, useEffectEvent, useState } from 'react';
import { TEXT_INPUT_MAX } from '#shared/chat/message-limits';
import { useChatShareTargets } from '../../../content/rules/panel/chat-share-targets';
import { MentionSuggestions, optionId } from './mention-suggestions';
import { outgoingMessage, TOO_LONG } from './outgoing-message';
import { ShareMenu } from './share-menu';
import type { MentionCandidate } from './share-search';
import { useUnsentDrafts } from './unsent-drafts';
import { type ChatComposer, useChatComposer } from './use-chat-composer';
import './message-box.css';

const BOX_ID = 'qlmr-message-box';

/**
 * Finds the field by its fixed id, so only one may be on the page at a time. Without a field,
 * nothing happens.
 */
export function focusMessageBox(): void {
  document.getElementById(BOX_ID)?.focus();
}

interface MessageBoxProps {
  conversationId: string;
  members: readonly MentionCandidate[];
  disabled: boolean;
  placeholder: string;
  /** Returns whether the service accepted the message. */
  onSend: (text: string) => Promise<boolean>;
}

/** The field to write messages in a conversation. */
export function MessageBox({ conversationId, members, disabled, placeholder, onSend }: MessageBoxProps) {
  const composer = useChatComposer(members);
  const { value, spans, inputRef, listId, popoverOpen, candidates, index } = composer;
  const [refusal, setRefusal] = useState<string | null>(null);
  // Measures the text with its tokens, which can be longer than what the field shows. The
  // `maxLength` of the field limits only the readable text.
  const isTooLong = composer.serialize(value).length > TEXT_INPUT_MAX;
  const canSend = !disabled && !isTooLong && value.trim() !== '';
  useShareTarget(disabled, onSend);
  // Focus the field when a conversation is opened.
  useEffect(() => inputRef.current?.focus({ preventScroll: true }), [inputRef]);
  // While there is no connection, the field is disabled and loses the focus. Give it back afterwards.
  useEffect(() => {
    // The body is the active element when nothing has the focus. If the user has moved on to
    // another control, the focus stays there.
    if (!disabled && document.activeElement === document.body)
      inputRef.current?.focus({ preventScroll: true });
  }, [disabled, inputRef]);
  useReturnOfUnsent(conversationId, composer);

  const send = async () => {
    // The disabled button doesn't stop Enter, so the condition is checked here too.
    if (!canSend) return;
    const message = outgoingMessage(composer.serialize(value));
    setRefusal(message.refusal ?? null);
    if (message.text === undefined) return;
    // Emptied before waiting, so that the next message can be typed while this one is on its way.
    composer.reset();
    // The clicked button is disabled now and would lose the focus.
    inputRef.current?.focus();
    if (await onSend(message.text)) return;
    // `value` and `spans` are still those of the render in which the message was sent, not what
    // has been typed since. The original draft is kept rather than the tokens, so that it can be
    // edited again.
    useUnsentDrafts.getState().keep({ conversationId, text: { value, spans } });
  };

  const onKeyDown = (event: KeyboardEvent) => {
    // While an input method is composing, Enter finishes a word and must not send the message.
    if (event.nativeEvent.isComposing || composer.onKeyDown(event)) return;
    // Shift+Enter is left to the browser, which starts a new line.
    if (event.key !== 'Enter' || event.shiftKey) return;
    event.preventDefault();
    void send();
  };

  return (
    <>
      {refusal && <Notice>{refusal}</Notice>}
      {isTooLong && <Notice>{TOO_LONG}</Notice>}
      <div className="qlmr-message-box">
        {popoverOpen && (
          <MentionSuggestions
            {...{ candidates, index, listId }}
            full={composer.mentionsFull}
            onPick={composer.pickMention}
            onHover={composer.setIndex}
          />
        )}
        <ShareMenu full={composer.sharesFull} disabled={disabled} onPick={composer.addShare} />
        <textarea
          ref={inputRef}
          id={BOX_ID}
          name="message"
          rows={1}
          maxLength={TEXT_INPUT_MAX}
          aria-label="Message"
          aria-controls={popoverOpen ? listId : undefined}
          aria-activedescendant={popoverOpen ? optionId(listId, index) : undefined}
          placeholder={placeholder}
          disabled={disabled}
          value={value}
          onChange={({ target }) => {
            // The reason applied to the previous text.
            setRefusal(null);
            composer.onChange(target.value, target.selectionStart);
          }}
          onKeyDown={onKeyDown}
        />
        <button type="button" className="qlmr-btn qlmr-btn--primary" disabled={!canSend} onClick={send}>
          Send
        </button>
      </div>
    </>
  );
}

function Notice({ children }: { children: string }) {
  return (
    <p className="qlmr-message-box__notice" role="alert">
      {children}
    </p>
  );
}

/** Lets the rules panel share links into this conversation. */
function useShareTarget(disabled: boolean, onSend: (text: string) => unknown): void {
  // Calls the latest `onSend`, so a new function from the parent doesn't require registering
  // again.
  const send = useEffectEvent(onSend);
  useEffect(() => {
    // The result of `register` is the cleanup of the effect. When the field becomes disabled or
    // disappears, the panel loses this target.
    if (!disabled) return useChatShareTargets.getState().register('social', (text) => send(text));
  }, [disabled]);
}

/** Puts refused messages and unfinished drafts back into the field as soon as it is empty. */
function useReturnOfUnsent(conversationId: string, { value, spans, restore }: ChatComposer): void {
  // Reads the text of the latest render. A plain closure in the effect below would only know the
  // text from when the field was mounted.
  const keep = useEffectEvent(() => {
    if (value) useUnsentDrafts.getState().keep({ conversationId, text: { value, spans } });
  });
  // Without dependencies the cleanup runs only on unmount, not after each typed character.
  useEffect(() => () => keep(), []);
  const draft = useUnsentDrafts((store) =>
    store.drafts.find((candidate) => candidate.conversationId === conversationId),
  );
  const putBack = useEffectEvent(restore);
  useEffect(() => {
    // Text in the field is never overwritten. Once a draft is restored and dropped, the next one
    // is found and waits here until the field is empty again.
    if (!draft || value !== '') return;
    putBack(draft.text);
    useUnsentDrafts.getState().drop(draft);
  }, [draft, value]);
}
