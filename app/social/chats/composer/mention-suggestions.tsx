import { MESSAGE_MENTIONS_MAX } from '#shared/chat/message-limits';
import type { MentionCandidate } from './share-search';
import './composer-popover.css';

interface MentionSuggestionsProps {
  candidates: readonly MentionCandidate[];
  /** The index of the highlighted suggestion. */
  index: number;
  listId: string;
  /** The maximum number of mentions is reached. */
  full: boolean;
  onPick: (candidate: MentionCandidate) => void;
  onHover: (index: number) => void;
}

/** The players who match the text after an "@". The focus stays in the message field, which handles the keys. */
export function MentionSuggestions({
  candidates,
  index,
  listId,
  full,
  onPick,
  onHover,
}: MentionSuggestionsProps) {
  return (
    <div className="qlmr-composer-popover">
      {full && (
        <p className="qlmr-composer-popover__hint">Max {MESSAGE_MENTIONS_MAX} mentions per message.</p>
      )}
      <div id={listId} role="listbox" aria-label="Mention suggestions">
        {candidates.map((candidate, position) => (
          <div
            key={candidate.id}
            id={optionId(listId, position)}
            className="qlmr-composer-popover__entry"
            role="option"
            tabIndex={-1}
            aria-selected={position === index}
            aria-disabled={full}
            onMouseDown={(event) => {
              event.preventDefault();
              if (!full) onPick(candidate);
            }}
            onMouseMove={() => onHover(position)}
          >
            {candidate.name}
          </div>
        ))}
      </div>
    </div>
  );
}

export function optionId(listId: string, position: number): string {
  return `${listId}-${position}`;
}
