import type { TournamentPlayer, TournamentRecord, TournamentTeam } from '#shared/api/tournaments';

/** Players sign up and are paired in pairs. */
export function isTeamEvent({ formatConfigV2 }: TournamentRecord): boolean {
  return formatConfigV2.teamSize === 2;
}

export function membersOf({ players }: TournamentRecord, { members }: TournamentTeam): TournamentPlayer[] {
  return players.filter(({ id }) => members.includes(id));
}
