/*
 * Places its children behind the webcam age gate in a full-page main element, and gives the gate a
 * link to the home page as its way out.
 */
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { WebcamAgeGate } from './webcam-age-gate';
import './webcam-window.css';

/** A full-screen page of webcam play. */
export function WebcamWindow({ children }: { children: ReactNode }) {
  return (
    <main className="qlmr-webcam-window">
      <WebcamAgeGate
        wayOut={
          <Link className="qlmr-btn" to="/">
            Back to Home
          </Link>
        }
      >
        {children}
      </WebcamAgeGate>
    </main>
  );
}
