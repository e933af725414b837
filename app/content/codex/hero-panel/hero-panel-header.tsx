/*
 * Draws the head of the hero panel: the silhouette band if there is one, the portrait, the name, a
 * row of badges, the first paragraph of the overview and the close button. The hero's data comes
 * in as `detail`, but the tier is read from the shared tier store, so its badge can appear later
 * than the rest.
 */
import { HERO_SET_ACCENTS } from '#shared/codex/hero-traits';
import { ownValue } from '#shared/lib/records';
import { CloseButton } from '../../../core/kit/buttons/close-button';
import { ARCHETYPE_STYLES } from '../../heroes/archetype-styles';
import { useHeroTierStore } from '../../heroes/hero-tier-store';
import { DifficultyPips } from '../../heroes/portraits/difficulty-pips';
import { heroSilhouetteStyle } from '../../heroes/portraits/hero-images';
import { ToneBadge } from '../../heroes/tone-badge';
import { TIER_TONES } from '../tier-tones';
import { HeroArt } from './hero-art';
import type { HeroDetail } from './hero-detail';
import './hero-panel-header.css';

interface HeroPanelHeaderProps {
  detail: HeroDetail;
  onClose: () => void;
}

export function HeroPanelHeader({ detail, onClose }: HeroPanelHeaderProps) {
  const { id, name, display_set, archetype, difficulty, overview } = detail;
  // Undefined until the tiers are loaded or if the hero isn't listed, and null if the hero has no
  // tier; the badge is hidden in all these cases. The header only reads the store and doesn't
  // start the loading, which `CommunityRatingPanel` does.
  const tier = useHeroTierStore(
    ({ payload }) => payload?.heroes.find(({ slug }) => slug === id)?.community.tier,
  );
  const silhouette = heroSilhouetteStyle(id, 'banner');
  return (
    <header className="qlmr-hero-head">
      {silhouette && <span className="qlmr-hero-sil qlmr-hero-head__band" style={silhouette} />}
      <HeroArt slug={id} name={name} />
      <div className="qlmr-hero-head__text">
        <h2>{name}</h2>
        <p className="qlmr-hero-head__pills">
          {display_set && <ToneBadge tone={ownValue(HERO_SET_ACCENTS, display_set)}>{display_set}</ToneBadge>}
          {archetype && <ToneBadge tone={ownValue(ARCHETYPE_STYLES, archetype)}>{archetype}</ToneBadge>}
          <DifficultyPips value={difficulty} size={14} showLabel />
          {tier && <ToneBadge tone={TIER_TONES[tier]}>{tier} Tier</ToneBadge>}
        </p>
        {overview[0] && <p>{overview[0]}</p>}
      </div>
      <CloseButton className="qlmr-hero-head__close" label="Close hero details" onClick={onClose} />
    </header>
  );
}
