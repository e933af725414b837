import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { follow } from './pages';
import { openWindow } from './windows';

/** Screens with the selector of their main entries. */
const LISTS = [
  ['/encyclopedia', '.qlmr-codex__hero'],
  ['/leaderboard', 'tbody > tr'],
  ['/leaderboard?view=heroes', '.qlmr-hero-cards > *'],
  ['/leaderboard?view=drafts', '.qlmr-hero-cards > *'],
  ['/leaderboard?game=MTG&view=decks', '.qlmr-deck-card'],
  ['/game-library', '.qlmr-library-pack'],
  ['/events', '.qlmr-events__card'],
  ['/local-shops', '.qlmr-shops__cards > *'],
  ['/lobbies', '.qlmr-lobby-row'],
  ['/social', '.qlmr-post__text'],
  ['/social?tab=lfg', '.qlmr-lobby-row'],
  ['/social/houses/browse', '.qlmr-house-card'],
  ['/store/crooked-lantern/media', '.qlmr-sh-md-card'],
] as const;

const WINDOW = { width: 1024, height: 640 };
/** Height of the first entry that must be visible, in pixels. */
const GLIMPSE = 40;

test('the smallest window shows the first entry of each list without scrolling', async () => {
  const page = await openWindow(await startTestService(), 'JuniperVale');
  await page.setViewportSize(WINDOW);
  for (const [path, entry] of LISTS) {
    await follow(page, path);
    const first = page.locator(entry).first();
    await first.waitFor();
    // Other parts of the screen may load above the entries and push them down.
    await page.waitForLoadState('networkidle');
    await expect
      .poll(async () => (await first.boundingBox())?.y, { message: path })
      .toBeLessThan(WINDOW.height - GLIMPSE);
  }
});
