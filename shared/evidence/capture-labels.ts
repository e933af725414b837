/** Why a frame was captured. "auto" is the periodic capture, the others are events. */
export const CAPTURE_LABELS = ['start', 'auto', 'end', 'report', 'cutfeed', 'disconnect'] as const;
export type CaptureLabel = (typeof CAPTURE_LABELS)[number];
