import { authedFetch } from '../../core/api/authed-fetch';
import { SERVER_ORIGIN } from '../../core/api/origin';

interface DownloadOptions {
  signal: AbortSignal;
  /** Called with the downloaded share of the archive, from 0 to 1. */
  onProgress(share: number): void;
}

/**
 * Downloads the pack's zip archive. Packs are shared by all players of this computer, so the download continues when
 * the player signs out.
 */
export async function downloadArchive(
  packId: string,
  { signal, onProgress }: DownloadOptions,
): Promise<Uint8Array> {
  const url = `${SERVER_ORIGIN}/api/packs/${encodeURIComponent(packId)}/download`;
  const response = await authedFetch(url, { signal, outlivesSession: true }).catch(networkError);
  if (!response.ok) throw new Error(`Download failed: HTTP ${response.status}`);
  const total = Number(response.headers.get('Content-Length'));
  const chunks: Uint8Array<ArrayBuffer>[] = [];
  let received = 0;
  try {
    for await (const chunk of response.body ?? []) {
      chunks.push(chunk);
      received += chunk.length;
      if (total > 0) onProgress(Math.min(1, received / total));
    }
  } catch (error) {
    networkError(error);
  }
  return new Uint8Array(await new Blob(chunks).arrayBuffer());
}

function networkError(cause: unknown): never {
  throw new Error('Network error during download', { cause });
}
