/*
 * Shows the consent text with a checkbox and two ways out of the onboarding. The component keeps
 * no state: checked comes in from the parent, and onChange reports the new value. Both buttons
 * work with the box unticked, in which case a note says that the question comes back before the
 * first webcam match.
 */
import { SAFETY_CAPTURE_CONSENT } from '#shared/evidence/consent';
import './consent-step.css';

interface ConsentStepProps {
  checked: boolean;
  onChange: (checked: boolean) => void;
  onSetUpCameras: () => void;
  onGoHome: () => void;
}

export function ConsentStep({ checked, onChange, onSetUpCameras, onGoHome }: ConsentStepProps) {
  // The paragraphs serve as their own React keys, so no two may be the same.
  const { title, paragraphs, checkboxLabel } = SAFETY_CAPTURE_CONSENT;
  return (
    <div className="qlmr-consent-step">
      <h1 className="qlmr-consent-step__title">Almost There!</h1>
      <section className="qlmr-consent-step__consent">
        <h2>{title}</h2>
        <div className="qlmr-consent-step__text">
          {paragraphs.map((paragraph) => (
            <p key={paragraph}>{paragraph}</p>
          ))}
        </div>
      </section>
      <div className="qlmr-step__foot qlmr-consent-step__answer">
        <label className="qlmr-check">
          <input type="checkbox" checked={checked} onChange={(event) => onChange(event.target.checked)} />
          {checkboxLabel}
        </label>
        <div className="qlmr-consent-step__actions">
          <button type="button" className="qlmr-btn qlmr-btn--primary qlmr-btn--lg" onClick={onSetUpCameras}>
            Set Up Cameras
          </button>
          <button type="button" className="qlmr-btn qlmr-btn--ghost qlmr-btn--lg" onClick={onGoHome}>
            Go to Home
          </button>
        </div>
        {!checked && <p>Consent is optional now. You will be asked before your first Webcam Play match.</p>}
      </div>
    </div>
  );
}
