/*
 * Lets a player join a tournament with a code and a fixed number of heroes. `JoinTournamentForm`
 * owns both the code and the pool, while `CharacterPicker` only proposes new pools through
 * `onChange`. Typed hero names pass through `slugOf` before they enter the pool. The store of the
 * live tournament receives the request once the code is long enough, the pool is full and the
 * connection stands.
 */
import { type FormEvent, useState } from 'react';
import { HERO_ROSTER } from '#shared/codex/roster';
import { CHARACTER_POOL_SIZE } from '#shared/tournament/live-tournaments';
import { CapitalsInput } from '../../../core/kit/fields/capitals-input';
import { Field } from '../../../core/kit/fields/field';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useLiveTournamentStore } from '../live-tournament-store';

/**
 * The input stops at this length, but the button already works from `SHORTEST_CODE` characters on.
 */
const CODE_LENGTH = 6;
const SHORTEST_CODE = 4;

/** Converts the name of a hero into a slug. */
export function slugOf(typed: string): string {
  // Case and outer spaces don't matter when the name is compared with the roster.
  const name = typed.trim().toLowerCase();
  const hero = HERO_ROSTER.find((one) => one.name.toLowerCase() === name);
  // Text that matches no name is turned into a slug itself, so a typed slug passes unchanged and '
  // Red  Fox ' becomes 'red-fox'. It isn't checked against the roster.
  return hero?.slug ?? name.replace(/\s+/g, '-');
}

/** The form to join a tournament with its code and the player's heroes. */
export function JoinTournamentForm({ onBack }: { onBack: () => void }) {
  const [code, setCode] = useState('');
  const [pool, setPool] = useState<readonly string[]>([]);
  const profile = useProfileStore((store) => store.profile);
  const isReached = useLiveTournamentStore((store) => store.connected);
  // The pool must have exactly the required size, not just at least one hero.
  const canJoin = isReached && code.length >= SHORTEST_CODE && pool.length === CHARACTER_POOL_SIZE;

  function join(event: FormEvent): void {
    // Without this, the browser would submit the form itself and reload the page.
    event.preventDefault();
    if (!profile || !canJoin) return;
    const { id: playerId, displayName } = profile;
    const { joinTournament } = useLiveTournamentStore.getState();
    // The pool is copied because the state holds it as a readonly array.
    joinTournament({ code: code.trim(), playerId, displayName, characterPool: [...pool] });
  }

  // The picker contains a form of its own, and HTML forms can't be nested. The join form therefore
  // wraps only the code, and the button further down refers to it by its id.
  return (
    <div className="qlmr-tourney-entry__form">
      <form id="join-tournament" onSubmit={join}>
        <Field label="Code">
          {(control) => (
            <CapitalsInput
              {...control}
              className="qlmr-tourney-entry__code"
              placeholder="Enter tournament code"
              maxLength={CODE_LENGTH}
              value={code}
              onChange={setCode}
            />
          )}
        </Field>
      </form>
      <CharacterPicker pool={pool} onChange={setPool} />
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={onBack}>
          Back
        </button>
        <button
          type="submit"
          form="join-tournament"
          className="qlmr-btn qlmr-btn--primary"
          disabled={!canJoin}
        >
          Join Tournament
        </button>
      </div>
    </div>
  );
}

interface CharacterPickerProps {
  /**
   * Owned by the parent and not changed here; each change is reported as a new array.
   */
  pool: readonly string[];
  onChange: (pool: readonly string[]) => void;
}

function CharacterPicker({ pool, onChange }: CharacterPickerProps) {
  const [typed, setTyped] = useState('');

  function add(event: FormEvent): void {
    event.preventDefault();
    const slug = slugOf(typed);
    // An empty entry or a hero who is already in the pool is ignored, though the field is cleared
    // in either case. Slugs serve as keys of the chips, so they must be unique.
    if (slug && !pool.includes(slug)) onChange([...pool, slug]);
    setTyped('');
  }

  // The input disappears once the pool is full, which keeps it from growing too large. Removing a
  // hero brings it back. The list of names only suggests entries.
  return (
    <section>
      <p id="character-pool">
        Choose {CHARACTER_POOL_SIZE} characters ({pool.length}/{CHARACTER_POOL_SIZE}):
      </p>
      {pool.length > 0 && (
        <div className="qlmr-tourney-entry__chips">
          {pool.map((slug) => (
            <button
              key={slug}
              type="button"
              className="qlmr-btn qlmr-btn--sm qlmr-btn--cyan"
              onClick={() => onChange(pool.filter((other) => other !== slug))}
            >
              {slug} ×
            </button>
          ))}
        </div>
      )}
      {pool.length < CHARACTER_POOL_SIZE && (
        <form className="qlmr-tourney-entry__add" onSubmit={add}>
          <input
            aria-labelledby="character-pool"
            placeholder="Character slug..."
            list="character-names"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          <datalist id="character-names">
            {HERO_ROSTER.map(({ slug, name }) => (
              <option key={slug} value={name} />
            ))}
          </datalist>
          <button type="submit" className="qlmr-btn">
            Add
          </button>
        </form>
      )}
    </section>
  );
}
