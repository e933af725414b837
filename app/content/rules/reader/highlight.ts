/** Text between two tags. */
const TEXT = /(?<=>)[^<]+(?=<)/g;

/** How signs may be written in markup that stand for something there. */
const WRITTEN: Readonly<Record<string, string>> = {
  '&': '&(?:amp;|(?!#?\\w+;))',
  '<': '&lt;',
  '>': '(?:>|&gt;)',
  '"': '(?:"|&quot;)',
  "'": "(?:'|&#39;|&apos;)",
};

function patternOf(query: string): string {
  return query.replace(/[&<>"'.*+?^${}()|[\]\\]/g, (sign) => WRITTEN[sign] ?? `\\${sign}`);
}

/**
 * Marks what the player searches for in formatted text. Written signs count as what they stand for, so that a search
 * for "amp" finds no "&amp;".
 */
export function highlightRulesHtml(html: string, query: string): string {
  if (query.trim() === '') return html;
  const parts = new RegExp(`(${patternOf(query)})|&#?\\w+;`, 'gi');
  return html.replace(TEXT, (text) =>
    text.replace(parts, (part, found) => (found === undefined ? part : `<mark>${part}</mark>`)),
  );
}
