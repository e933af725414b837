import { RULES_HERO_SLUGS, RULES_SECTION_IDS, RULES_TOKEN_SLUGS } from './rules-site-slugs';

/** The outside site that holds the official rules of Dice Throne. */
export const RULES_SITE_ORIGIN = 'https://scrollwick.example';

const URL_MAX = 512;

/** A place on the rules site. Heroes go by their slug in this client, not by the site's. */
export type RulesTarget =
  | { readonly kind: 'home' }
  | { readonly kind: 'hero' | 'token'; readonly slug: string }
  | { readonly kind: 'section'; readonly id: string };

interface RulesPage {
  target: RulesTarget;
  /** What follows "#" in the page's address. */
  fragment: string;
}

/**
 * Everything that may be linked, opened or shared; the rest of the site doesn't exist for the client. A name is
 * looked up here as it stands, so its form needs no check of its own.
 */
const PAGES: readonly RulesPage[] = [
  { target: { kind: 'home' }, fragment: '' },
  ...Object.entries(RULES_HERO_SLUGS).map(
    ([slug, siteSlug]): RulesPage => ({ target: { kind: 'hero', slug }, fragment: `hero/${siteSlug}` }),
  ),
  ...RULES_TOKEN_SLUGS.map(
    (slug): RulesPage => ({ target: { kind: 'token', slug }, fragment: `token/${slug}` }),
  ),
  ...RULES_SECTION_IDS.map((id): RulesPage => ({ target: { kind: 'section', id }, fragment: id })),
];

const PAGE_BY_REF: ReadonlyMap<unknown, RulesPage> = new Map(
  PAGES.map((page) => [refIdOf(page.target), page]),
);
const PAGE_BY_FRAGMENT: ReadonlyMap<string, RulesPage> = new Map(PAGES.map((page) => [page.fragment, page]));

function refIdOf(target: RulesTarget): string {
  if (target.kind === 'home') return 'home';
  return `${target.kind}-${target.kind === 'section' ? target.id : target.slug}`;
}

export function parseRulesRef(id: unknown): RulesTarget | null {
  return PAGE_BY_REF.get(id)?.target ?? null;
}

/** The short id under which chat shares the target; "" when there is no such page. */
export function rulesRefId(target: RulesTarget | null): string {
  const id = target ? refIdOf(target) : '';
  return PAGE_BY_REF.has(id) ? id : '';
}

/** The target's address on the site; the home page's when there is no such page. */
export function rulesSiteUrl(target: RulesTarget | null): string {
  const fragment = PAGE_BY_REF.get(rulesRefId(target))?.fragment;
  return fragment ? `${RULES_SITE_ORIGIN}/#${fragment}` : `${RULES_SITE_ORIGIN}/`;
}

/** The target at an address, which must be exactly one that the site gives its pages. */
export function parseRulesUrl(url: unknown): RulesTarget | null {
  if (typeof url !== 'string' || url.length > URL_MAX || url.includes('?') || !URL.canParse(url)) return null;
  const { origin, username, password, pathname, hash } = new URL(url);
  if (origin !== RULES_SITE_ORIGIN || username || password || pathname !== '/') return null;
  return PAGE_BY_FRAGMENT.get(hash.slice(1))?.target ?? null;
}
