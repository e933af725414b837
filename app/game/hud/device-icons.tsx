/*
 * Builds the device icons of the HUD from SVG path strings, each wrapped in a `LineIcon`.
 */
import { LineIcon } from '../../core/kit/icons/line-icon';

/**
 * Returns a component, not an element. Call it at module level: a call during render would create
 * a new component type each time and remount the icon.
 */
const lineIcon = (path: string) => () => (
  <LineIcon>
    <path d={path} />
  </LineIcon>
);

const MICROPHONE = 'M9 6a3 3 0 0 1 6 0v5a3 3 0 0 1-6 0zM5 11a7 7 0 0 0 14 0M12 18v3';
export const MicrophoneIcon = lineIcon(MICROPHONE);
/**
 * The added part starts a new subpath and draws the stroke from (3, 3) to (21, 21).
 */
export const MutedIcon = lineIcon(`${MICROPHONE}M3 3l18 18`);
const CAMERA = 'M3 7h12v10H3zM15 11l6-3v8l-6-3';

export const CameraIcon = lineIcon(CAMERA);
export const CameraOffIcon = lineIcon(`${CAMERA}M3 3l18 18`);
export const FaceIcon = lineIcon('M4 20a8 8 0 0 1 16 0M8 8a4 4 0 1 0 8 0 4 4 0 1 0-8 0');
export const DevicesIcon = lineIcon(
  'M12 9a3 3 0 1 0 0 6 3 3 0 1 0 0-6M12 3v2M12 19v2M3 12h2M19 12h2M5.6 5.6 7 7M17 17l1.4 1.4M18.4 5.6 17 7M7 17l-1.4 1.4',
);
