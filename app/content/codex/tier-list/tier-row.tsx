import { type DragEvent, type MouseEvent, useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import { styleVariables } from '../../../core/kit/style-variables';
import { HeroChip } from './hero-chip';
import { useHeroName } from './hero-names';
import './tier-row.css';

/** Lets the player move heroes between rows, by dragging them or by selecting a hero and then a row. */
export interface RowEditing {
  selectedSlug: string | null;
  onSelect: (slug: string | null) => void;
  onPut: (slug: string) => void;
  /** The label of the button that puts the hero with this name into the row. */
  putText: (name: string) => string;
}

interface TierRowProps {
  label: string;
  /** The colour of the tier. */
  tone?: string;
  slugs: readonly string[];
  onOpen: (slug: string) => void;
  /** Null if the player can't change the list. */
  editing: RowEditing | null;
}

export function TierRow({ label, tone, slugs, onOpen, editing }: TierRowProps) {
  const { isTarget, ...target } = useTarget(editing);
  return (
    <section
      className={classNames('qlmr-tier', !tone && 'qlmr-tier--tray', isTarget && 'is-target')}
      style={styleVariables({ '--tone': tone })}
      aria-label={tone ? `Tier ${label}` : label}
      {...target}
    >
      <RowLabel label={label} editing={editing} />
      <div className="qlmr-tier__heroes">
        {slugs.map((slug) => (
          <HeroChip key={slug} slug={slug} onOpen={onOpen} editing={editing} />
        ))}
      </div>
    </section>
  );
}

/** The label of the row. While a hero is selected, it is a button that puts them into the row. */
function RowLabel({ label, editing }: Pick<TierRowProps, 'label' | 'editing'>) {
  const slug = editing?.selectedSlug ?? null;
  const name = useHeroName(slug ?? '');
  if (!editing || slug === null) return <h2 className="qlmr-tier__label">{label}</h2>;
  return (
    <button
      type="button"
      className="qlmr-tier__label"
      aria-label={editing.putText(name)}
      onClick={() => editing.onPut(slug)}
    >
      {label}
    </button>
  );
}

/** The event handlers of the row: it accepts dropped heroes and, when clicked, the selected one. */
function useTarget(editing: RowEditing | null) {
  const [isTarget, setTarget] = useState(false);
  if (!editing) return { isTarget: false };
  const { selectedSlug, onPut } = editing;
  return {
    isTarget,
    onClick({ target }: MouseEvent) {
      const isOnButton = target instanceof Element && target.closest('button') !== null;
      if (selectedSlug !== null && !isOnButton) onPut(selectedSlug);
    },
    onDragOver(event: DragEvent) {
      event.preventDefault();
      setTarget(true);
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      const isWithin = relatedTarget instanceof Node && currentTarget.contains(relatedTarget);
      if (!isWithin) setTarget(false);
    },
    onDrop(event: DragEvent) {
      event.preventDefault();
      setTarget(false);
      onPut(event.dataTransfer.getData('text/plain'));
    },
  };
}
