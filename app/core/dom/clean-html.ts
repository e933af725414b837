import DOMPurify from 'dompurify';
import { isHttpUrl } from '#shared/lib/urls';

/**
 * Only text with its structure: no element that runs code, loads anything or can be placed over the rest of the page.
 */
const ALLOWED_TAGS = [
  ...['h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'p', 'br', 'hr', 'div', 'section', 'blockquote', 'pre'],
  ...['ul', 'ol', 'li', 'dl', 'dt', 'dd'],
  ...['table', 'caption', 'thead', 'tbody', 'tfoot', 'tr', 'th', 'td'],
  ...['a', 'abbr', 'b', 'strong', 'i', 'em', 'u', 's', 'small', 'sub', 'sup', 'code', 'mark', 'span'],
];

/** Without `ADD_URI_SAFE_ATTR`, the purifier checks the values of these attributes as URLs and removes them. */
const LAYOUT_ATTRIBUTES = ['start', 'colspan', 'rowspan', 'scope'];

const RULES = {
  ALLOWED_TAGS,
  ALLOWED_ATTR: ['href', 'title', ...LAYOUT_ATTRIBUTES],
  ADD_URI_SAFE_ATTR: LAYOUT_ATTRIBUTES,
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
  ALLOWED_URI_REGEXP: /^(?:https?:\/\/|[#/])/i,
};

const purifier = DOMPurify(window);

/** Returns the address for a link that isn't a web address, such as "#setup", or null to leave the link without one. */
export type HrefWithin = (href: string) => string | null;

const nowhere: HrefWithin = () => null;

/** Belongs to the current call of `cleanHtml`: hooks of the purifier can't be given arguments. */
let hrefWithin = nowhere;

purifier.addHook('afterSanitizeAttributes', (link) => {
  const href = link.getAttribute('href');
  if (href === null) return;
  if (isHttpUrl(href)) {
    // The desktop application opens new windows in the player's own browser.
    link.setAttribute('target', '_blank');
    link.setAttribute('rel', 'noopener noreferrer');
    return;
  }
  const place = hrefWithin(href);
  if (place === null) link.removeAttribute('href');
  else link.setAttribute('href', place);
});

/** Removes everything unsafe from HTML that came from the service. */
export function cleanHtml(html: string, placeOf = nowhere): string {
  hrefWithin = placeOf;
  return purifier.sanitize(html, RULES);
}
