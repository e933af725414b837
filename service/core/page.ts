/*
 * Builds the complete HTML of the pages that the service shows by itself. The colour tokens are
 * worked into one style sheet as the module loads, and page puts that sheet, a title and the given
 * content into a common frame.
 */
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import { COLOR_TOKENS, type ColorTokenName } from '#shared/tokens/color-tokens';

/** A colour of the client's design, light or dark as the browser prefers. */
function color(name: ColorTokenName): string {
  // A token without a light variant uses its value in both schemes: a value of #111 alone gives
  // light-dark(#111, #111).
  const { value, light = value } = COLOR_TOKENS[name];
  return `light-dark(${light}, ${value})`;
}

/**
 * The function light-dark follows the browser's preference only where color-scheme allows both,
 * hence the declaration on the root element. Without it, every page would get the light colours.
 */
const STYLE = trustedMarkup(`
  :root { color-scheme: light dark; background: ${color('bg')}; color: ${color('text')};
    font: 0.9375rem/1.6 Inter, 'Segoe UI', Roboto, Arial, sans-serif; accent-color: ${color('magenta')}; }
  body { max-width: 40rem; margin: 0 auto; padding: 2rem 1.5rem; }
  h1 { margin: 0 0 1rem; font-size: 1.5rem; line-height: 1.2; }
  h2 { margin: 2rem 0 0.5rem; font-size: 1.125rem; line-height: 1.3; }
  p, ul { margin: 0 0 1rem; }
  a { color: ${color('blueLink')}; text-underline-offset: 0.2em; }
  a:not(:hover) { text-decoration-color: transparent; }
  p a:not(:hover) { text-decoration-color: color-mix(in srgb, currentcolor 45%, transparent); }
  table { width: 100%; border-collapse: collapse; font-variant-numeric: tabular-nums; }
  th, td { padding: 0.5rem 0.75rem 0.5rem 0; border-bottom: 1px solid ${color('border')}; text-align: start; }
  th { color: ${color('muted')}; font-size: 0.8125rem; white-space: nowrap; }
  textarea { box-sizing: border-box; width: 100%; }
  input, select, textarea { padding: 0.5rem 0.75rem; border: 1px solid ${color('muted')}; border-radius: 0.5rem;
    background: ${color('input')}; color: inherit; font: inherit; }
  button { padding: 0.5rem 1rem; border: 0; border-radius: 0.5rem; background: #a51d74; color: #fff; font: inherit;
    font-weight: 600; cursor: pointer; }
`);

/** The HTML of a page that the service itself shows in a browser. */
export function page(title: string, content: Markup): string {
  // The title appears twice, in the browser tab with the suffix and as the heading without it.
  return html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${title} · Quillmoor</title>
    <style>${STYLE}</style>
  </head>
  <body>
    <h1>${title}</h1>
    ${content}
  </body>
</html>`.toString();
}
