import { randomUUID } from 'node:crypto';
import type { PendingEvidenceRequest } from '#shared/api/evidence-requests';
import type { PlayerRecord } from '#shared/api/players';
import { parseContainer } from '#shared/evidence/bundle';
import type { Bytes } from '#shared/evidence/bytes';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { matchEvidence } from '../rooms/match-evidence';
import { bundleUpload, readChunk } from './evidence-upload';

/** A request to one player's client for the captured frames of a match. */
export interface EvidenceRequest {
  readonly id: string;
  readonly player: PlayerRecord;
  readonly gameId: string;
  readonly upload: ReturnType<typeof bundleUpload>;
  status: 'requested' | 'uploaded' | 'unavailable' | 'expired';
  /** Still encrypted: only moderators can read it. */
  bundle: Bytes | null;
  /** The number of frames in the bundle. */
  frameCount: number | null;
  /**
   * The number of frames that the player's client had announced when it uploaded the bundle; null before. Kept after the
   * bundle is deleted.
   */
  announcedFrames: number | null;
  /** For tests: drops the upload once, when the chunk with this index arrives. */
  losesUploadAt: number | null;
}

/** Requests for evidence, created by reports and answered by the clients of both players. */
export function evidenceRequests({ http, use }: Ground) {
  const { member } = use(sessions);
  const requests: EvidenceRequest[] = [];
  const isOpen = ({ status }: EvidenceRequest) => status === 'requested';
  const { of: evidenceOf } = use(matchEvidence);

  /** All requests for the same frames: each report about a match creates its own. */
  const alike = ({ player, gameId }: Pick<EvidenceRequest, 'player' | 'gameId'>) =>
    requests.filter((other) => other.player === player && other.gameId === gameId);

  const framesAnnounced = ({ player, gameId }: EvidenceRequest) =>
    evidenceOf(gameId).receipts.filter(({ playerId }) => playerId === player.id).length;

  /**
   * True if the player's client has announced frames that were never uploaded. They may be on another of the player's
   * computers, so the request must stay open.
   */
  function isHeldElsewhere(request: EvidenceRequest): boolean {
    const isSent = alike(request).some(({ announcedFrames }) => announcedFrames !== null);
    return !isSent && framesAnnounced(request) > 0;
  }

  /** Answers all open requests for these frames at once, because the client deletes the frames after uploading them. */
  function answer(request: EvidenceRequest, bundle: Bytes, frameCount: number): void {
    const announcedFrames = framesAnnounced(request);
    for (const open of alike(request).filter(isOpen)) {
      Object.assign(open, { status: 'uploaded', announcedFrames, bundle, frameCount });
    }
  }

  const lastUpload = (request: EvidenceRequest) => alike(request).findLast(({ bundle }) => bundle);

  function openRequest(player: PlayerRecord, id: string): EvidenceRequest {
    const request = requests.find((candidate) => candidate.id === id && candidate.player === player);
    if (!request) throw new Refusal(404, 'Nobody asked you for this evidence.');
    if (!isOpen(request)) throw new Refusal(409, 'This evidence is no longer needed.', 'REQUEST_CLOSED');
    return request;
  }

  http.get('/api/evidence-requests/pending', member, (c) => {
    const { player } = c.var.account;
    const pending = requests.filter((request) => isOpen(request) && request.player === player);
    return c.json<PendingEvidenceRequest[]>(pending.map(({ id, gameId }) => ({ requestId: id, gameId })));
  });

  http.post('/api/evidence-requests/:id/unavailable', member, (c) => {
    const request = openRequest(c.var.account.player, c.req.param('id'));
    const { bundle, frameCount } = lastUpload(request) ?? request;
    if (bundle && frameCount) answer(request, bundle, frameCount);
    else if (!isHeldElsewhere(request)) request.status = 'unavailable';
    return c.body(null, 204);
  });

  http.post('/api/evidence-requests/:id/upload-chunk', member, async (c) => {
    const request = openRequest(c.var.account.player, c.req.param('id'));
    const chunk = await readChunk(c);
    if (chunk.index === request.losesUploadAt) {
      request.losesUploadAt = null;
      request.upload.lose();
    }
    const bundle = await request.upload.add(chunk);
    if (!bundle) return c.body(null, 202);

    const content = parseContainer(bundle);
    if (!content.ok || content.value.gameId !== request.gameId) {
      throw new Refusal(400, 'These are no frames of the reported match.');
    }
    answer(request, bundle, content.value.frames.length);
    return c.body(null, 201);
  });

  return {
    /** Creates a request; its `status` tells what came of it. */
    open(player: PlayerRecord, gameId: string): EvidenceRequest {
      const request: EvidenceRequest = {
        id: randomUUID(),
        player,
        gameId,
        upload: bundleUpload(),
        status: 'requested',
        bundle: null,
        frameCount: null,
        announcedFrames: null,
        losesUploadAt: null,
      };
      requests.push(request);
      const { bundle, frameCount, announcedFrames } = lastUpload(request) ?? request;
      // A match may go on after a report about it. The client still has the frames that it has captured since.
      const isComplete = announcedFrames === framesAnnounced(request);
      if (bundle && frameCount && isComplete) answer(request, bundle, frameCount);
      return request;
    },
    /** Deletes the uploaded frames and closes the request. */
    discard(request: EvidenceRequest): void {
      if (request.status !== 'unavailable') request.status = 'expired';
      Object.assign(request, { bundle: null, frameCount: null });
    },
  };
}
