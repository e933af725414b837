export const REGIONS = [
  { id: 'us-west', label: 'US West' },
  { id: 'us-central', label: 'US Central' },
  { id: 'us-east', label: 'US East' },
  { id: 'south-america', label: 'South America' },
  { id: 'eu', label: 'EU' },
  { id: 'asia', label: 'Asia' },
  { id: 'africa', label: 'Africa' },
] as const;

export type Region = (typeof REGIONS)[number]['id'];

export const PLAY_STYLES = [
  { id: 'CASUAL', label: 'Casual' },
  { id: 'COMPETITIVE', label: 'Competitive' },
  { id: 'BOTH', label: 'Casual & Competitive' },
] as const;

export type PlayStyle = (typeof PLAY_STYLES)[number]['id'];

/** The most games that a house lists. */
export const MAX_PICKED_GAMES = 8;
