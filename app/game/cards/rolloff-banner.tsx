/*
 * Leads the players through a roll-off, drawn from the `rolloff` that the game store holds.
 * `RollOff` picks one of four views: a start button, the outcome, a waiting line or the controls
 * for submitting. Clicks only call store actions; the view moves on when the store's `rolloff`
 * changes. After a tie the submissions are empty again, which leads back to the controls.
 */
import { useState } from 'react';
import { FIRST_PLAYER_LABELS } from '#shared/formats/first-player';
import type { GameFormat } from '#shared/formats/format-table';
import { ownValue } from '#shared/lib/records';
import { SparkleField } from '../../core/kit/banner/sparkle-field';
import { CloseButton } from '../../core/kit/buttons/close-button';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { useGameStore } from '../session/game-store';
import { useRollOffOutcome } from './use-rolloff-outcome';
import './rolloff-banner.css';

const THROWS = ['rock', 'paper', 'scissors'] as const;

/**
 * A method without a label is displayed under its raw name.
 */
const methodLabel = (method: string) => ownValue(FIRST_PLAYER_LABELS, method) ?? method;

/** Lets the players roll for who goes first. */
export function RollOffBanner({ format, onDismiss }: { format: GameFormat | null; onDismiss: () => void }) {
  return (
    <section className="qlmr-rolloff" aria-label="Who Goes First">
      <h2>Who Goes First</h2>
      <RollOff firstPlayer={format?.firstPlayer ?? 'random'} />
      <CloseButton label="Close roll-off banner" onClick={onDismiss} />
    </section>
  );
}

/**
 * The order of the checks matters. The outcome comes before the submissions, since a settled
 * roll-off may still list the player's id and would then show the waiting line.
 */
function RollOff({ firstPlayer }: Pick<GameFormat, 'firstPlayer'>) {
  const rolloff = useGameStore((store) => store.rolloff);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const outcome = useRollOffOutcome();
  // Called before the early returns, as hooks must be. This way it also sees the count while the
  // waiting line is shown, which it needs to notice the drop.
  const isTied = useIsTied();
  const { startRolloff } = useGameStore.getState();
  if (!rolloff) {
    return (
      <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={() => startRolloff(firstPlayer)}>
        Roll Off — {methodLabel(firstPlayer)}
      </button>
    );
  }
  if (outcome) {
    return (
      <p className="qlmr-rolloff__result" role="status">
        <strong>{outcome.headline}</strong> {outcome.detail}
      </p>
    );
  }
  if (rolloff.submissions.some((id) => id === myPlayerId)) {
    return (
      <p role="status">
        <SparkleField />
        Waiting for opponent...
      </p>
    );
  }
  return (
    <>
      {isTied && <p role="status">A tie! Once more:</p>}
      <Throw method={rolloff.method} />
    </>
  );
}

/**
 * After a tie the service clears the submissions and asks again. Without a note the player would think that their first
 * throw was lost.
 */
function useIsTied(): boolean {
  // Counts both players' submissions, and is 0 while there is no roll-off.
  const count = useGameStore(({ rolloff }) => rolloff?.submissions.length ?? 0);
  const [last, setLast] = useState({ count, isTied: false });
  // Setting state while rendering makes React render again at once, and the comparison ends the
  // loop. A count going from 1 to 0 sets `isTied`; the next submission, from 0 to 1, clears it.
  if (count !== last.count) setLast({ count, isTied: count < last.count });
  return last.isTied;
}

function Throw({ method }: { method: string }) {
  const { submitRolloff } = useGameStore.getState();
  // Only marks the pressed button. It is lost when the waiting line replaces this component, so
  // after a tie no throw is marked.
  const [chosen, setChosen] = useState<string | null>(null);
  // Other methods leave the player nothing to choose, so a single button is enough.
  if (method !== 'rps') {
    return (
      <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={onFirstClick(submitRolloff)}>
        Submit — {methodLabel(method)}
      </button>
    );
  }
  return THROWS.map((choice) => (
    <button
      key={choice}
      type="button"
      className="qlmr-btn qlmr-rolloff__throw"
      aria-pressed={choice === chosen}
      onClick={onFirstClick(() => {
        setChosen(choice);
        submitRolloff(choice);
      })}
    >
      {choice}
    </button>
  ));
}
