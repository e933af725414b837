/*
 * Explains what the camera should show, with a drawing of the table and a list of its zones. Both
 * are built from PLAY_AREA_ZONES, so a zone that is added or recoloured there changes in both
 * places. The step only informs: it takes no props and stores nothing.
 */
import { styleVariables } from '../../../core/kit/style-variables';
import { HintBox } from '../steps/hint-box';
import { OnboardingStepHeader } from '../steps/onboarding-step-header';
import { CAMERA_ICON } from '../steps/topic-icons';
import { PlayAreaDiagram } from './play-area-diagram';
import { PLAY_AREA_ZONES } from './play-area-zones';
import './camera-setup-step.css';

/**
 * The colour of a zone reaches the styles as the variable --tone, under the same name as in the
 * drawing. The area is the key of the list item, so two zones can't share one.
 */
export function CameraSetupStep() {
  return (
    <>
      <OnboardingStepHeader title="What Should Be in Your Shot">
        Position your camera above your play area so your opponent can see everything they need.
      </OnboardingStepHeader>
      <div className="qlmr-camera-setup">
        <PlayAreaDiagram />
        <ul className="qlmr-camera-setup__zones">
          {PLAY_AREA_ZONES.map(({ area, title, description, color }) => (
            <li key={area} style={styleVariables({ '--tone': color })}>
              <h2>{title}</h2>
              <p>{description}</p>
            </li>
          ))}
        </ul>
      </div>
      <HintBox icon={CAMERA_ICON} title="Camera Height: 26+ Inches">
        Mount your camera at least 26 inches above the playing surface for the best results. A higher angle
        captures more of your play area and gives your opponent a clearer view. Use even lighting and avoid
        harsh shadows on your board.
      </HintBox>
    </>
  );
}
