import { mkdtempSync, writeFileSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { findBrowser } from '../desktop/platform/chromium/find-browser.mjs';

/** Environment variables for an installation whose browser has test pictures as cameras and beeps as microphones. */
export function fakeCameras(count: number): Record<string, string> {
  const folder = mkdtempSync(join(tmpdir(), 'quillmoor-cameras-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  const browser = join(folder, 'browser');
  const script = `#!/bin/sh\nexec "${findBrowser()}" --use-fake-device-for-media-stream=device-count=${count} "$@"\n`;
  writeFileSync(browser, script, { mode: 0o755 });
  return { QUILLMOOR_BROWSER: browser };
}

declare global {
  interface Window {
    captured: MediaStreamTrack[];
  }
}

/** Reloads the page with a hook that records its captures. `on()` returns the devices in use. */
export async function watchCaptures(page: Page): Promise<{ on(): Promise<string[]> }> {
  await page.addInitScript(() => {
    const { mediaDevices } = navigator;
    const getUserMedia = mediaDevices.getUserMedia.bind(mediaDevices);
    window.captured = [];
    mediaDevices.getUserMedia = async (constraints) => {
      const stream = await getUserMedia(constraints);
      window.captured.push(...stream.getTracks());
      return stream;
    };
  });
  await page.reload();
  return {
    on: () =>
      page.evaluate(() =>
        window.captured.filter(({ readyState }) => readyState === 'live').map(({ label }) => label),
      ),
  };
}
