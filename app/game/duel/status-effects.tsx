/*
 * Lists a player's active status effects with buttons to change their stacks or remove them, and
 * opens a dialog for adding one. No effect is kept in local state: the buttons send duel commands,
 * and the list shows whatever the `player` prop holds at the next render. The hero's record is
 * looked up once in the strip and handed to the dialog, which takes its suggestions from it. Local
 * state covers just whether the dialog is open and what is being entered there.
 */
import { useState } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import type { HeroRecord } from '#shared/api/hero-files';
import { COMMON_STATUS_EFFECTS } from '#shared/dice-throne/common-status-effects';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { PlayerLink } from '../../players/player-link';
import { applyStatus, modifyStatusStacks, removeStatus, statusIdOf } from './duel-commands';
import { Stepper } from './stepper';
import { useHeroRecord } from './use-hero-record';
import '../hud/side-panel.css';
import './duel-dialog.css';
import './status-effects.css';

export function StatusEffectStrip({ player }: { player: GamePlayer }) {
  // Undefined if the installed pack has no such hero. The strip still works then: its rows have no
  // kind, and the dialog offers the common effects alone.
  const hero = useHeroRecord(player.characterId);
  const [isAdding, setAdding] = useState(false);
  // An active effect is matched with the hero's definitions by its exact name, not by its
  // `definitionId`. For an effect that the hero doesn't define, such as a custom one, the result
  // is undefined and React leaves out the `data-kind` attribute.
  const statusEffectType = (name: string) => hero?.statusEffects.find((effect) => effect.name === name)?.type;
  return (
    <section
      className="qlmr-side-panel qlmr-status-strip"
      aria-label={`Status effects of ${player.displayName}`}
    >
      <header>
        Status Effects
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => setAdding(true)}>
          +Add
        </button>
      </header>
      {player.statusEffects.length === 0 && <p>None active</p>}
      <ul>
        {player.statusEffects.map(({ definitionId, name, stacks }) => (
          <li key={`${definitionId} ${name}`} data-kind={statusEffectType(name)}>
            <strong>{name}</strong>
            <button
              type="button"
              aria-label={`Less ${name}`}
              onClick={() => modifyStatusStacks(player.id, definitionId, -1)}
            >
              −
            </button>
            <output>{stacks}</output>
            <button
              type="button"
              aria-label={`More ${name}`}
              onClick={() => modifyStatusStacks(player.id, definitionId, 1)}
            >
              +
            </button>
            <button
              type="button"
              aria-label={`Remove ${name}`}
              onClick={() => removeStatus(player.id, definitionId)}
            >
              ×
            </button>
          </li>
        ))}
      </ul>
      {isAdding && <StatusEffectDialog {...{ player, hero }} onClose={() => setAdding(false)} />}
    </section>
  );
}

interface StatusEffectDialogProps {
  player: GamePlayer;
  hero: HeroRecord | undefined;
  /**
   * Called by the overlay, by Cancel and after Apply. The strip then unmounts the dialog, so the
   * next one starts with an empty name and one stack.
   */
  onClose: () => void;
}

function StatusEffectDialog({ player, hero, onClose }: StatusEffectDialogProps) {
  // Shared by the suggestion buttons and the text field: a click on a suggestion fills the field,
  // and the typed text decides which suggestion appears pressed. That comparison uses
  // `statusIdOf`, so spellings with the same id count as equal.
  const [name, setName] = useState('');
  // At least 1, since the stepper below sets that as its minimum; it has no upper limit.
  const [stacks, setStacks] = useState(1);
  // The hero's own effects come first, then the common ones. Duplicates are kept, so a name found
  // in both lists gets two buttons, and both appear pressed when it is chosen.
  const offered = [...(hero?.statusEffects ?? []).map((effect) => effect.name), ...COMMON_STATUS_EFFECTS];
  return (
    <ModalOverlay
      ariaLabel="Apply Status Effect"
      className="qlmr-overlay__panel qlmr-overlay__panel--narrow qlmr-duel-dialog"
      onClose={onClose}
    >
      <h2>Apply Status Effect</h2>
      <p>
        Target: <PlayerLink playerId={player.id} displayName={player.displayName} liveSession />
      </p>
      <div className="qlmr-status-choice">
        {offered.map((effect, place) => (
          <button
            // biome-ignore lint/suspicious/noArrayIndexKey: a hero's effect may have the name of a common one.
            key={place}
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-pressed={statusIdOf(effect) === statusIdOf(name)}
            onClick={() => setName(effect)}
          >
            {effect}
          </button>
        ))}
      </div>
      <input
        value={name}
        placeholder="Custom name"
        aria-label="Custom name"
        onChange={({ target }) => setName(target.value)}
      />
      <Stepper label="Stacks:" minus="−" value={stacks} min={1} onChange={setStacks} />
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn" onClick={onClose}>
          Cancel
        </button>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary"
          disabled={!name.trim()}
          onClick={() => {
            // Takes the name from the field, whether it was clicked or typed. Apply is disabled
            // while the name is blank, so this isn't reached with nothing but spaces.
            applyStatus(player.id, name, stacks);
            onClose();
          }}
        >
          Apply
        </button>
      </div>
    </ModalOverlay>
  );
}
