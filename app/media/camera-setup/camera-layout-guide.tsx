/*
 * Renders a guide with a sketch of the camera's view, a checklist of zones and a few tips, and
 * offers buttons to print it or go back. The content is fixed in the constants below; from the
 * props come only the number of configured cameras and the handler for closing. The sketch shows a
 * recommended arrangement and not the zones that the player has drawn.
 */
import type { CameraSlot } from '#shared/camera/camera-profile';
import { countText } from '#shared/lib/texts';
import { styleVariables } from '../../core/kit/style-variables';
import './camera-layout-guide.css';

/**
 * A box is fixed by one vertical edge, one horizontal edge and its size. The opposite edges stay
 * unset, because the size already determines them.
 */
interface GuideBox {
  label: string;
  color: string;
  /** Position and size in percent of the camera's view. */
  place: { top?: string; bottom?: string; left?: string; right?: string; width: string; height: string };
}

/**
 * The sketch and the checklist share these colors, which link entries whose labels differ: "HP"
 * and "HP Tracker" are both red.
 */
const PINK = '#ec4899';
const GREY = '#6b7280';
const RED = '#ef4444';
const PURPLE = '#a855f7';
const CYAN = '#06b6d4';
const YELLOW = '#eab308';

/**
 * The lower row must fit into 100 percent of the width: HP covers 3 to 23, CP 26 to 46, Status 49
 * to 74, and Cards, placed from the right, 77 to 97. The upper row ends at 8 + 55 = 63 percent of
 * the height and the lower one starts at 100 - 5 - 22 = 73.
 */
const BOXES: readonly GuideBox[] = [
  { label: 'Character Board', color: GREY, place: { top: '8%', left: '3%', width: '60%', height: '55%' } },
  { label: 'Dice Tray', color: PINK, place: { top: '8%', right: '3%', width: '30%', height: '55%' } },
  { label: 'HP', color: RED, place: { bottom: '5%', left: '3%', width: '20%', height: '22%' } },
  { label: 'CP', color: PURPLE, place: { bottom: '5%', left: '26%', width: '20%', height: '22%' } },
  { label: 'Status', color: CYAN, place: { bottom: '5%', left: '49%', width: '25%', height: '22%' } },
  { label: 'Cards', color: YELLOW, place: { bottom: '5%', right: '3%', width: '20%', height: '22%' } },
];

const ZONES = [
  ['Dice Zone', PINK],
  ['Character Board', GREY],
  ['HP Tracker', RED],
  ['CP Tracker', PURPLE],
  ['Status Effects', CYAN],
  ['Companions', YELLOW],
] as const;

/**
 * Each text is also its React key, so no two tips may be the same.
 */
const TIPS = [
  'Camera 26+ inches above the table',
  'Full board and dice tray visible',
  'Even lighting — avoid shadows',
  'Consistent placement for status tokens',
];

/** A printable page that shows how to arrange a table under the camera. */
export function CameraLayoutGuide({ slots, onClose }: { slots: readonly CameraSlot[]; onClose: () => void }) {
  return (
    <article className="qlmr-layout-guide" data-theme="light">
      <div className="qlmr-layout-guide__controls">
        <button ref={focus} type="button" className="qlmr-btn" onClick={onClose}>
          Back to Camera Setup
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={() => window.print()}>
          Print
        </button>
      </div>
      <h1>Quillmoor — Camera Layout Guide</h1>
      <p>{countText(slots.length, 'camera')} configured</p>
      <section className="qlmr-layout-guide__layout">
        <h2>Table Layout</h2>
        <p>Camera (overhead)</p>
        <div className="qlmr-layout-guide__table">
          <div className="qlmr-layout-guide__view">
            <span>CAMERA VIEW</span>
            {BOXES.map(({ label, color, place }) => (
              <div key={label} style={{ ...place, ...styleVariables({ '--tone': color }) }}>
                {label}
              </div>
            ))}
          </div>
          <p>YOU SIT HERE</p>
        </div>
      </section>
      <div className="qlmr-layout-guide__lists">
        <section>
          <h2>Zone Checklist</h2>
          <ul>
            {ZONES.map(([label, color]) => (
              <li key={label} style={styleVariables({ '--tone': color })}>
                {label}
              </li>
            ))}
          </ul>
        </section>
        <section>
          <h2>Tips</h2>
          <ul>
            {TIPS.map((tip) => (
              <li key={tip}>{tip}</li>
            ))}
          </ul>
        </section>
      </div>
      <footer>Quillmoor — the full feed is what your opponent sees</footer>
    </article>
  );
}

/**
 * Being defined outside the component, this ref callback stays the same function between renders.
 * An inline one would run again after each render and pull the focus back to the button. React
 * passes null when the button is removed.
 */
function focus(button: HTMLButtonElement | null): void {
  button?.focus();
}
