import { html } from '#shared/lib/markup';

/** The badge of sample data, or "". */
export function pillHtml(isSample: unknown): string {
  if (isSample !== true) return '';
  return String(
    html`<span class="qlmr-sample-pill" title="Sample data, not a real player or shop">Sample</span>`,
  );
}
