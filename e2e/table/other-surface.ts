import { getConnectedGameSocket } from '../../app/core/realtime/game-socket';

interface OtherSeat {
  roomCode: string;
  isPolite: boolean;
  /** Returns the tracks of microphone, board camera and face camera, in this order. */
  capture(): Promise<MediaStreamTrack[]>;
  show(tracks: MediaStreamTrack[]): void;
}

/** How long to wait before restarting ICE after the connection was lost. */
const GRACE_MS = 5000;

const KINDS = ['audio', 'video', 'video'] as const;

/**
 * Plays the part of another client of the service: exchanges the same signalling messages, without using the media code
 * of this client.
 */
export async function playElsewhere({ roomCode, isPolite, capture, show }: OtherSeat): Promise<void> {
  const socket = getConnectedGameSocket();
  const connection = new RTCPeerConnection();
  let transceivers = isPolite ? [] : KINDS.map((kind) => connection.addTransceiver(kind));
  let tracks: MediaStreamTrack[] = [];
  let isOffering = false;
  let isOfferDeferred = false;

  const attach = () =>
    Promise.all(transceivers.map(({ sender }, place) => sender.replaceTrack(tracks[place] ?? null)));

  async function describe(): Promise<void> {
    await connection.setLocalDescription();
    const { type = 'offer', sdp = '' } = connection.localDescription ?? {};
    socket.emit('webrtc:signal', { roomCode, description: { type, sdp } });
  }
  async function offer(): Promise<void> {
    isOffering = true;
    await describe().finally(() => {
      isOffering = false;
    });
  }

  connection.onnegotiationneeded = offer;
  connection.oniceconnectionstatechange = () => {
    const isLost = () => ['disconnected', 'failed'].includes(connection.iceConnectionState);
    // `restartIce` triggers `negotiationneeded`, which makes the offer.
    if (isLost()) setTimeout(() => isLost() && connection.restartIce(), GRACE_MS);
  };
  connection.ontrack = () => show(connection.getReceivers().map(({ track }) => track));
  connection.onicecandidate = ({ candidate }) => {
    if (!candidate?.candidate) return;
    const { sdpMid, sdpMLineIndex } = candidate;
    const told = { candidate: candidate.candidate, sdpMid, sdpMLineIndex };
    socket.emit('webrtc:ice_candidate', { roomCode, candidate: told });
  };

  socket.on('webrtc:signal', async ({ description }) => {
    const isOffer = description.type === 'offer';
    if (isOffer && !isPolite && (isOffering || connection.signalingState !== 'stable')) return;
    await connection.setRemoteDescription(description);
    if (!isOffer) return;
    if (isPolite) transceivers = connection.getTransceivers();
    for (const transceiver of transceivers) transceiver.direction = 'sendrecv';
    await attach();
    await describe();
  });
  // Candidates of an offer that was ignored are refused.
  socket.on('webrtc:ice_candidate', ({ candidate }) => connection.addIceCandidate(candidate).catch(() => {}));
  socket.on('webrtc:peer_ready', () => {
    const mayOffer = transceivers.length > 0 && (!isPolite || connection.signalingState === 'stable');
    if (!mayOffer || connection.connectionState === 'connected') return;
    if (tracks.length > 0) void offer();
    else isOfferDeferred = true;
  });
  socket.on('connect', () => socket.emit('webrtc:ready', { roomCode }));

  tracks = await capture();
  await attach();
  if (isOfferDeferred) await offer();
  socket.emit('webrtc:ready', { roomCode });
}
