/*
 * Sets up a call between two pages without signalling messages. One page calls `callBare` for an
 * offer, the other passes that offer to its own `callBare`, and the first hands the answer to
 * `acceptBare`. The connection is kept in the module between these calls, so a page holds one call
 * at a time.
 */
import { facePicture, pictureOf } from '../../app/media/camera-profiles/pictures';
import { cameraConstraints } from '../../app/media/devices/cameras';
import { microphoneConstraints } from '../../app/media/devices/microphones';
import { sharePath, startSharp } from '../../app/media/peer/picture-quality';
import { addTransceivers, mapTransceivers } from '../../app/media/peer/transceivers';

const QUALITY = { resolution: '720p', frameRate: 24, brightness: null, contrast: null } as const;

const { mediaDevices } = navigator;
let connection: RTCPeerConnection;

export async function capture([boardCamera = '', faceCamera = '']: readonly string[]) {
  const table = await mediaDevices.getUserMedia({
    audio: microphoneConstraints('default'),
    video: cameraConstraints(boardCamera, pictureOf(QUALITY)),
  });
  const face = await mediaDevices.getUserMedia({ video: cameraConstraints(faceCamera, facePicture()) });
  // The order is microphone, board, face. `callBare` pairs tracks with transceivers by this
  // position.
  return [...table.getAudioTracks(), ...table.getVideoTracks(), ...face.getVideoTracks()];
}

/**
 * Makes the same call as a match on a bare `RTCPeerConnection`, to measure what the client's own code adds to the load.
 * Without `offer` it returns an offer, otherwise the answer to it.
 */
export async function callBare(
  cameras: readonly string[],
  show: (tracks: MediaStreamTrack[]) => void,
  offer?: RTCSessionDescriptionInit,
): Promise<RTCSessionDescriptionInit> {
  const tracks = await capture(cameras);
  connection = new RTCPeerConnection({ bundlePolicy: 'max-bundle' });
  if (offer) await connection.setRemoteDescription(startSharp(offer));
  // The offer must be applied first, because that creates the transceivers to be mapped.
  const transceivers = (offer && mapTransceivers(connection)) || addTransceivers(connection);
  for (const [place, transceiver] of connection.getTransceivers().entries()) {
    // Transceivers created by a remote offer start as receive-only, so without this the answering
    // page would send nothing.
    transceiver.direction = 'sendrecv';
    await transceiver.sender.replaceTrack(tracks[place] ?? null);
  }
  // Set up before `setLocalDescription`, which starts the gathering. A null candidate marks its
  // end.
  const gathered = new Promise<void>((resolve) => {
    connection.onicecandidate = ({ candidate }) => candidate || resolve();
  });
  await connection.setLocalDescription();
  await gathered;
  sharePath(transceivers);
  show(connection.getReceivers().map(({ track }) => track));
  // Read after gathering, so the SDP already contains the candidates and none need to be sent
  // separately.
  return { type: offer ? 'answer' : 'offer', sdp: connection.localDescription?.sdp };
}

export async function acceptBare(answer: RTCSessionDescriptionInit): Promise<void> {
  await connection.setRemoteDescription(startSharp(answer));
}
