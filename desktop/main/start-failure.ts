import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { html } from '#shared/lib/markup';
import type { PlatformOptions, StartPlatform } from '../platform/platform';

const BACKGROUND = '#0b1020';

const pageOf = (reason: string) => html`<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <title>Quillmoor</title>
  <body style="margin: 2.5rem; background: ${BACKGROUND}; color: #e8ecf8; font: 1rem/1.6 system-ui, sans-serif">
    <h1 style="font-size: 1.25rem">Quillmoor can’t start</h1>
    <p>${reason}</p>
  </body>
</html>`;

/**
 * Shows a window with the reason why the application can't start, and resolves when the player closes it. Uses a
 * temporary browser profile, because the data folder may be unusable.
 */
export async function showStartFailure(
  reason: string,
  startPlatform: StartPlatform,
  browser: Pick<PlatformOptions, 'headless' | 'remoteDebugging' | 'disableVideoOverlays'>,
): Promise<void> {
  // On Linux, this folder is in memory, so that it also works when the disk is full.
  const dir = await mkdtemp(join(process.env.XDG_RUNTIME_DIR || tmpdir(), 'quillmoor-'));
  try {
    const file = join(dir, 'failure.html');
    await writeFile(file, pageOf(reason).toString());
    const url = pathToFileURL(file).href;
    const platform = await startPlatform({
      ...browser,
      profileDir: join(dir, 'browser'),
      pageDir: dir,
      messages: { request: async () => null, message() {} },
      policy: { mayNavigate: (wanted) => wanted === url, leave() {}, permissions: [], mayAsk: () => false },
      schemes: {},
    });
    const closed = new Promise<void>((resolve) => platform.onAllWindowsClosed(resolve));
    await platform.openWindow({
      url,
      title: 'Quillmoor',
      contentSize: { width: 480, height: 220 },
      backgroundColor: BACKGROUND,
      fitToScreen: true,
    });
    await closed;
  } finally {
    await rm(dir, { recursive: true, force: true, maxRetries: 5 });
  }
}
