import type { Page } from 'playwright-core';

export const isAtTable = (page: Page) => /#\/game\/[A-Z2-9]{4}$/.test(page.url());

/** Does whatever the draft asks for: chooses something, then does the one thing there is to do with it. */
export async function draftToTable(page: Page): Promise<void> {
  const choice = page
    .locator(
      'button.is-selectable:not(.is-chosen), .qlmr-draft__choices button, .qlmr-draft__heroes :enabled',
    )
    .first();
  const action = page.getByRole('region', { name: 'Draft actions' }).getByRole('button');
  while (!isAtTable(page)) {
    if ((await choice.isVisible()) && !(await action.isEnabled({ timeout: 100 }).catch(() => false))) {
      await choice.click({ timeout: 1000 }).catch(() => {});
    } else {
      await action.click({ timeout: 1000 }).catch(() => {});
    }
  }
}
