/*
 * Shows a hero's portrait, a short list of facts and the first paragraph of the overview,
 * combining the data of the pack with the picture paths from the service.
 */
import { Panel } from '../../../core/kit/layout/panel';
import { HeroArt } from './hero-art';
import { useHeroAssets } from './hero-assets';
import type { HeroDetail } from './hero-detail';
import './hero-identity-card.css';

/** Renders nothing if only the hero's name is known. */
export function HeroIdentityCard({ detail }: { detail: HeroDetail }) {
  const { id, name, display_set, archetype, difficulty, overview } = detail;
  const { answer: assets } = useHeroAssets(id);
  // A portrait alone is enough to show the card, so it can still appear once the pictures are
  // loaded.
  if (!display_set && !archetype && !difficulty && !overview[0] && !assets?.portrait) return null;
  // An empty text or a difficulty of 0 means that the value is unknown, and such rows are skipped
  // below.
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
