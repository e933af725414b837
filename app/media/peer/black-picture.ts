/**
 * Answers the track of a camera once more, as black as with its lid on: without any track, others would go on looking
 * at the last picture. There is one at a time, and none for `null`.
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
