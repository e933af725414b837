import type { TransceiverSet } from './transceivers';

/** In bits per second: small beside the board camera, which needs the room. */
const FACE_CAM_MAX_BITRATE = 150_000;

/** In kilobits per second, as much as a sharp table takes. */
const START_BITRATE = 2500;

/**
 * What the other side can take, with a word to our own browser: unless it is told, it feels its way up from a blurred
 * picture, and stays there for minutes when the cameras open only after the connection stands.
 */
export function startSharp(description: RTCSessionDescriptionInit): RTCSessionDescriptionInit {
  const sdp = description.sdp?.replace(
    /^a=rtpmap:(\d+) (?:VP8|VP9|AV1|H264)\/90000\r\n/gm,
    (line, codec) => `${line}a=fmtp:${codec} x-google-start-bitrate=${START_BITRATE}\r\n`,
  );
  return { ...description, sdp };
}

async function tune(
  name: string,
  transceiver: RTCRtpTransceiver | undefined,
  change: (parameters: RTCRtpSendParameters) => void,
): Promise<void> {
  const parameters = transceiver?.sender.getParameters();
  if (!parameters?.encodings.length) return;
  change(parameters);
  try {
    await transceiver?.sender.setParameters(parameters);
  } catch (error) {
    console.warn(`[WebRTC] Could not ${name}:`, error);
  }
}

/** When there isn't room for everything, cards stay readable and move less smoothly. */
export function sharePath({ board, face }: TransceiverSet): void {
  void tune('keep the board sharp', board, (parameters) => {
    parameters.degradationPreference = 'maintain-resolution';
  });
  void tune('cap face cam bitrate', face, ({ encodings: [encoding] }) => {
    if (encoding) encoding.maxBitrate = FACE_CAM_MAX_BITRATE;
  });
}
