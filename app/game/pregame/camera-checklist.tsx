/*
 * Shows the player's own board camera beside a list of checkboxes, one for each area that the game
 * type requires. The stream and any device problem come from the local media hooks, while the
 * ticks and the error belong to the caller. Ticking a box only reports the area's id through
 * `onToggle`, and the box changes once the caller passes a new `ticked`.
 */
import { requiredAreasFor } from '#shared/camera/required-areas';
import type { GameType } from '#shared/games/game-types';
import { FormMessage } from '../../core/kit/notices/form-message';
import { CAMERA_PROBLEMS } from '../../media/devices/device-problems';
import { useLocalMedia } from '../../media/peer/local-media';
import { useLocalStream } from '../../media/peer/use-local-stream';
import { StreamVideo } from '../../media/stream-video';

interface CameraChecklistProps {
  gameType: GameType;
  /**
   * Ids of the areas ticked so far. An id that the current game type doesn't require has no
   * checkbox and so doesn't show.
   */
  ticked: readonly string[];
  onToggle: (areaId: string) => void;
  error: string | null;
}

/** Shows the player their own camera picture, and has them tick each area of the table that must be visible. */
export function CameraChecklist({ gameType, ticked, onToggle, error }: CameraChecklistProps) {
  const stream = useLocalStream('board');
  // Used only when there is no stream. If no problem is known either, the message ends after
  // "unavailable".
  const problem = useLocalMedia(({ board }) => board.problem);
  // Feeds both the legend under the picture and the checkboxes, so the two name the same areas in
  // the same order.
  const areas = requiredAreasFor(gameType);
  return (
    <div className="qlmr-checklist">
      <div>
        <div className="qlmr-checklist__view">
          {stream ? (
            <StreamVideo stream={stream} />
          ) : (
            <p role="status">Camera preview unavailable{problem && `. ${CAMERA_PROBLEMS[problem]}`}</p>
          )}
          <span className="qlmr-checklist__frame" aria-hidden="true" />
        </div>
        <p className="qlmr-checklist__legend">
          Keep these in view: {areas.map(({ label }) => label).join(' · ')}
        </p>
      </div>
      <div className="qlmr-checklist__areas">
        <p>Frame your camera so every area is visible, then tick each one before Ready.</p>
        <ul aria-label="Required camera areas">
          {areas.map(({ id, label, hint }) => (
            <li key={id}>
              <label>
                <input type="checkbox" checked={ticked.includes(id)} onChange={() => onToggle(id)} />
                <span>
                  <strong>{label}</strong>
                  <small>{hint}</small>
                </span>
              </label>
            </li>
          ))}
        </ul>
        <FormMessage tone="error">{error}</FormMessage>
      </div>
    </div>
  );
}
