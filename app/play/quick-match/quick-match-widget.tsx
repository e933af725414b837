/*
 * Renders the quick match page as the content of the webcam age gate.
 */
import { WebcamAgeGate } from '../age-gate/webcam-age-gate';
import { QuickMatchPage } from './quick-match-page';

export function QuickMatchWidget() {
  return (
    <WebcamAgeGate>
      <QuickMatchPage />
    </WebcamAgeGate>
  );
}
