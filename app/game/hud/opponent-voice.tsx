/*
 * Plays a peer's voice without showing anything, on the output that `useAudioOutput` sets for the
 * element.
 */
import { useEffect, useRef } from 'react';
import { useAudioOutput } from '../../media/sound/audio-output';

export function OpponentVoice({ voice }: { voice: MediaStream | null }) {
  const audio = useRef<HTMLAudioElement>(null);
  useAudioOutput(audio);
  useEffect(() => {
    // A stream is assigned to the element as a property after mounting. Null detaches the previous
    // one.
    if (audio.current) audio.current.srcObject = voice;
  }, [voice]);
  // biome-ignore lint/a11y/useMediaCaption: live speech has no captions.
  return <audio ref={audio} autoPlay />;
}
