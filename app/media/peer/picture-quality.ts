import type { TransceiverSet } from './transceivers';

/** In bits per second. Low, to leave the bandwidth to the board camera. */
const FACE_CAM_MAX_BITRATE = 150_000;

/** In kilobits per second: enough for a sharp picture of the table. */
const START_BITRATE = 2500;

/**
 * Adds a start bitrate to the other side's description. Otherwise Chromium starts with a blurred picture and raises the
 * bitrate slowly, which takes minutes if the cameras start after the connection is established.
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

/** With too little bandwidth, lower the board's frame rate instead of its resolution, so that cards stay readable. */
export function sharePath({ board, face }: TransceiverSet): void {
  void tune('keep the board sharp', board, (parameters) => {
    parameters.degradationPreference = 'maintain-resolution';
  });
  void tune('cap face cam bitrate', face, ({ encodings: [encoding] }) => {
    if (encoding) encoding.maxBitrate = FACE_CAM_MAX_BITRATE;
  });
}
