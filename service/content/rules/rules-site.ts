import { html, trustedMarkup } from '#shared/lib/markup';
import { wordsOfKey } from '#shared/lib/texts';
import { RULES_HERO_SLUGS, RULES_SECTION_IDS, RULES_TOKEN_SLUGS } from '#shared/rules/rules-site-slugs';
import type { Ground } from '../../core/family';
import { page } from '../../core/page';

/** The part of the address that tells a page of the site from the others, and what the page is about. */
const PAGES: readonly (readonly [string, string])[] = [
  ...Object.values(RULES_HERO_SLUGS).map((slug) => [`hero/${slug}`, slug] as const),
  ...RULES_TOKEN_SLUGS.map((slug) => [`token/${slug}`, slug] as const),
  ...RULES_SECTION_IDS.map((id) => [id, id] as const),
];

/** One page at a time: the one in the address, or the list of all. */
const STYLE = trustedMarkup(`
  article:not(:target), article:target ~ ul { display: none; }
  ul { columns: 12rem; padding: 0; list-style: none; }
`);

/** Stands in for the outside site with the official rules, for the panel that shows it. */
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
