/*
 * Serves the legal texts as JSON with HTML inside and as whole pages. Both forms take their
 * content from documentNamed, and a name that it doesn't find is answered with not found. The
 * version is read anew for each request, so a change through termsVersion shows at once.
 */
import type { LegalDocument, LegalSummary, LegalVersionAnswer } from '#shared/api/legal';
import { html } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import type { Ground } from '../core/family';
import { page } from '../core/page';
import { EFFECTIVE_DATE, LEGAL_DOCUMENTS, SUMMARY } from './documents';
import { termsVersion } from './terms-version';

/** The terms and other legal documents; no sign-in needed. */
export function legal({ http, use }: Ground) {
  const { current } = use(termsVersion);

  function documentNamed(name: string) {
    const document = ownValue(LEGAL_DOCUMENTS, name);
    if (!document) return null;
    const sections = document.sections.map(
      ({ heading, paragraphs }) =>
        html`<h2>${heading}</h2>${paragraphs.map((paragraph) => html`<p>${paragraph}</p>`)}`,
    );
    return { title: document.title, content: html`${sections}` };
  }

  http.get('/api/legal/version', (c) => c.json<LegalVersionAnswer>({ version: current() }));

  http.get('/api/legal/summary', (c) =>
    c.json<LegalSummary>({ version: current(), effectiveDate: EFFECTIVE_DATE, points: [...SUMMARY] }),
  );

  // Has to stay below the routes for version and summary: Hono tries handlers in the order of
  // registration, and this pattern matches those paths too.
  http.get('/api/legal/:document', (c) => {
    const document = documentNamed(c.req.param('document'));
    if (!document) return c.notFound();
    return c.json<LegalDocument>({ title: document.title, html: document.content.toString() });
  });

  http.get('/api/legal/:document/view', (c) => {
    const document = documentNamed(c.req.param('document'));
    return document ? c.html(page(document.title, document.content)) : c.notFound();
  });
}
