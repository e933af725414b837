/*
 * Renders a badge from two tables looked up by the same tier id: the shared one gives the label,
 * the local one the icon and colour.
 */
import { classNames } from '#shared/lib/class-names';
import { LOBBY_TIERS, type LobbyTierId } from '#shared/lobby/tiers';
import { Icon } from '../../core/kit/icons/icon';
import './match-type-badge.css';

/**
 * `satisfies` demands an entry for each tier, while `as const` keeps the exact icon and tone names
 * as types.
 */
export const TIER_LOOKS = {
  ranked: { icon: 'trophy', tone: 'cyan' },
  unranked: { icon: 'sword', tone: 'gold' },
  casual: { icon: 'users', tone: 'magenta' },
} as const satisfies Record<LobbyTierId, { icon: string; tone: string }>;

interface MatchTypeBadgeProps {
  tier: LobbyTierId;
  size?: 'xs' | 'sm';
}

/** The match type: casual, unranked or ranked. */
export function MatchTypeBadge({ tier, size = 'sm' }: MatchTypeBadgeProps) {
  const { label } = LOBBY_TIERS[tier];
  const { icon, tone } = TIER_LOOKS[tier];
  // With the "img" role, assistive technology reads the label as a whole instead of the icon and
  // text.
  return (
    <span
      className={classNames('qlmr-badge', `qlmr-badge--${tone}`, 'qlmr-match-type', size)}
      role="img"
      aria-label={`Match type: ${label}`}
    >
      <Icon name={icon} /> {label}
    </span>
  );
}
