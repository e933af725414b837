import { html } from '#shared/lib/markup';

/** Marks what was made up to try things out, as markup; "" for all else. */
export function pillHtml(isSample: unknown): string {
  if (isSample !== true) return '';
  return String(
    html`<span class="qlmr-sample-pill" title="Sample data, not a real player or shop">Sample</span>`,
  );
}
