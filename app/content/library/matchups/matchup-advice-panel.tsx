/*
 * Shows advice for one hero against another, and the most specific text wins. The hero's own note
 * on this opponent comes first, then the general advice from the strategy data, and last its
 * strengths and weaknesses or a line saying that there is no data.
 */
import type { ArkivaneEntry, HeroRecord } from '#shared/api/hero-files';
import { ownValue } from '#shared/lib/records';
import { Panel } from '../../../core/kit/layout/panel';
import { HeroPortrait } from '../../heroes/portraits/hero-portrait';
import { SIDE_PANELS, type Side } from '../sides';
import './matchup-advice-panel.css';

interface MatchupAdvicePanelProps {
  side: Side;
  hero: HeroRecord;
  opponent: HeroRecord;
  /** The hero's matchups from the strategy data. */
  matchups: ArkivaneEntry['matchups'];
}

/** Advice for the hero against this opponent or, if the pack has none, general advice. */
export function MatchupAdvicePanel({ side, hero, opponent, matchups }: MatchupAdvicePanelProps) {
  // The notes are found by the opponent's name, not by its id. An empty note falls through to the
  // general advice, because || skips empty strings.
  const advice = ownValue(hero.matchup_overview ?? {}, opponent.name) || matchups?.general;
  return (
    <Panel accent={SIDE_PANELS[side]} contentClassName="qlmr-advice">
      <header className="qlmr-advice__head" data-side={side}>
        <HeroPortrait slug={hero.id} name={hero.name} variant="mask" />
        <h3>{hero.name}</h3>
        <span>vs {opponent.name}</span>
      </header>
      {advice ? <p>{advice}</p> : <Matchups {...matchups} />}
    </Panel>
  );
}

function Matchups({ strong, weak }: NonNullable<ArkivaneEntry['matchups']>) {
  // A hero without strategy data ends here as well, since spreading undefined matchups passes no
  // props.
  if (!strong && !weak) return <p>No specific matchup data available for this pairing yet.</p>;
  return (
    <>
      {strong && (
        <p>
          <b className="is-strong">Strengths</b> {strong}
        </p>
      )}
      {weak && (
        <p>
          <b className="is-weak">Weaknesses</b> {weak}
        </p>
      )}
    </>
  );
}
