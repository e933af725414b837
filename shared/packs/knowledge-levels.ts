/** How players rate their own knowledge of a game. */
export const KNOWLEDGE_LEVELS = [
  { value: 'just_starting', label: 'Just Starting' },
  { value: 'beginner', label: 'Beginner' },
  { value: 'average', label: 'Average' },
  { value: 'in_depth', label: 'In-Depth' },
  { value: 'sme', label: 'SME' },
] as const;

export type KnowledgeLevel = (typeof KNOWLEDGE_LEVELS)[number]['value'];

export const KNOWLEDGE_LEVEL_KEYS: readonly KnowledgeLevel[] = KNOWLEDGE_LEVELS.map(({ value }) => value);

/** PATCH `/api/players/<id>/packs/<pack id>/knowledge` */
export interface KnowledgeRequest {
  knowledgeLevel: KnowledgeLevel;
}
