/*
 * Lets the player pick a camera resolution and a frame rate during onboarding. The current quality
 * comes from the monitoring store through a subscription; a click on a button calls a setter of
 * that store, and the changed store renders the step again with the new button pressed. Nothing is
 * kept in the component itself, so there is nothing to submit when the step is left.
 */
import { CAMERA_RESOLUTIONS, type CameraResolution } from '#shared/camera/camera-resolutions';
import { useMonitoringStore } from '../../../media/camera-profiles/monitoring-store';
import { OnboardingStepHeader } from '../steps/onboarding-step-header';
import './camera-quality-step.css';

/**
 * The literal types from "as const" let the compiler check that the resolutions are keys of
 * CAMERA_RESOLUTIONS. If the store holds a value outside these lists, e.g. 60 fps, no button of
 * that group is pressed, but the line at the bottom still shows it.
 */
const ONBOARDING_VIDEO_PRESETS = {
  resolutions: ['480p', '720p', '1080p'],
  frameRates: [
    { rate: 15, caption: 'Low Bandwidth' },
    { rate: 24, caption: 'Standard' },
    { rate: 30, caption: 'Smooth' },
  ],
} as const;

export function CameraQualityStep() {
  const { resolution, frameRate } = useMonitoringStore((store) => store.profile.cameraQuality);
  // Read without a subscription, since only a change of cameraQuality has to render the step
  // again.
  const { setCameraResolution, setCameraFrameRate } = useMonitoringStore.getState();
  const { width, height } = CAMERA_RESOLUTIONS[resolution];
  return (
    <>
      <OnboardingStepHeader title="Camera Ratio & Quality">
        Choose your camera resolution and quality. Higher resolution gives your opponent a clearer view of
        your board, but uses more bandwidth.
      </OnboardingStepHeader>
      <section className="qlmr-camera-quality">
        <h2>Resolution</h2>
        <div className="qlmr-camera-quality__choices">
          {ONBOARDING_VIDEO_PRESETS.resolutions.map((key) => (
            <QualityButton
              key={key}
              label={key}
              caption={resolutionText(key)}
              isChosen={key === resolution}
              onClick={() => setCameraResolution(key)}
            />
          ))}
        </div>
      </section>
      <section className="qlmr-camera-quality">
        <h2>Frame Rate</h2>
        <div className="qlmr-camera-quality__choices">
          {ONBOARDING_VIDEO_PRESETS.frameRates.map(({ rate, caption }) => (
            <QualityButton
              key={rate}
              label={`${rate} fps`}
              caption={caption}
              isChosen={rate === frameRate}
              onClick={() => setCameraFrameRate(rate)}
            />
          ))}
        </div>
      </section>
      <div className="qlmr-step__aside">
        <p>
          Aspect Ratio: 16:9 · Current: {width}x{height} @ {frameRate}fps
        </p>
        <p>You can change these anytime in Settings.</p>
      </div>
    </>
  );
}

/**
 * Formats a resolution as "1280x720 · Standard". The second part is the text in brackets at the end of the preset's
 * label.
 */
function resolutionText(resolution: CameraResolution): string {
  const { width, height, label } = CAMERA_RESOLUTIONS[resolution];
  // The whole match is replaced by the text between the brackets, so "HD (Standard)" becomes
  // "Standard". A label without brackets doesn't match and is kept as it is.
  return `${width}x${height} · ${label.replace(/.*\((.*)\)/, '$1')}`;
}

interface QualityButtonProps {
  label: string;
  caption: string;
  isChosen: boolean;
  onClick: () => void;
}

/**
 * The chosen state appears in the markup only as aria-pressed, so styles for it have to select
 * that attribute.
 */
function QualityButton({ label, caption, isChosen, onClick }: QualityButtonProps) {
  return (
    <button type="button" aria-pressed={isChosen} onClick={onClick}>
      <strong>{label}</strong> <span>{caption}</span>
    </button>
  );
}
