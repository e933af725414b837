/*
 * Shows forms that override the running match: phase, turn, health, combat points and announcers.
 * Values come in through `gameState`, and changes go out through actions of the game store;
 * nothing here alters the shown state directly. Number fields hold a draft of the typed text until
 * a new game state replaces it. The phase and turn fields send on every change, while the player
 * values wait for their "Set" button.
 */
import { type SubmitEvent, useState } from 'react';
import type { GamePlayer, GameState } from '#shared/api/game-state';
import { CP_MAX } from '#shared/dice-throne/combat-points';
import { HEALTH_ABOVE_MAX } from '#shared/dice-throne/health';
import { TURN_PHASE_LABELS, TURN_PHASE_ORDER } from '#shared/dice-throne/turn-phases';
import { SelectField } from '../../core/kit/fields/select-field';
import { TextField } from '../../core/kit/fields/text-field';
import { PlayerLink } from '../../players/player-link';
import { useGameStore } from '../session/game-store';
import { Somebody } from './somebody';
import { useNumberDraft } from './use-number-draft';

/**
 * Built once, as the phases and their labels don't depend on the match.
 */
const PHASES = TURN_PHASE_ORDER.map((value) => ({ value, label: TURN_PHASE_LABELS[value] }));

/** Lets the host correct the turn, the phase and the players' values. */
export function GameControls({ gameState }: { gameState: GameState }) {
  const { players, currentPhase, isFinished, isFinal } = gameState;
  const { hostSetPhase, hostUndoFinish } = useGameStore.getState();
  // The select needs a value that is among its options, so a phase missing from `TURN_PHASE_ORDER`
  // is shown as 'UPKEEP'. Nothing is sent until the host chooses.
  const phase = TURN_PHASE_ORDER.find((known) => known === currentPhase) ?? 'UPKEEP';
  return (
    <>
      {isFinished &&
        (isFinal ? (
          <p>The tournament has gone on with this result.</p>
        ) : (
          <button type="button" className="qlmr-btn" data-accent="gold" onClick={hostUndoFinish}>
            Undo Game Finish
          </button>
        ))}
      <section className="qlmr-production__turn" aria-label="Turn">
        <SelectField label="Phase" options={PHASES} value={phase} onChange={hostSetPhase} />
        <TurnFields {...gameState} />
      </section>
      <section>
        <h3>Player Overrides</h3>
        <ul className="qlmr-production__players">
          {players.map((player) => (
            <PlayerOverrides key={player.id} player={player} />
          ))}
        </ul>
      </section>
      <Announcers {...gameState} />
    </>
  );
}

/**
 * `hostSetTurn` takes the seat and the turn number together, so each field sends its new value
 * along with the other's current one from the game state.
 */
function TurnFields({
  players,
  activePlayerIndex,
  turnNumber,
}: Pick<GameState, 'players' | 'activePlayerIndex' | 'turnNumber'>) {
  const { hostSetTurn } = useGameStore.getState();
  const [draft, setDraft] = useNumberDraft(turnNumber);
  return (
    <>
      <TextField
        label="Turn #"
        name="turn"
        type="number"
        min={1}
        value={draft}
        onChange={(text) => {
          // Keeps the text exactly as typed. Showing the parsed number instead would turn an
          // emptied field into 1 at once, and the host couldn't clear it to type another.
          setDraft(text);
          // An empty field gives `NaN` and so sends 1, as does a typed 0. Emptying the field and
          // typing 8 therefore sends turn 1, then turn 8.
          hostSetTurn(activePlayerIndex, Number.parseInt(text, 10) || 1);
        }}
      />
      <SelectField
        label="Active"
        options={players.map(({ displayName }, seat) => ({ value: String(seat), label: displayName }))}
        value={String(activePlayerIndex)}
        onChange={(seat) => hostSetTurn(Number(seat), turnNumber)}
      />
    </>
  );
}

/**
 * The two values treat an empty field differently: HP sends nothing, while CP sends 0, which does
 * no harm to the player's standing. A typed 0 is sent for both.
 */
function PlayerOverrides({ player }: { player: GamePlayer }) {
  const { id, displayName, health, cp, maxHealth, isEliminated } = player;
  const { hostSetHealth, hostSetCp } = useGameStore.getState();
  return (
    <li>
      <p>
        <PlayerLink playerId={id} displayName={displayName} liveSession />
        {isEliminated && <span className="qlmr-badge qlmr-badge--red">ELIMINATED</span>}
      </p>
      <Override
        label="HP"
        whose={displayName}
        current={health}
        max={maxHealth + HEALTH_ABOVE_MAX}
        // Ignore an empty field: setting the health to 0 would eliminate the player.
        onSet={(value) => Number.isNaN(value) || hostSetHealth(id, value)}
      />
      <Override
        label="CP"
        whose={displayName}
        current={cp}
        max={CP_MAX}
        onSet={(value) => hostSetCp(id, value || 0)}
      />
    </li>
  );
}

/**
 * Describes one number of one player, with its limits for the input.
 */
interface OverrideProps {
  label: string;
  /**
   * Display name, used in the accessible labels to tell the rows apart, as in "HP of ADA".
   */
  whose: string;
  /**
   * The value in the game state. The draft follows it when it changes.
   */
  current: number;
  /**
   * Only a hint for the input, since the form is `noValidate`.
   */
  max: number;
  /** Called with `NaN` if the field is empty or not a number. */
  onSet: (value: number) => void;
}

/**
 * Sends on submit and leaves the draft alone: after 12.7 is sent as 12, the field still reads 12.7
 * until the new game state arrives.
 */
function Override({ label, whose, current, max, onSet }: OverrideProps) {
  const [draft, setDraft] = useNumberDraft(current);
  function submit(event: SubmitEvent<HTMLFormElement>): void {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    // Cuts decimals, so '12.7' becomes 12, and gives `NaN` for an empty field, which `onSet` has
    // to handle.
    onSet(Number.parseInt(draft, 10));
  }
  return (
    // `noValidate`: the service enforces the limits.
    <form className="qlmr-production__override" noValidate onSubmit={submit}>
      <span aria-hidden="true">{label}</span>
      <input
        type="number"
        aria-label={`${label} of ${whose}`}
        min={0}
        max={max}
        value={draft}
        onChange={({ target }) => setDraft(target.value)}
      />
      <button type="submit" className="qlmr-btn" aria-label={`Set ${label} of ${whose}`}>
        Set
      </button>
    </form>
  );
}

/**
 * Value of the placeholder option, and of `chosen` while no player is selected.
 */
const NOBODY = '';

/**
 * The list comes from the game state, so an added or removed announcer shows up there once a new
 * state arrives.
 */
function Announcers({
  players,
  hostId,
  announcerIds,
}: Pick<GameState, 'players' | 'hostId' | 'announcerIds'>) {
  const { addAnnouncer, removeAnnouncer } = useGameStore.getState();
  const [chosen, setChosen] = useState(NOBODY);
  // The host and the present announcers can't be chosen. With players ada and bea and bea already
  // an announcer, only ada is left.
  const free = players.filter(({ id }) => id !== hostId && !announcerIds.includes(id));
  // Checked on each render because a new game state can take the chosen player out of `free`. The
  // select then shows the placeholder and "Add" is disabled, without any reset of `chosen`.
  const isFree = free.some(({ id }) => id === chosen);
  return (
    <section>
      <h3>Announcers</h3>
      <div className="qlmr-production__line">
        <select
          aria-label="New announcer"
          value={isFree ? chosen : NOBODY}
          onChange={({ target }) => setChosen(target.value)}
        >
          <option value={NOBODY}>Select player...</option>
          {free.map(({ id, displayName }) => (
            <option key={id} value={id}>
              {displayName}
            </option>
          ))}
        </select>
        <button
          type="button"
          className="qlmr-btn"
          disabled={!isFree}
          onClick={() => {
            addAnnouncer(chosen);
            // Clears the choice at once, so a second click can't send the same player again before
            // the game state is updated.
            setChosen(NOBODY);
          }}
        >
          Add
        </button>
      </div>
      <ul className="qlmr-production__announcers">
        {announcerIds.map((id) => (
          <li key={id}>
            <Somebody playerId={id}>{id}</Somebody>
            <button
              type="button"
              className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
              onClick={() => removeAnnouncer(id)}
            >
              Remove
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}
