import axe, { type AxeResults } from 'axe-core';
import type { Page } from 'playwright-core';

/** Exists only in the page. */
declare global {
  interface Window {
    axe: typeof axe;
  }
}

/** The rules to check in each theme. Only those about colours depend on the theme, so all others run once. */
const LOOKS = { light: undefined, dark: ['color-contrast', 'link-in-text-block'] };

/**
 * Elements whose accessible name deliberately differs from their visible text: events of a shop (named by title), days
 * of a calendar (by their events), games (by short name) and drop areas for images (by their action).
 */
const KNOWN = {
  rule: 'label-content-name-mismatch',
  html: /qlmr-sh-item|qlmr-sh-md-drop|qlmr-gametile|data-day=/,
};

/** Returns the serious violations that axe-core finds in an element, in both themes, as "rule (theme): selector". */
export async function seriousProblems(page: Page, within: string): Promise<string[]> {
  // The content security policy blocks other scripts in the page, but not those of the test driver.
  if (await page.evaluate(() => !('axe' in window))) await page.evaluate(axe.source);
  const problems: string[] = [];
  for (const [look, rules] of Object.entries(LOOKS)) {
    const { violations } = await runAxe(page, within, look, rules);
    for (const { id, impact, nodes } of violations) {
      if (impact !== 'serious' && impact !== 'critical') continue;
      const unknown = nodes.filter(({ html }) => id !== KNOWN.rule || !KNOWN.html.test(html));
      problems.push(...unknown.map(({ target }) => `${id} (${look}): ${target.join(' ')}`));
    }
  }
  return problems;
}

function runAxe(page: Page, within: string, look: string, rules?: string[]): Promise<AxeResults> {
  return page.evaluate(
    async ({ within, look, rules }) => {
      document.documentElement.dataset.theme = look;
      return window.axe.run(within, { runOnly: rules, resultTypes: ['violations'] });
    },
    { within, look, rules },
  );
}
