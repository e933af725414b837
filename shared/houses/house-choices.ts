/** Whether a House meets online or at a place. */
export const HOUSE_TYPES = ['ONLINE', 'LOCAL'] as const;

export const HOUSE_VISIBILITIES = ['PUBLIC', 'PRIVATE'] as const;
export type HouseVisibility = (typeof HOUSE_VISIBILITIES)[number];

/** OPEN lets anybody join, REQUEST needs an approval, INVITE a code. */
export const HOUSE_JOIN_POLICIES = ['OPEN', 'REQUEST', 'INVITE'] as const;
export type HouseJoinPolicy = (typeof HOUSE_JOIN_POLICIES)[number];

export const REGIONS = [
  { id: 'us-west', label: 'US West' },
  { id: 'us-central', label: 'US Central' },
  { id: 'us-east', label: 'US East' },
  { id: 'south-america', label: 'South America' },
  { id: 'eu', label: 'EU' },
  { id: 'asia', label: 'Asia' },
  { id: 'africa', label: 'Africa' },
] as const;

export const PLAY_STYLES = [
  { id: 'CASUAL', label: 'Casual' },
  { id: 'COMPETITIVE', label: 'Competitive' },
  { id: 'BOTH', label: 'Casual & Competitive' },
] as const;

/** Maximum number of games on a House's profile. */
export const MAX_PICKED_GAMES = 8;

/** Maximum lengths in characters. */
export const HOUSE_TEXT_LIMITS = { name: 60, tag: 6, description: 600 } as const;

export const HOUSE_ANNOUNCEMENT_MAX = 1000;

export const DEFAULT_EMBLEM_COLOR = '#00B8CC';

/** The first is the default. */
export const HOUSE_EVENT_TYPES = [
  { value: 'game-night', label: 'Game night' },
  { value: 'tournament', label: 'Tournament' },
  { value: 'meetup', label: 'Meetup' },
] as const;

/** Unknown types, which newer versions may add, are shown unchanged. */
export function houseEventTypeLabel(type: string): string {
  return HOUSE_EVENT_TYPES.find(({ value }) => value === type)?.label ?? type;
}

/** Maximum lengths in characters. */
export const HOUSE_EVENT_LIMITS = { name: 200, location: 300 } as const;
