const MIB = 1024 * 1024;

/** Interval of automatic captures during a webcam game. */
export const CAPTURE_INTERVAL_MS = 60_000;

export const BUNDLE_MAX_FRAMES = 120;
/** Maximum size of an encrypted frame. */
export const FRAME_MAX_BYTES = MIB;
export const BUNDLE_MAX_BYTES = 25 * MIB;
export const UPLOAD_CHUNK_BYTES = MIB;
