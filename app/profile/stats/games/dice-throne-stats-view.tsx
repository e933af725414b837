/*
 * Shows a player's Dice Throne results as rows of large figures, followed by the most played hero
 * and a short list of games. Wins and losses come from countsIn, but damage, healing and the like
 * from stats.stats, so the two can cover different numbers of matches. Totals that are absent
 * become 0, and perMatch turns totals into averages over the online games. The rows for special
 * hits and for efficiency appear only if there is something recorded for them.
 */
import type { GameStatsBreakdown, HeroStatRow, PlayerStatsSummary } from '#shared/api/stats';
import { groupDigits, round1, roundTo } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { maxPositiveBy, wholePctOf } from '#shared/stats/measures';
import { gameDisplayName } from '../../../content/games/game-lookups';
import { HUES } from '../../../content/heroes/hues';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { Panel } from '../../../core/kit/layout/panel';
import { BigStat, BigStats } from './big-stat';
import { countsIn, winRateText } from './game-figures';
import './dice-throne-stats.css';

/**
 * The view doesn't sort the breakdowns, so these are the first four in the order of the caller.
 */
const BREAKDOWNS_SHOWN = 4;

interface DiceThroneStatsViewProps {
  stats: PlayerStatsSummary;
  heroStats: readonly HeroStatRow[];
  gameBreakdowns: readonly GameStatsBreakdown[];
}

/** Statistics of Dice Throne, the only game for which damage and the like are recorded. */
export function DiceThroneStatsView({ stats, heroStats, gameBreakdowns }: DiceThroneStatsViewProps) {
  // If byGame is empty, countsIn falls back to the combined results or the older totals, so these
  // accounts still get their figures here.
  const counts = countsIn(stats, 'DICE_THRONE');
  const { gamesPlayed, wins, losses } = counts;
  const combat = stats.stats;
  const {
    total_damage_dealt: dealt = 0,
    total_damage_received: received = 0,
    total_healed: healed = 0,
  } = combat;
  // These figures are only recorded online, so averages must not count other matches.
  const online = combat.online_games ?? stats.surfaces?.online.gamesPlayed ?? combat.games_played ?? 0;
  // Divides by the online count and not by gamesPlayed: 100 damage in 8 online games gives "12.5".
  // Without online games it returns the substitute text as it is, which avoids a division by zero;
  // the turns pass a dash for it.
  const perMatch = (sum: number, without = '0') => (online > 0 ? round1(sum / online).toFixed(1) : without);
  // Compares with undefined, so a recorded 0 still brings up the row. Once the row is shown,
  // figures that are absent read 0.
  const hasDetails = [
    combat.ultimates_landed,
    combat.status_effects_applied,
    combat.undefendable_damage,
  ].some((figure) => figure !== undefined);
  // If no hero has a positive number of games, the first row stands in. For an empty list this is
  // undefined, and the section is left out.
  const favourite = maxPositiveBy(heroStats, (hero) => hero.gamesPlayed) ?? heroStats[0];
  // The efficiency divides by 1 if no damage was received: 300 dealt and 200 received give
  // "1.50x", 300 and 0 give "300.00x".
  return (
    <Panel accent="arena" contentClassName="qlmr-dice-stats">
      <BigStats>
        <BigStat label="Games Played" value={gamesPlayed} />
        <BigStat label="Wins" value={wins} color={HUES.yellow} />
        <BigStat label="Losses" value={losses} color={HUES.red} />
        <BigStat label="Win Rate" value={winRateText(counts)} color={HUES.cyan} />
      </BigStats>
      <BigStats>
        <BigStat label="Total Damage Dealt" value={groupDigits(dealt)} color={HUES.orange} />
        <BigStat label="Total Damage Received" value={groupDigits(received)} color="var(--magenta)" />
        <BigStat label="Total Healed" value={groupDigits(healed)} color={HUES.green} />
      </BigStats>
      <BigStats>
        <BigStat label="Avg Damage / Match" value={perMatch(dealt)} />
        <BigStat label="Avg Received / Match" value={perMatch(received)} />
        <BigStat label="Avg Healed / Match" value={perMatch(healed)} />
      </BigStats>
      {hasDetails && (
        <BigStats>
          <BigStat label="Ultimates Landed" value={combat.ultimates_landed ?? 0} color="var(--magenta)" />
          <BigStat label="Status Effects" value={combat.status_effects_applied ?? 0} color={HUES.purple} />
          <BigStat label="Undefendable Dmg" value={combat.undefendable_damage ?? 0} color={HUES.orange} />
          <BigStat label="Dice Rerolls" value={combat.total_rerolls ?? 0} color={HUES.cyan} />
        </BigStats>
      )}
      {dealt > 0 && (
        <BigStats>
          <BigStat
            label="Dmg Efficiency"
            value={gamesPlayed > 0 ? `${roundTo(dealt / (received || 1), 2).toFixed(2)}x` : '—'}
          />
          <BigStat label="KO Rate" value={gamesPlayed > 0 ? `${wholePctOf(wins, gamesPlayed)}%` : '—'} />
          <BigStat label="Avg Turns / Game" value={perMatch(combat.total_turns ?? 0, '—')} />
        </BigStats>
      )}
      <div className="qlmr-dice-stats__more">
        {favourite && <FavouriteHero hero={favourite} />}
        {gameBreakdowns.length > 0 && (
          <section>
            <h3>Games Breakdown</h3>
            <dl>
              {gameBreakdowns.slice(0, BREAKDOWNS_SHOWN).map((row) => (
                <div key={row.gameType}>
                  <dt>{gameDisplayName(row.gameType)}</dt>
                  <dd>{row.gamesPlayed}</dd>
                </div>
              ))}
            </dl>
          </section>
        )}
      </div>
    </Panel>
  );
}

function FavouriteHero({ hero: { slug, name, gamesPlayed, wins, losses } }: { hero: HeroStatRow }) {
  return (
    <section>
      <h3>Most Played Hero</h3>
      <div className="qlmr-dice-stats__hero">
        <HeroPortrait slug={slug} name="" />
        <p>
          <strong>{name}</strong>
          {countText(gamesPlayed, 'game')} · {wins}W / {losses}L
          {gamesPlayed > 0 && <span>{wholePctOf(wins, gamesPlayed)}% WR</span>}
        </p>
      </div>
    </section>
  );
}
