import { RULES_HERO_SLUGS, RULES_SECTION_IDS, RULES_TOKEN_SLUGS } from './rules-site-slugs';

/** The external site with the official rules of Dice Throne. */
export const RULES_SITE_ORIGIN = 'https://scrollwick.example';

const URL_MAX = 512;

/** A page of the rules site. Heroes are identified by our slug, not the site's. */
export type RulesTarget =
  | { readonly kind: 'home' }
  | { readonly kind: 'hero' | 'token'; readonly slug: string }
  | { readonly kind: 'section'; readonly id: string };

interface RulesPage {
  target: RulesTarget;
  /** The part of the URL after "#". */
  fragment: string;
}

/**
 * All pages that may be linked, opened or shared. Input is only compared with this list, so it needs no further
 * validation.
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

/** The id that represents the page in chat messages, or "" if it isn't in `PAGES`. */
export function rulesRefId(target: RulesTarget | null): string {
  const id = target ? refIdOf(target) : '';
  return PAGE_BY_REF.has(id) ? id : '';
}

/** The URL of the page. Falls back to the home page. */
export function rulesSiteUrl(target: RulesTarget | null): string {
  const fragment = PAGE_BY_REF.get(rulesRefId(target))?.fragment;
  return fragment ? `${RULES_SITE_ORIGIN}/#${fragment}` : `${RULES_SITE_ORIGIN}/`;
}

/** Returns null unless the URL is exactly that of a page in `PAGES`. */
export function parseRulesUrl(url: unknown): RulesTarget | null {
  if (typeof url !== 'string' || url.length > URL_MAX || url.includes('?') || !URL.canParse(url)) return null;
  const { origin, username, password, pathname, hash } = new URL(url);
  if (origin !== RULES_SITE_ORIGIN || username || password || pathname !== '/') return null;
  return PAGE_BY_FRAGMENT.get(hash.slice(1))?.target ?? null;
}
