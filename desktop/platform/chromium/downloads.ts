import { rm } from 'node:fs/promises';
import { evaluateApart, type Page } from './page';
import type { Session } from './session';

/** Whether the user has clicked or typed in the page within the last few seconds. */
async function isInUse(page: Page): Promise<boolean> {
  try {
    return (await evaluateApart(page, 'navigator.userActivation.isActive')) === true;
  } catch {
    // The page has been closed.
    return false;
  }
}

async function isAnyInUse(pages: readonly Page[]): Promise<boolean> {
  return (await Promise.all(pages.map(isInUse))).includes(true);
}

/** Cancels and deletes downloads that a page has started without a user action. The browser would allow them. */
export function guardDownloads(browser: Session, pages: () => Page[]): void {
  const wanted = new Map<string, Promise<boolean>>();
  browser.on('Browser.downloadWillBegin', async ({ guid }) => {
    const isWanted = isAnyInUse(pages());
    wanted.set(guid, isWanted);
    if (!(await isWanted)) browser.post('Browser.cancelDownload', { guid });
  });
  browser.on('Browser.downloadProgress', async ({ guid, state, filePath }) => {
    if (state === 'inProgress') return;
    const isWanted = await wanted.get(guid);
    wanted.delete(guid);
    if (isWanted || filePath === undefined) return;
    // Small downloads may be complete before they are cancelled.
    await rm(filePath, { force: true }).catch((error) =>
      console.error('A blocked download could not be deleted:', error),
    );
  });
  browser.post('Browser.setDownloadBehavior', { behavior: 'default', eventsEnabled: true });
}
