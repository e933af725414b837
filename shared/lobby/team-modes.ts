export const TeamMode = {
  DUEL: '1v1',
  TEAMS: '2v2',
  FFA: 'ffa',
  THREE_TEAMS: '2v2v2',
} as const;

export type TeamMode = (typeof TeamMode)[keyof typeof TeamMode];

const TEAMS_IN_MODE: Readonly<Partial<Record<TeamMode, number>>> = { '2v2': 2, '2v2v2': 3 };

/**
 * The team for a seat, counted from 0. Neighbouring seats belong to different teams, so that the teams alternate turns.
 */
export function teamOfSeat(mode: TeamMode, seat: number): string | undefined {
  const teams = TEAMS_IN_MODE[mode];
  return teams === undefined ? undefined : `team-${(seat % teams) + 1}`;
}
