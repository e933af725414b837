import axe, { type AxeResults } from 'axe-core';
import type { Page } from 'playwright-core';

/** In the page. */
declare global {
  interface Window {
    axe: typeof axe;
  }
}

/** The rules that each look has to pass; for all others one is as good as the other. */
const LOOKS = { light: undefined, dark: ['color-contrast', 'link-in-text-block'] };

/**
 * These are called as others look for them, which isn't what is seen first: a shop's events by their titles, days by what
 * is on, games by their short names, and where images are dropped by what can be done there.
 */
const KNOWN = {
  rule: 'label-content-name-mismatch',
  html: /qlmr-sh-item|qlmr-sh-md-drop|qlmr-gametile|data-day=/,
};

/** What axe-core finds seriously wrong within the element, in both looks: the rule, the look and the place. */
export async function seriousProblems(page: Page, within: string): Promise<string[]> {
  // The page's policy allows no scripts but its own. The test driver stands above it.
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
