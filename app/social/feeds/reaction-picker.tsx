/*
 * Renders one toggle button per reaction and reports the viewer's choice. It keeps no state: the
 * pressed button follows `current`, so the parent must update that after `onPick`.
 */
import { REACTIONS, REACTIONS_PRIVATE_NOTICE, type ReactionKey } from '#shared/feed/feed-posts';
import './reaction-picker.css';

interface ReactionPickerProps {
  /** The viewer's reaction. */
  current: ReactionKey | null;
  isBusy: boolean;
  /**
   * Gets null if the viewer clicks the current reaction again, which takes it back.
   */
  onPick: (key: ReactionKey | null) => void;
}

export function ReactionPicker({ current, isBusy, onPick }: ReactionPickerProps) {
  // `aria-disabled` doesn't stop clicks, so the click handler itself must ignore them while busy.
  return (
    <fieldset className="qlmr-reactions" aria-label="Reactions" title={REACTIONS_PRIVATE_NOTICE}>
      {REACTIONS.map(({ key, glyph, label }) => (
        <button
          key={key}
          type="button"
          aria-label={label}
          aria-pressed={key === current}
          title={REACTIONS_PRIVATE_NOTICE}
          // Not `disabled`, or the button would lose the focus.
          aria-disabled={isBusy}
          onClick={() => isBusy || onPick(key === current ? null : key)}
        >
          {glyph}
        </button>
      ))}
    </fieldset>
  );
}
