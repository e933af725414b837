const LOOK_EVERY_MS = 500;
/** While nothing arrives, so that the first packet is noticed at once. */
const LOOK_CLOSELY_MS = 100;
const SILENT_AFTER_MS = 800;

interface PathEvents {
  onSilent(): void;
  onReturn(): void;
}

/** How long ago the other side was last heard, in milliseconds; null before that. */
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
 * Notices when the other side's packets stay away, and when they arrive again. The browser itself calls a connection
 * lost only after 5 seconds, and then a picture that has holes waits for another 2 before it asks for a whole one.
 */
export function watchPath(connection: RTCPeerConnection, { onSilent, onReturn }: PathEvents) {
  let wasHeard = false;
  let isSilent = false;
  let timer: ReturnType<typeof setTimeout>;

  async function look(): Promise<void> {
    const silence = await silenceOf(connection);
    if (connection.signalingState === 'closed') return;
    const wasSilent = isSilent;
    // On a new way nothing may ever arrive.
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

/** Lets every picture start anew, so that the other side needn't wait for what it has missed. */
export function sendWholePictures(connection: RTCPeerConnection): void {
  for (const sender of connection.getSenders()) {
    if (sender.track?.kind !== 'video') continue;
    const parameters = sender.getParameters();
    const options = { encodingOptions: parameters.encodings.map(() => ({ keyFrame: true })) };
    sender.setParameters(parameters, options).catch(() => {});
  }
}
