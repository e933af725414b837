/** The tracks that players send each other. Their order is that of the media lines in the offer. */
const ROLES = [
  { role: 'audio', kind: 'audio' },
  { role: 'board', kind: 'video' },
  { role: 'face', kind: 'video' },
] as const;

export type MediaRole = (typeof ROLES)[number]['role'];
export const MEDIA_ROLES = ROLES.map(({ role }) => role);
export type TransceiverSet = Readonly<Partial<Record<MediaRole, RTCRtpTransceiver>>>;
export type RoleTracks = Readonly<Partial<Record<MediaRole, MediaStreamTrack | null>>>;

/** For the side that makes the first offer. */
export function addTransceivers(connection: RTCPeerConnection): TransceiverSet {
  return Object.fromEntries(ROLES.map(({ role, kind }) => [role, connection.addTransceiver(kind)]));
}

/**
 * For the side that receives the first offer: finds the role of each transceiver by its position in the offer. Returns
 * null if there are no transceivers yet.
 */
export function mapTransceivers(connection: RTCPeerConnection): TransceiverSet | null {
  const transceivers = connection.getTransceivers();
  const offer = connection.remoteDescription?.sdp ?? '';
  const mediaIds = [...offer.matchAll(/^a=mid:(\S+)/gm)].map(([, id]) => id);
  if (transceivers.length === 0 || mediaIds.length > transceivers.length) return null;

  const found = ROLES.flatMap(({ role, kind }, place) => {
    const transceiver = transceivers.find(({ mid }) => mid !== null && mid === mediaIds[place]);
    return transceiver?.receiver.track.kind === kind ? [[role, transceiver]] : [];
  });
  return Object.fromEntries(found);
}

export function roleOf(set: TransceiverSet | null, transceiver: RTCRtpTransceiver): MediaRole | null {
  return ROLES.find(({ role }) => set?.[role] === transceiver)?.role ?? null;
}

/** Sends these tracks from now on, without a new offer. Roles that are missing in `tracks` stay unchanged. */
export async function attachTracks(set: TransceiverSet, tracks: RoleTracks): Promise<void> {
  await Promise.all(
    ROLES.map(({ role }) => {
      const sender = set[role]?.sender;
      const track = tracks[role];
      return sender && track !== undefined && sender.track !== track && sender.replaceTrack(track);
    }),
  );
}
