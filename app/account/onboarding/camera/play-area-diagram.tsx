import { styleVariables } from '../../../core/kit/style-variables';
import { PLAY_AREA_ZONES } from './play-area-zones';
import './play-area-diagram.css';

/** A drawing of the play area from above, with the camera and its height over the table. */
export function PlayAreaDiagram() {
  return (
    <figure className="qlmr-play-area">
      <figcaption>YOUR PLAY AREA (top-down view)</figcaption>
      <span className="qlmr-play-area__camera">CAM</span>
      <div className="qlmr-play-area__table">
        {PLAY_AREA_ZONES.map(({ area, label: [first, second], note, color }) => (
          <div key={area} style={{ gridArea: area, ...styleVariables({ '--tone': color }) }}>
            {first}
            <br />
            {second}
            {note && <small>{note}</small>}
          </div>
        ))}
      </div>
      <span className="qlmr-play-area__height">26"+</span>
    </figure>
  );
}
