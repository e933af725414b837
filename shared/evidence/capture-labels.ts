/** Why a frame was taken: "auto" is the periodic one, all others follow an event. */
export const CAPTURE_LABELS = ['start', 'auto', 'end', 'report', 'cutfeed', 'disconnect'] as const;
export type CaptureLabel = (typeof CAPTURE_LABELS)[number];
