import { html, type Markup, trustedMarkup } from '#shared/lib/markup';

const STYLE = trustedMarkup(`
  :root { color-scheme: light dark; font: 1rem/1.6 system-ui, sans-serif; }
  body { max-width: 40rem; margin: 3rem auto; padding: 0 1rem; }
  input, button { font: inherit; padding: 0.5rem 0.75rem; }
`);

/** A page of the service for the browser. */
export function page(title: string, content: Markup): string {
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
