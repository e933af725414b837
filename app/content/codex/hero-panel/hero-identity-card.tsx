import { Panel } from '../../../core/kit/layout/panel';
import { HeroArt } from './hero-art';
import type { HeroDetail } from './hero-detail';
import './hero-identity-card.css';

export function HeroIdentityCard({ detail }: { detail: HeroDetail }) {
  const { id, name, display_set, archetype, difficulty, overview } = detail;
  const rows = [
    ['Class', name],
    ['Set', display_set],
    ['Archetype', archetype],
    ['Difficulty', difficulty],
  ] as const;
  return (
    <Panel title="Hero Identity" accent="library" contentClassName="qlmr-identity">
      <HeroArt slug={id} name={name} />
      <dl>
        {rows.map(
          ([label, value]) =>
            value !== '' &&
            value !== 0 && (
              <div key={label}>
                <dt>{label}</dt>
                <dd>{value}</dd>
              </div>
            ),
        )}
      </dl>
      {overview[0] && <p>{overview[0]}</p>}
    </Panel>
  );
}
