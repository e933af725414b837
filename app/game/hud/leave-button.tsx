/*
 * Shows the leave button together with whatever `question` the `useWayOut` hook currently returns.
 */
import { useWayOut } from './use-way-out';

export function LeaveButton() {
  const { leave, question } = useWayOut();
  return (
    <>
      <button type="button" className="qlmr-btn" onClick={leave}>
        Leave
      </button>
      {question}
    </>
  );
}
