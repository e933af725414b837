import DOMPurify from 'dompurify';
import { isHttpUrl } from '#shared/lib/urls';

/** Text with structure, and nothing that runs, loads or reaches out of its place. */
const ALLOWED_TAGS = [
  ...['h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'p', 'br', 'hr', 'div', 'section', 'blockquote', 'pre'],
  ...['ul', 'ol', 'li', 'dl', 'dt', 'dd'],
  ...['table', 'caption', 'thead', 'tbody', 'tfoot', 'tr', 'th', 'td'],
  ...['a', 'abbr', 'b', 'strong', 'i', 'em', 'u', 's', 'small', 'sub', 'sup', 'code', 'mark', 'span'],
];

/** Their values are no addresses, and would be refused as such. */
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

/** Where a link that names no web address leads, as "#setup" does; null when that is nowhere. */
export type HrefWithin = (href: string) => string | null;

const nowhere: HrefWithin = () => null;

/** Of the text that is being cleaned. */
let hrefWithin = nowhere;

purifier.addHook('afterSanitizeAttributes', (link) => {
  const href = link.getAttribute('href');
  if (href === null) return;
  if (isHttpUrl(href)) {
    // The desktop opens new windows in the player's own browser.
    link.setAttribute('target', '_blank');
    link.setAttribute('rel', 'noopener noreferrer');
    return;
  }
  const place = hrefWithin(href);
  if (place === null) link.removeAttribute('href');
  else link.setAttribute('href', place);
});

/** Makes formatted text that comes from elsewhere fit to be drawn. */
export function cleanHtml(html: string, placeOf = nowhere): string {
  hrefWithin = placeOf;
  return purifier.sanitize(html, RULES);
}
