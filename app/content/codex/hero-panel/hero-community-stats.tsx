/*
 * Shows how a hero does online, from one combined answer with two independent parts, `stats` and
 * `drafts`. Either part can be missing, so each panel checks for the data it needs. The ring and
 * the grades need played games, the combat figures need damage data as well, and the panel with
 * the pick rates appears as soon as one of the parts exists.
 */
import { groupDigits, round1 } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { useAnswer } from '../../../core/async/use-answer';
import { Panel } from '../../../core/kit/layout/panel';
import { InfoTile } from '../../../core/kit/tiles/info-tile';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { fetchCommunityStats, type HeroStats } from './codex-stats';
import { GradeBadge } from './grade-badge';
import { performanceGrades } from './performance-grades';
import { WinRateRing } from './win-rate-ring';
import './hero-community-stats.css';

/**
 * The rates are percentages already, so they are only rounded to one decimal: 57.55 becomes 57.6%.
 */
const percent = (rate: number) => `${round1(rate)}%`;
/** The hero's results online. Renders nothing until loaded, or if nobody has played the hero. */
export function HeroCommunityStats({ slug }: { slug: string }) {
  const { answer } = useAnswer(slug, () => fetchCommunityStats(slug));
  if (!answer) return null;
  const { stats, drafts } = answer;
  // Counted from wins and losses, not from `picks`. It is 0 without stats or finished games, which
  // hides the ring, the grades and the combat figures.
  const games = stats ? stats.wins + stats.losses : 0;
  // In the condition for the combat panel, `Number` turns a missing average into NaN. That isn't
  // greater than 0, so the panel is left out.
  return (
    <>
      {stats && games > 0 && (
        <Panel title="Community Stats" accent="library" contentClassName="qlmr-hero-stats">
          <WinRateRing winRate={stats.winRate} gamesPlayed={games} />
          <div className="qlmr-hero-stats__grades">
            {performanceGrades(stats).map((figure) => (
              <GradeBadge key={figure.label} {...figure} />
            ))}
          </div>
        </Panel>
      )}
      {stats && games > 0 && Number(stats.avgDamagePerGame) > 0 && <CombatPerformance {...stats} />}
      {(stats || drafts) && (
        <Panel title="Draft & Pick Rates" accent="library" contentClassName="qlmr-statrow">
          {stats && (
            <InfoTile
              label="Pick Rate"
              value={percent(stats.pickRate)}
              subLabel={countText(stats.picks, 'pick')}
            />
          )}
          {drafts && (
            <>
              <InfoTile
                label="Draft Pick"
                value={percent(drafts.pickRate)}
                subLabel={countText(drafts.picks, 'pick')}
              />
              <InfoTile
                label="Draft Ban"
                value={percent(drafts.banRate)}
                subLabel={countText(drafts.bans, 'ban')}
                accent="magenta"
              />
            </>
          )}
        </Panel>
      )}
    </>
  );
}

function CombatPerformance(stats: HeroStats) {
  // These figures are optional in the answer, and a missing one is shown as 0. The caller renders
  // the panel only if the average damage is above 0, so a hero without any damage data doesn't get
  // a row of zeros.
  const { avgDamagePerGame = 0, ultimatesLanded = 0, abilitiesActivated = 0 } = stats;
  const { totalDamageDealt = 0, totalHealed = 0, statusEffectsApplied = 0 } = stats;
  return (
    <Panel title="Combat Performance" accent="library" contentClassName="qlmr-statrow">
      <StatTile label="Avg Dmg/Game" value={round1(avgDamagePerGame)} accent="magenta" />
      <StatTile label="Ultimates" value={groupDigits(ultimatesLanded)} accent="gold" />
      <StatTile label="Abilities Used" value={groupDigits(abilitiesActivated)} />
      <StatTile label="Total Dmg Dealt" value={groupDigits(totalDamageDealt)} accent="magenta" />
      <StatTile label="Total Healed" value={groupDigits(totalHealed)} accent="green" />
      <StatTile label="Effects Applied" value={groupDigits(statusEffectsApplied)} />
    </Panel>
  );
}
