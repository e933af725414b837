/*
 * Shows the section heading three ways: large with an eyebrow, a subtitle and an action, in teal
 * with an eyebrow alone, and small in cream with just its text.
 */
import { SectionHeading } from '../../core/kit/layout/section-heading';

export function Headings() {
  return (
    <>
      <SectionHeading
        size="lg"
        eyebrow="The arena"
        subtitle="Find an opponent for tonight."
        actions={
          <button type="button" className="qlmr-btn">
            View all
          </button>
        }
      >
        Play a match
      </SectionHeading>
      <SectionHeading tone="teal" eyebrow="Library">
        Game packs
      </SectionHeading>
      <SectionHeading tone="cream" size="sm">
        Recent matches
      </SectionHeading>
    </>
  );
}
