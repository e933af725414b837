/*
 * Draws the roster beside the picker: one locked card for the random style, otherwise one slot for
 * each place in `rosterSize`. The selection belongs to the parent; a click on a filled slot or on
 * Clear only calls back, and the change arrives with the next props.
 */
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { useHeroBySlug } from './heroes';
import { rosterSetColor } from './set-colors';
import './roster.css';

interface RosterSlotsProps {
  selected: readonly string[];
  rosterSize: number;
  onToggle: (slug: string) => void;
  isRandom: boolean;
  onClear: () => void;
}

/** The chosen heroes and the remaining empty slots. */
export function RosterSlots({ selected, rosterSize, isRandom, onToggle, onClear }: RosterSlotsProps) {
  // Called before the early return, because React needs the same hooks in each render.
  const heroes = useHeroBySlug();
  if (isRandom) {
    return (
      <section className="qlmr-roster__slots">
        <h3>Your Roster</h3>
        <div className="qlmr-roster__slot" role="img" aria-label="Random hero slot, locked">
          <span className="qlmr-roster__blank">?</span>
          <strong>Locked</strong>
          <span>You pick 1 of 3 random heroes when the match starts</span>
        </div>
      </section>
    );
  }
  return (
    <section className="qlmr-roster__slots">
      <h3>Your Roster</h3>
      {Array.from({ length: rosterSize }, (_, index) => {
        // Reading past the end gives undefined, which makes the slot an empty one. With one hero
        // selected and a size of 3, slots 2 and 3 ask for a hero.
        const slug = selected[index];
        // If the slug isn't in the map, the slot shows the slug as the name and can still be
        // removed.
        const hero = slug === undefined ? undefined : heroes.get(slug);
        const number = index + 1;
        if (!slug) {
          return (
            <div key={number} className="qlmr-roster__slot">
              <span className="qlmr-roster__blank">+</span>
              <strong>Slot {number}</strong>
              <span>Select a hero</span>
            </div>
          );
        }
        // Keyed by slug, so a button stays with its hero when removing an earlier one moves it to
        // another slot.
        return (
          <button
            key={slug}
            type="button"
            className="qlmr-roster__slot is-filled"
            title="Remove"
            onClick={() => onToggle(slug)}
          >
            <HeroPortrait slug={slug} name={hero?.name ?? slug} />
            <strong>{hero?.name ?? slug}</strong>
            <span style={{ color: rosterSetColor(hero?.set ?? '') }}>{hero?.set}</span>
            <span className="qlmr-badge">{number}</span>
          </button>
        );
      })}
      {selected.length > 0 && (
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => onClear()}>
          Clear
        </button>
      )}
    </section>
  );
}
