/*
 * Puts a step's title above an optional introduction; without children, the paragraph is left out
 * rather than drawn empty.
 */
import type { ReactNode } from 'react';
import { SectionHeading } from '../../../core/kit/layout/section-heading';
import './onboarding-step-header.css';

export function OnboardingStepHeader({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <header className="qlmr-step-head">
      <SectionHeading>{title}</SectionHeading>
      {children && <p>{children}</p>}
    </header>
  );
}
