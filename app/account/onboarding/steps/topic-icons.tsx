/*
 * Holds the bare shapes of icons that the steps hand to LineIcon through HintBox or TopicCard;
 * they need that wrapper and can't be drawn alone.
 */
import { IconDot } from '../../../core/kit/icons/line-icon';

export const CAMERA_ICON = (
  <>
    <rect x="2.5" y="6" width="13" height="12" rx="2.5" />
    <path d="m15.5 10.5 6-3.5v10l-6-3.5" />
  </>
);

export const FLAG_ICON = <path d="M5 21V4M5 4.5c4.5-2.5 8.5 2.5 14 0v9.5c-5.5 2.5-9.5-2.5-14 0" />;

export const PULSE_ICON = <path d="M2.5 12.5h4l3-8 5 15 3-7h4" />;

export const SMILE_ICON = (
  <>
    <circle cx="12" cy="12" r="9" />
    <path d="M8 14.5c2 2.4 6 2.4 8 0" />
    <IconDot x={9} y={9.5} r={1.2} />
    <IconDot x={15} y={9.5} r={1.2} />
  </>
);
