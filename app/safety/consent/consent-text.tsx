import type { ReactNode } from 'react';
import { SAFETY_CAPTURE_CONSENT } from '#shared/evidence/consent';
import './consent-text.css';

/** The text of the consent. The children, e.g. the buttons, are shown below it. */
export function ConsentText({ children }: { children: ReactNode }) {
  const { title, paragraphs } = SAFETY_CAPTURE_CONSENT;
  return (
    <div className="qlmr-consent">
      <h2>{title}</h2>
      {paragraphs.map((paragraph) => (
        <p key={paragraph}>{paragraph}</p>
      ))}
      {children}
    </div>
  );
}
