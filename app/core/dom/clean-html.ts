import DOMPurify from 'dompurify';

/** Text with structure, and nothing that runs, loads or reaches out of its place. */
const ALLOWED_TAGS = [
  ...['h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'p', 'br', 'hr', 'div', 'section', 'blockquote', 'pre'],
  ...['ul', 'ol', 'li', 'dl', 'dt', 'dd'],
  ...['table', 'caption', 'thead', 'tbody', 'tfoot', 'tr', 'th', 'td'],
  ...['a', 'abbr', 'b', 'strong', 'i', 'em', 'u', 's', 'small', 'sub', 'sup', 'code', 'span'],
];

/** Their values are no addresses, and would be refused as such. */
const LAYOUT_ATTRIBUTES = ['start', 'colspan', 'rowspan', 'scope'];

const RULES = {
  ALLOWED_TAGS,
  ALLOWED_ATTR: ['href', 'title', ...LAYOUT_ATTRIBUTES],
  ADD_URI_SAFE_ATTR: LAYOUT_ATTRIBUTES,
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
  ALLOWED_URI_REGEXP: /^https?:\/\//i,
};

const purifier = DOMPurify(window);

// The desktop opens new windows in the player's own browser.
purifier.addHook('afterSanitizeAttributes', (element) => {
  if (!element.hasAttribute('href')) return;
  element.setAttribute('target', '_blank');
  element.setAttribute('rel', 'noopener noreferrer');
});

/** Makes formatted text that comes from elsewhere fit to be drawn. */
export function cleanHtml(html: string): string {
  return purifier.sanitize(html, RULES);
}
