/** The areas of the service. Each gives its pages an accent colour and a backdrop. */
export const PILLARS = ['arena', 'library', 'colosseum', 'community'] as const;

export type Pillar = (typeof PILLARS)[number];
