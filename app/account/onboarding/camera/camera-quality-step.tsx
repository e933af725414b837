import { CAMERA_RESOLUTIONS, type CameraResolution } from '#shared/camera/camera-resolutions';
import { OptionCard } from '../../../core/kit/choices/option-card';
import { RadioCardGroup } from '../../../core/kit/choices/radio-card-group';
import { useMonitoringStore } from '../../../media/camera-profiles/monitoring-store';
import { OnboardingStepHeader } from '../steps/onboarding-step-header';
import './camera-quality-step.css';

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
        <RadioCardGroup label="Resolution" className="qlmr-camera-quality__choices">
          {ONBOARDING_VIDEO_PRESETS.resolutions.map((key) => (
            <OptionCard
              key={key}
              value={key}
              label={key}
              description={resolutionText(key)}
              selected={key === resolution}
              onSelect={setCameraResolution}
            />
          ))}
        </RadioCardGroup>
      </section>
      <section className="qlmr-camera-quality">
        <h2>Frame Rate</h2>
        <RadioCardGroup label="Frame Rate" className="qlmr-camera-quality__choices">
          {ONBOARDING_VIDEO_PRESETS.frameRates.map(({ rate, caption }) => (
            <OptionCard
              key={rate}
              value={`${rate} fps`}
              label={`${rate} fps`}
              description={caption}
              selected={rate === frameRate}
              onSelect={() => setCameraFrameRate(rate)}
            />
          ))}
        </RadioCardGroup>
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

/** "1280x720 · Standard": the preset's name in brackets is what it is good for. */
function resolutionText(resolution: CameraResolution): string {
  const { width, height, label } = CAMERA_RESOLUTIONS[resolution];
  return `${width}x${height} · ${label.replace(/.*\((.*)\)/, '$1')}`;
}
