import { authedFetch } from '../../core/api/authed-fetch';
import { SERVER_ORIGIN } from '../../core/api/origin';

/** A connection that brings nothing for so long is taken for lost. */
const SILENCE_LIMIT_MS = 60_000;

/** Answers the pack's zip archive and says on the way which share of it, from 0 to 1, has arrived. */
export async function downloadArchive(
  packId: string,
  onProgress: (share: number) => void,
): Promise<Uint8Array> {
  const { signal, heard, stop } = listenForSilence();
  try {
    const response = await authedFetch(`${SERVER_ORIGIN}/api/packs/${packId}/download`, { signal }).catch(
      networkError,
    );
    if (!response.ok) throw new Error(`Download failed: HTTP ${response.status}`);
    const total = Number(response.headers.get('Content-Length'));
    const counted = response.body?.pipeThrough(
      countBytes((received) => {
        heard();
        if (total > 0) onProgress(Math.min(1, received / total));
      }),
    );
    return new Uint8Array(await new Response(counted).arrayBuffer().catch(networkError));
  } finally {
    stop();
  }
}

function networkError(cause: unknown): never {
  throw new Error('Network error during download', { cause });
}

function countBytes(onCount: (received: number) => void) {
  let received = 0;
  return new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(chunk, controller) {
      received += chunk.byteLength;
      onCount(received);
      controller.enqueue(chunk);
    },
  });
}

function listenForSilence() {
  const request = new AbortController();
  let timer: ReturnType<typeof setTimeout>;
  const stop = () => clearTimeout(timer);
  const heard = () => {
    stop();
    timer = setTimeout(() => request.abort(), SILENCE_LIMIT_MS);
  };
  heard();
  return { signal: request.signal, heard, stop };
}
