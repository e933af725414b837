export const TeamMode = {
  DUEL: '1v1',
  TEAMS: '2v2',
  FFA: 'ffa',
  THREE_TEAMS: '2v2v2',
} as const;

export type TeamMode = (typeof TeamMode)[keyof typeof TeamMode];
