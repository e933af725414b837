/*
 * Streams an archive in at most 20 pieces, at the pace and up to the point that the kind of
 * download sets. The headers announce the full length even if the stream is going to break off.
 */
import { setTimeout } from 'node:timers/promises';

/** How a download behaves, so that tests can try slow and interrupted ones. */
const DOWNLOADS = {
  whole: { pauseMs: 0, share: 1 },
  slow: { pauseMs: 150, share: 1 },
  'broken off': { pauseMs: 10, share: 0.5 },
} as const;

export type DownloadKind = keyof typeof DOWNLOADS;

export function sendArchive(archive: Buffer, kind: DownloadKind): Response {
  const { pauseMs, share } = DOWNLOADS[kind];
  const pieceBytes = Math.ceil(archive.length / 20);
  let sent = 0;
  const body = new ReadableStream<Uint8Array>({
    async pull(controller) {
      if (pauseMs > 0) await setTimeout(pauseMs);
      // This check has to come before the next one. With a share of 1 both are true at the end,
      // and a complete download would fail instead of closing.
      if (sent >= archive.length) return controller.close();
      // For 1000 bytes and a share of 0.5, ten pieces of 50 go out and the eleventh pull throws,
      // which makes the stream fail on the reader's side.
      if (sent >= archive.length * share) throw new Error('The connection is cut');
      controller.enqueue(archive.subarray(sent, sent + pieceBytes));
      sent += pieceBytes;
    },
  });
  const headers = { 'Content-Type': 'application/zip', 'Content-Length': String(archive.length) };
  return new Response(body, { headers });
}
