/*
 * Shows the advice on a hero's matchups: texts about strong, weak and general matchups, then a
 * card for each archetype of the opponent. Parts without a text are left out, and a notice takes
 * their place if nothing remains.
 */
import { ownValue } from '#shared/lib/records';
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { ARCHETYPE_STYLES } from '../../heroes/archetype-styles';
import { ToneBadge } from '../../heroes/tone-badge';
import type { HeroDetail } from './hero-detail';
import './hero-matchups.css';

export function HeroMatchups({ detail: { name, matchups, archetype_matchups } }: { detail: HeroDetail }) {
  // Each of the three can be undefined, since `useHeroDetail` supplies an empty object if the pack
  // has no matchups.
  const { strong, weak, general } = matchups;
  // Empty texts are dropped before the entries are counted. A record whose only text is ''
  // therefore counts as no data, and leads to the notice if the other three texts are missing too.
  const byArchetype = Object.entries(archetype_matchups).filter(([, text]) => text !== '');
  if (!strong && !weak && !general && byArchetype.length === 0) {
    return <EmptyState>{`Matchup data not yet available for ${name}.`}</EmptyState>;
  }
  return (
    <>
      {(strong || weak) && (
        <div className="qlmr-hero-matchups">
          {strong && (
            <Panel title="Strong Against" accent="library">
              {strong}
            </Panel>
          )}
          {weak && (
            <Panel title="Weak Against" accent="arena">
              {weak}
            </Panel>
          )}
        </div>
      )}
      {general && (
        <Panel title="General Analysis" accent="library">
          {general}
        </Panel>
      )}
      {byArchetype.length > 0 && (
        <Panel title="Archetype Matchups" accent="library" contentClassName="qlmr-hero-matchups">
          {byArchetype.map(([archetype, text]) => (
            <div key={archetype} className="qlmr-hero-matchups__card">
              <ToneBadge tone={ownValue(ARCHETYPE_STYLES, archetype)}>vs {archetype}</ToneBadge>
              <p>{text}</p>
            </div>
          ))}
        </Panel>
      )}
    </>
  );
}
