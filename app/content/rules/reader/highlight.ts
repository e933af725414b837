/** Matches text between two tags. */
const TEXT = /(?<=>)[^<]+(?=<)/g;

/** The ways in which these characters can be written in HTML. */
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

/** Wraps the matches of a search in `<mark>`. It compares the visible text, so that "amp" doesn't match "&amp;". */
export function highlightRulesHtml(html: string, query: string): string {
  if (query.trim() === '') return html;
  const parts = new RegExp(`(${patternOf(query)})|&#?\\w+;`, 'gi');
  return html.replace(TEXT, (text) =>
    text.replace(parts, (part, found) => (found === undefined ? part : `<mark>${part}</mark>`)),
  );
}
