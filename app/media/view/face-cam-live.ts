/** A face camera that has shown nothing new for so long counts as off. */
export const FACE_CAM_STALE_MS = 3000;
/** How often that is looked at. */
export const FACE_CAM_POLL_MS = 500;

interface FaceCamSigns {
  trackMuted: boolean;
  trackEnded: boolean;
  /** When the last picture was drawn, or null before the first one. */
  lastFrameAt: number | null;
  now: number;
}

export function isFaceCamLive({ trackMuted, trackEnded, lastFrameAt, now }: FaceCamSigns): boolean {
  return !trackMuted && !trackEnded && lastFrameAt !== null && now - lastFrameAt < FACE_CAM_STALE_MS;
}
