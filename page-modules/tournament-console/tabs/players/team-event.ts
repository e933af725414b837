import type { TournamentPlayer, TournamentRecord, TournamentTeam } from '#shared/api/tournaments';

/** Whether players sign up and are paired in teams of two. */
export function isTeamEvent({ formatConfigV2 }: TournamentRecord): boolean {
  return formatConfigV2.teamSize === 2;
}

export function membersOf({ players }: TournamentRecord, { members }: TournamentTeam): TournamentPlayer[] {
  return players.filter(({ id }) => members.includes(id));
}
