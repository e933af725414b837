/*
 * Starts loading the heroes and shows the analysis, a loading line or a failure with a retry. Just
 * one of these is visible, because hasFailed stays false once the roster is loaded. The strategy
 * data isn't waited for, so the analysis can appear before it.
 */
import { SectionHeading } from '../../../core/kit/layout/section-heading';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useHeroContent } from '../../heroes/use-hero-content';
import { MatchupAnalysis } from './matchup-analysis';

export function MatchupAnalysisPage() {
  const { isRosterLoaded, hasFailed, retry } = useHeroContent();
  return (
    <div className="qlmr-page" data-pillar="library">
      <SectionHeading
        tone="teal"
        size="lg"
        subtitle="Select two characters to compare abilities, stats, and matchup insights"
      >
        Matchup Analysis
      </SectionHeading>
      {isRosterLoaded && <MatchupAnalysis />}
      {!isRosterLoaded && !hasFailed && <LoadingLine>Loading characters...</LoadingLine>}
      {hasFailed && <FailedState onRetry={retry}>The hero pack couldn’t be read.</FailedState>}
    </div>
  );
}
