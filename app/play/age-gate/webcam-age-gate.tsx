import { type ReactNode, useEffect, useState } from 'react';
import { Panel } from '../../core/kit/layout/panel';
import { webcamGateState } from '../../core/session/age-flags';
import { holdAgeGatePrompt } from '../../core/session/age-gate';
import { useAuthStore } from '../../core/session/auth-store';
import { BirthDatePrompt } from './birth-date-prompt';

interface WebcamAgeGateProps {
  children: ReactNode;
  /** A link to leave, for pages without navigation. */
  wayOut?: ReactNode;
}

/**
 * Wraps every page of webcam play. Players who are too young or haven't entered their date of birth see a notice
 * instead.
 */
export function WebcamAgeGate({ children, wayOut }: WebcamAgeGateProps) {
  const state = useAuthStore(webcamGateState);
  // The notice is already visible, so no toast is needed.
  useEffect(holdAgeGatePrompt, []);
  if (state === 'prompt') return <BirthDateMissing wayOut={wayOut} />;
  return state === 'panel' ? <AdultsOnlyPanel wayOut={wayOut} /> : children;
}

function BirthDateMissing({ wayOut }: Pick<WebcamAgeGateProps, 'wayOut'>) {
  const [isAsking, setAsking] = useState(true);
  return (
    <Panel accent="arena" eyebrow="THE ARENA" title="One quick thing">
      <p>Add your date of birth to use Webcam Play.</p>
      <div className="qlmr-actions">
        {wayOut}
        <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={() => setAsking(true)}>
          Add date of birth
        </button>
      </div>
      {isAsking && <BirthDatePrompt onDone={() => setAsking(false)} />}
    </Panel>
  );
}

function AdultsOnlyPanel({ wayOut }: Pick<WebcamAgeGateProps, 'wayOut'>) {
  return (
    <Panel accent="arena" eyebrow="THE ARENA" title="Adults only">
      <div role="status">
        <p>Webcam Play is for players 18 and older.</p>
        <p>You can still use Local Play on your phone, decks, the codex and leaderboards.</p>
      </div>
      {wayOut && <div className="qlmr-actions">{wayOut}</div>}
    </Panel>
  );
}
