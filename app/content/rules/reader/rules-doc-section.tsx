/*
 * Draws what the rulebook's `meta` says about the game: a tagline, a summary, facts as tiles, the
 * steps of a turn, and a folded list of the contents. Each part is left out when its data is
 * empty, and the whole block is left out when no part remains. Labels and titles serve as React
 * keys, so they should be unique within their list.
 */
import type { RulesMeta } from '#shared/api/rules';
import type { GameType } from '#shared/games/game-types';
import { Panel } from '../../../core/kit/layout/panel';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { RulesText } from '../rules-text';
import { RulesIcon } from './rules-icon';
import './rules-doc-section.css';

interface RulesDocSectionProps {
  meta: RulesMeta;
  gameType: GameType;
}

/** The introduction of the rulebook, before the first chapter. */
export function RulesDocSection({ meta, gameType }: RulesDocSectionProps) {
  // The defaults replace missing lists, so the code below can read their lengths and map them
  // without further checks.
  const { tagline, summaryHtml, facts = [], coreLoop = [], contents = [] } = meta;
  // Without this check, a rulebook with empty `meta` would leave an empty container on the page.
  // One entry in one list is enough to draw it: with a single fact and nothing else, the combined
  // length is 1.
  if (!tagline && !summaryHtml && [...facts, ...coreLoop, ...contents].length === 0) return null;
  return (
    <div className="qlmr-rules-doc">
      {tagline && <p className="qlmr-rules-doc__tagline">{tagline}</p>}
      {summaryHtml && <RulesText html={summaryHtml} gameType={gameType} />}
      {facts.length > 0 && (
        <div className="qlmr-statrow">
          {facts.map(({ value, label, icon }) => (
            <StatTile key={label} value={value} label={label} icon={<RulesIcon name={icon} />} />
          ))}
        </div>
      )}
      {coreLoop.length > 0 && (
        <Panel accent="library" eyebrow="The Core Loop" title="A turn, start to finish">
          <ol className="qlmr-rules-doc__loop">
            {coreLoop.map(({ title, desc }) => (
              <li key={title}>
                <b>{title}</b>
                <p>{desc}</p>
              </li>
            ))}
          </ol>
        </Panel>
      )}
      {contents.length > 0 && (
        <details className="qlmr-rules-doc__contents">
          <summary>
            <RulesIcon name="box" size={16} />
            Game Contents
            <span className="qlmr-badge">{contents.length}</span>
          </summary>
          <dl>
            {contents.map(({ label, detail }) => (
              <div key={label}>
                <dt>{label}</dt>
                <dd>{detail}</dd>
              </div>
            ))}
          </dl>
        </details>
      )}
    </div>
  );
}
