/** The main areas of the service. Each has its own accent colour and backdrop. */
export const PILLARS = ['arena', 'library', 'colosseum', 'community'] as const;

export type Pillar = (typeof PILLARS)[number];
