/*
 * Shows an archetype as a badge in its colour, or as plain text if it has none, or "Unknown" if it
 * is empty.
 */
import { ownValue } from '#shared/lib/records';
import { ARCHETYPE_STYLES } from '../../heroes/archetype-styles';
import { ToneBadge } from '../../heroes/tone-badge';

export function ArchetypePill({ archetype }: { archetype: string }) {
  const hue = ownValue(ARCHETYPE_STYLES, archetype);
  return hue ? <ToneBadge tone={hue}>{archetype}</ToneBadge> : archetype || 'Unknown';
}
