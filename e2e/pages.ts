import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';
import { HERO_ROSTER } from '#shared/codex/roster';
import { SEED_PASSWORD } from '../service/accounts/seed-accounts';

/** Steps of players that several tests need. */

/** Clicks the button with exactly this name. */
export async function press(page: Page, name: string | RegExp): Promise<void> {
  await page.getByRole('button', { name, exact: true }).click();
}

export async function signIn(page: Page, username: string): Promise<void> {
  await fillInSignIn(page, username);
  await pressSignIn(page);
  await accountOf(page, username).waitFor();
}

export async function fillInSignIn(page: Page, username: string): Promise<void> {
  await page.getByLabel('Email or username').fill(username);
  await page.getByLabel('Password', { exact: true }).fill(SEED_PASSWORD);
}

export async function pressSignIn(page: Page): Promise<void> {
  // Within the form, because the button that opens it has the same name.
  await page.locator('form').getByRole('button', { name: 'Sign In' }).click();
}

export async function signOut(page: Page, username: string): Promise<void> {
  await accountOf(page, username).click();
  await page.getByRole('menuitem', { name: 'Sign out' }).click();
}

/** The account button in the top bar. It exists only while the player is signed in. */
export function accountOf(page: Page, username: string): Locator {
  return page.getByRole('banner').getByRole('button', { name: username });
}

export function connection(page: Page, state: 'Online' | 'Connecting'): Locator {
  return page.getByRole('status', { name: `Connection: ${state}` });
}

/** Matches loading indicators, except that of a draft that is waiting for players and may never begin. */
export const LOADING = ':not(.qlmr-draft__wait) > :is(.qlmr-loading-line, .qlmr-skeleton)';

/** Opens a path of the client and waits for the screen with this heading. */
export async function visit(page: Page, path: string, heading: string): Promise<void> {
  await follow(page, path);
  await page.getByRole('heading', { level: 1, name: heading, exact: true }).waitFor();
}

/** Opens a path of the client without waiting for a certain screen. */
export async function follow(page: Page, path: string): Promise<void> {
  await page.evaluate((hash) => {
    location.hash = hash;
  }, path);
}

/** Loads a picture and returns its width and height in pixels. Rejects if it can't be loaded. */
export function sizeOfPicture(page: Page, src: string): Promise<number[]> {
  return page.evaluate(async (src) => {
    const picture = Object.assign(new Image(), { src });
    document.body.append(picture);
    await picture.decode();
    return [picture.naturalWidth, picture.naturalHeight];
  }, src);
}

/** Waits in the codex until the pack with the heroes has been installed. */
export async function heroesCome(page: Page): Promise<void> {
  await visit(page, '/encyclopedia', 'CODEX');
  await page.getByText(`${HERO_ROSTER.length} HEROES`, { exact: true }).waitFor();
}

/** Runs `act` and waits until the page has shown the text, even if only for a moment. */
export async function tells(page: Page, text: string, act: () => Promise<void>): Promise<void> {
  const shown = await watchFor(page, [text]);
  await act();
  await expect.poll(shown).toContain(text);
}

/**
 * Watches the page. The returned function returns which of the texts have been shown so far, even if only for a moment.
 */
export async function watchFor(page: Page, texts: string[]): Promise<() => Promise<string[]>> {
  const shown = await page.evaluateHandle((texts) => {
    const shown = new Set<string>();
    const look = () => {
      const page = document.documentElement.outerHTML;
      for (const text of texts) if (page.includes(text)) shown.add(text);
    };
    look();
    new MutationObserver(look).observe(document, { subtree: true, childList: true, characterData: true });
    return shown;
  }, texts);
  return () => shown.evaluate((shown) => [...shown]);
}
