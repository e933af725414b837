import { frameLoop } from '../../core/kit/banner/frame-loop';
import type { DeviceProblem } from '../devices/device-problems';
import { openMicrophone } from '../devices/microphones';

/**
 * Reports the microphone's level (0 to 1) on every animation frame, or why it can't be opened. Returns a function that
 * stops this.
 */
export function watchMicrophoneLevel(
  deviceId: string,
  report: (level: number, problem: DeviceProblem | null) => void,
): () => void {
  const audio = new AudioContext();
  const analyser = new AnalyserNode(audio, { fftSize: 256 });
  const loudness = new Uint8Array(analyser.frequencyBinCount);
  const loop = frameLoop(() => {
    analyser.getByteFrequencyData(loudness);
    report(loudness.reduce((sum, value) => sum + value, 0) / loudness.length / 255, null);
  });
  const close = openMicrophone(deviceId, {
    onTrack(track) {
      audio.createMediaStreamSource(new MediaStream([track])).connect(analyser);
      loop.start();
    },
    onProblem(problem) {
      loop.stop();
      report(0, problem);
    },
  });
  return () => {
    close();
    loop.stop();
    void audio.close();
  };
}
