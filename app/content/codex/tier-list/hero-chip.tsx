/*
 * Draws a hero of the tier list as a button whose behaviour depends on `editing`. When it is null,
 * a click opens the hero; otherwise a click selects or deselects the hero, and the chip can be
 * dragged with its slug as plain text.
 */
import { HeroPortrait } from '../../heroes/portraits/hero-portrait';
import { useHeroName } from './hero-names';
import type { RowEditing } from './tier-row';

interface HeroChipProps {
  slug: string;
  onOpen: (slug: string) => void;
  editing: Pick<RowEditing, 'selectedSlug' | 'onSelect'> | null;
}

export function HeroChip({ slug, onOpen, editing }: HeroChipProps) {
  const name = useHeroName(slug);
  // Without `editing` this compares with undefined and is false.
  const isSelected = slug === editing?.selectedSlug;
  return (
    <button
      type="button"
      className="qlmr-tier__hero"
      data-slug={slug}
      title={name}
      aria-label={name}
      aria-pressed={editing ? isSelected : undefined}
      draggable={editing !== null}
      onDragStart={({ dataTransfer }) => dataTransfer.setData('text/plain', slug)}
      onClick={() => (editing ? editing.onSelect(isSelected ? null : slug) : onOpen(slug))}
    >
      <HeroPortrait slug={slug} name={name} />
    </button>
  );
}
