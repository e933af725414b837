const LOOK_EVERY_MS = 500;
/** The interval while no packets arrive, to notice the first one quickly. */
const LOOK_CLOSELY_MS = 100;
const SILENT_AFTER_MS = 800;

interface PathEvents {
  onSilent(): void;
  onReturn(): void;
}

/** Milliseconds since the last packet from the other side; null if there was none yet. */
async function silenceOf(connection: RTCPeerConnection): Promise<number | null> {
  const stats = await connection.getStats();
  let silence: number | null = null;
  stats.forEach((entry: RTCStats & RTCIceCandidatePairStats) => {
    if (entry.type !== 'candidate-pair' || !entry.lastPacketReceivedTimestamp) return;
    const since = entry.timestamp - entry.lastPacketReceivedTimestamp;
    silence = Math.min(silence ?? since, since);
  });
  return silence;
}

/**
 * Reports when packets from the other side stop arriving, and when they arrive again. The browser reports a lost
 * connection only after 5 seconds, and then waits another 2 before it requests a key frame for a damaged picture.
 */
export function watchPath(connection: RTCPeerConnection, { onSilent, onReturn }: PathEvents) {
  let wasHeard = false;
  let isSilent = false;
  let timer: ReturnType<typeof setTimeout>;

  async function look(): Promise<void> {
    const silence = await silenceOf(connection);
    if (connection.signalingState === 'closed') return;
    const wasSilent = isSilent;
    // Don't report silence before the first packet: the connection may not be established yet.
    wasHeard ||= silence !== null;
    isSilent = wasHeard && (silence ?? Number.POSITIVE_INFINITY) > SILENT_AFTER_MS;
    if (isSilent && !wasSilent) onSilent();
    if (wasSilent && !isSilent) onReturn();
    lookLater();
  }

  function lookLater(): void {
    timer = setTimeout(look, isSilent ? LOOK_CLOSELY_MS : LOOK_EVERY_MS);
  }

  lookLater();
  return { isSilent: () => isSilent, end: () => clearTimeout(timer) };
}

/** Sends a key frame for every video, so that the other side can decode it again at once after lost packets. */
export function sendWholePictures(connection: RTCPeerConnection): void {
  for (const sender of connection.getSenders()) {
    if (sender.track?.kind !== 'video') continue;
    const parameters = sender.getParameters();
    const options = { encodingOptions: parameters.encodings.map(() => ({ keyFrame: true })) };
    sender.setParameters(parameters, options).catch(() => {});
  }
}
