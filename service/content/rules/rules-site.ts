import { html, trustedMarkup } from '#shared/lib/markup';
import { wordsOfKey } from '#shared/lib/texts';
import { RULES_HERO_SLUGS, RULES_SECTION_IDS, RULES_TOKEN_SLUGS } from '#shared/rules/rules-site-slugs';
import type { Ground } from '../../core/family';
import { page } from '../../core/page';

/** The URL fragment of each page and the name that its title is made from. */
const PAGES: readonly (readonly [string, string])[] = [
  ...Object.values(RULES_HERO_SLUGS).map((slug) => [`hero/${slug}`, slug] as const),
  ...RULES_TOKEN_SLUGS.map((slug) => [`token/${slug}`, slug] as const),
  ...RULES_SECTION_IDS.map((id) => [id, id] as const),
];

/** Shows only the page whose fragment is in the URL, or the list of all pages. */
const STYLE = trustedMarkup(`
  article:not(:target), article:target ~ ul { display: none; }
  ul { columns: 12rem; padding: 0; list-style: none; }
`);

/** Stands in for the external site with the official rules, which the client shows in a panel. */
export function rulesSite({ http }: Ground) {
  const titled = PAGES.map(([fragment, name]) => ({ fragment, title: wordsOfKey(name) }));
  const content = html`<style>${STYLE}</style>
    ${titled.map(
      ({ fragment, title }) =>
        html`<article id="${fragment}"><h2>${title}</h2><p>Here the official site tells the rules of this page.</p><p><a href="#">All pages</a></p></article>`,
    )}
    <ul>${titled.map(({ fragment, title }) => html`<li><a href="#${fragment}">${title}</a></li>`)}</ul>`;
  http.get('/rules-site/', (c) => c.html(page('Official rules', content)));
}
