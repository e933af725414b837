/*
 * Loads the summary when it is mounted and shows a loading line, the summary or a fallback with a
 * retry button. Below the summary, both full documents can be expanded; each loads its own text,
 * while the component here decides which one is open.
 */
import { useEffect, useState } from 'react';
import type { LegalDocumentKey, LegalSummary } from '#shared/api/legal';
import { fetchLegalSummary } from '../../../core/api/legal-requests';
import { SERVER_ORIGIN } from '../../../core/api/origin';
import { useLoad } from '../../../core/async/use-load';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { OutsideLink } from '../../../core/kit/outside-link';
import { FullText } from './full-text';
import './agreement-summary.css';

const DOCUMENTS: readonly LegalDocumentKey[] = ['terms', 'privacy'];

/** A summary in plain words of what players agree to, with links to the full documents. */
export function AgreementSummary() {
  const { value: summary, failed, load } = useLoad(fetchLegalSummary);
  // A single key instead of a flag for each document, so opening one closes the other.
  const [open, setOpen] = useState<LegalDocumentKey | null>(null);
  // `load` has to stay the same function between renders, or each render would start another load.
  useEffect(load, [load]);

  // The failure is checked first, because a missing summary would otherwise look like one that is
  // still loading.
  if (failed) return <MissingSummary onRetry={load} />;
  if (!summary) return <LoadingLine>Loading summary…</LoadingLine>;
  return (
    <section className="qlmr-agreement">
      <header className="qlmr-agreement__head">
        <h2>What you’re agreeing to</h2>
        {summary.version && <span className="qlmr-agreement__version">{versionLabel(summary)}</span>}
      </header>
      <p className="qlmr-agreement__note">
        Plain-English summary — the full Terms &amp; Privacy Policy below control.
      </p>
      <ol className="qlmr-agreement__points">
        {summary.points.map(({ title, plain, covers }) => (
          <li key={title}>
            <strong>{title}</strong>
            <p>{plain}</p>
            <small>{covers}</small>
          </li>
        ))}
      </ol>
      <div>
        {DOCUMENTS.map((document) => (
          <FullText
            key={document}
            document={document}
            isOpen={open === document}
            onToggle={() => setOpen(open === document ? null : document)}
          />
        ))}
      </div>
    </section>
  );
}

/**
 * With version 2.0 and the date May 1 the result is "v2.0 · May 1". Without a date, `filter` also
 * removes the separator: "v2.0".
 */
function versionLabel({ version, effectiveDate }: LegalSummary): string {
  return [`v${version}`, effectiveDate].filter(Boolean).join(' · ');
}

/**
 * The links lead to pages of the service, so the documents can be reached even though the summary
 * isn't there to expand them.
 */
function MissingSummary({ onRetry }: { onRetry: () => void }) {
  return (
    <p className="qlmr-agreement__missing">
      Couldn’t load the agreement summary. You can still read the full{' '}
      <DocumentLink document="terms">Terms</DocumentLink> and{' '}
      <DocumentLink document="privacy">Privacy Policy</DocumentLink>.
      <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onRetry}>
        Retry
      </button>
    </p>
  );
}

function DocumentLink({ document, children }: { document: LegalDocumentKey; children: string }) {
  return <OutsideLink href={`${SERVER_ORIGIN}/api/legal/${document}/view`}>{children}</OutsideLink>;
}
