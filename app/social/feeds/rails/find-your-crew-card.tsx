/*
 * Renders a fixed promotion card that leads to the list of Houses; it takes no props and keeps no
 * state.
 */
import { PromoCard } from '../../../core/kit/cards/promo-card';
import { Icon } from '../../../core/kit/icons/icon';

export function FindYourCrewCard() {
  return (
    <PromoCard
      glyph={<Icon name="house" />}
      title="Find your crew"
      body="Create or join a House, organize games and be part of something bigger."
      cta={{ to: '/social/houses/browse', label: 'Browse Houses' }}
    />
  );
}
