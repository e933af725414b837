/**
 * Returns a function that makes a black copy of a camera's track, or stops the last copy when called with `null`. If no
 * track were sent, the opponent's video would freeze on its last frame.
 */
export function blackPicture() {
  let camera: MediaStreamTrack | null = null;
  let black: MediaStreamTrack | null = null;
  return (track: MediaStreamTrack | null): MediaStreamTrack | null => {
    if (track === camera) return black;
    black?.stop();
    camera = track;
    black = track?.clone() ?? null;
    if (black) black.enabled = false;
    return black;
  };
}
