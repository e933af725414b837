import { ownValue } from '#shared/lib/records';
import { HueBadge } from '../../heroes/hue-badge';
import { ARCHETYPE_STYLES } from './archetypes';

export function ArchetypePill({ archetype }: { archetype: string }) {
  const hue = ownValue(ARCHETYPE_STYLES, archetype);
  return hue ? <HueBadge hue={hue}>{archetype}</HueBadge> : archetype || 'Unknown';
}
