/*
 * Keeps the text of a message field together with the spans that mark its mentions and shares.
 * Typing goes through `onChange`, which moves the spans along and looks for a mention being typed;
 * the suggestions are worked out from that trigger during rendering. Picking a mention, adding a
 * share, resetting and restoring replace the whole text through `show`, which also closes the
 * suggestions. The new caret position waits in a ref until the layout effect can set it.
 */
import { type KeyboardEvent, type RefObject, useId, useLayoutEffect, useRef, useState } from 'react';
import type { ShareKind } from '#shared/chat/shares';
import { wrapIndex } from '#shared/lib/lists';
import { matchesQuery } from '#shared/lib/search';
import {
  type ComposerText,
  canAddMention,
  canAddShare,
  EMPTY_TEXT,
  findMentionTrigger,
  insertComposerSpan,
  type MentionTrigger,
  mentionSpan,
  rebaseComposerSpans,
  shareSpan,
  spansToTokens,
} from './composer-spans';
import { type MentionCandidate, RESULTS_MAX } from './share-search';

/** The state and handlers of a message field with mentions and shares. */
export interface ChatComposer extends ComposerText {
  inputRef: RefObject<HTMLTextAreaElement | null>;
  onChange(value: string, caret: number): void;
  /** Returns true if the key was handled by the suggestions. */
  onKeyDown(event: KeyboardEvent): boolean;
  reset(): void;
  /** Puts a removed text back. */
  restore(text: ComposerText): void;
  pickMention(candidate: MentionCandidate): void;
  addShare(kind: ShareKind, id: string, title: string): void;
  /** The element id of the suggestions. */
  listId: string;
  popoverOpen: boolean;
  candidates: readonly MentionCandidate[];
  index: number;
  setIndex(index: number): void;
  mentionsFull: boolean;
  sharesFull: boolean;
  serialize(text: string): string;
}

export function filterByName<T extends { name: string }>(
  items: readonly T[],
  query: string,
  limit = RESULTS_MAX,
): T[] {
  return items.filter(({ name }) => matchesQuery(name, query)).slice(0, limit);
}

const STEPS: Readonly<Record<string, number>> = { ArrowDown: 1, ArrowUp: -1 };

/** Only `members` can be mentioned. */
export function useChatComposer(members: readonly MentionCandidate[]): ChatComposer {
  const inputRef = useRef<HTMLTextAreaElement>(null);
  const listId = useId();
  const [text, setText] = useState(EMPTY_TEXT);
  const [trigger, setTrigger] = useState<MentionTrigger | null>(null);
  const [dismissedStart, setDismissedStart] = useState<number | null>(null);
  const [highlight, setHighlight] = useState({ trigger, index: 0 });

  // Escape stores where the mention starts, not its text, so the suggestions stay closed while the
  // player types on in the same mention.
  const active = trigger && trigger.start !== dismissedStart ? trigger : null;
  const candidates = active ? filterByName(members, active.query) : [];
  // Start again with the first suggestion when the typed text changes.
  const index = highlight.trigger === trigger ? highlight.index : 0;

  /** The caret position to set after the next render. */
  const caretAfter = useRef<number | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caret can only be set after the text is rendered.
  useLayoutEffect(() => {
    const caret = caretAfter.current;
    if (caret === null) return;
    // Use each position once, or a later change of the text would move the caret back to it.
    caretAfter.current = null;
    inputRef.current?.focus();
    inputRef.current?.setSelectionRange(caret, caret);
  }, [text]);

  function show(next: ComposerText, caret: number | null = null): void {
    caretAfter.current = caret;
    // `next` can carry a `caret` as well, so take just the two fields that belong to the state.
    setText({ value: next.value, spans: next.spans });
    setTrigger(null);
    setDismissedStart(null);
  }

  function pickMention({ id, name }: MentionCandidate): void {
    if (!active || !canAddMention(text.spans)) return;
    // The 1 stands for the character at `start`, before the query: with start 4 and the query
    // "ba", the range to replace is 4 to 7.
    const end = active.start + 1 + active.query.length;
    const next = insertComposerSpan(text.value, text.spans, active.start, end, mentionSpan(id, name));
    show(next, next.caret);
  }

  /** Returns whether the key was handled. */
  function actOn(key: string): boolean {
    if (!active) return false;
    if (key === 'Escape') {
      setDismissedStart(active.start);
      return true;
    }
    // The list can get shorter while the highlight stays, so the index is limited: with index 3
    // and 2 candidates, the second one is taken. Without candidates the index is -1, which finds
    // nothing, and the key is left to the caller.
    const candidate = candidates[Math.min(index, candidates.length - 1)];
    if (!candidate) return false;
    const step = STEPS[key];
    if (step) {
      setHighlight({ trigger, index: wrapIndex(index, candidates.length, step) });
      return true;
    }
    // If no more mentions fit, Enter and Tab count as not handled, so the caller can use them as
    // if there were no suggestions.
    if ((key !== 'Enter' && key !== 'Tab') || !canAddMention(text.spans)) return false;
    pickMention(candidate);
    return true;
  }

  return {
    ...text,
    inputRef,
    listId,
    candidates,
    index,
    pickMention,
    popoverOpen: candidates.length > 0,
    mentionsFull: !canAddMention(text.spans),
    sharesFull: !canAddShare(text.spans),
    setIndex: (next) => setHighlight({ trigger, index: next }),
    serialize: (value) => spansToTokens(value, text.spans),
    reset: () => show(EMPTY_TEXT),
    restore: (earlier) => show(earlier),

    onChange(value, caret) {
      const spans = rebaseComposerSpans(text.value, value, text.spans);
      const next = findMentionTrigger(value, caret, spans);
      setText({ value, spans });
      setTrigger(next);
      // Forget the dismissal once no mention is being typed, so that a new one at the same
      // position opens the suggestions again.
      if (!next) setDismissedStart(null);
    },

    onKeyDown(event) {
      const isHandled = actOn(event.key);
      if (isHandled) event.preventDefault();
      return isHandled;
    },

    addShare(kind, id, title) {
      if (!canAddShare(text.spans)) return;
      const end = text.value.length;
      // The share replaces the selection, or goes to the end of the text if the field isn't
      // mounted.
      const { selectionStart, selectionEnd } = inputRef.current ?? { selectionStart: end, selectionEnd: end };
      const span = shareSpan(kind, id, title);
      const next = insertComposerSpan(text.value, text.spans, selectionStart, selectionEnd, span);
      show(next, next.caret);
    },
  };
}
