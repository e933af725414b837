import { hostRules } from '#modules/kit/frame/host-rules';
import { clockOf } from '#modules/tournament-console/desk/clock';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { roundOf } from '#modules/tournament-console/tabs/run/round';
import {
  TOURNAMENT_STAGES,
  type TournamentGame,
  type TournamentMatch,
  type TournamentPlayer,
  type TournamentRecord,
  type TournamentStage,
} from '#shared/api/tournaments';
import { isOneOf } from '#shared/lib/records';
import { formatOfMatch, type GameResult, type MatchState } from '#shared/tournament/matches/match-state';

export interface Side {
  id: string;
  name: string;
  members: readonly Pick<TournamentPlayer, 'id' | 'name' | 'roster'>[];
}

/** Finds a match of the current round. */
export function matchOf({ tournament }: Desk, id: string): TournamentMatch | undefined {
  return roundOf(tournament).matches.find((match) => match.id === id);
}

/** The two sides of a match; null for a bye, or if one of them is no longer in the list. */
export function sidesOf(tournament: TournamentRecord, match: TournamentMatch): readonly [Side, Side] | null {
  const { player1Id, player2Id, team1Id, team2Id } = match;
  const [first, second] =
    team1Id && team2Id
      ? [teamSide(tournament, team1Id), teamSide(tournament, team2Id)]
      : [playerSide(tournament, player1Id), playerSide(tournament, player2Id)];
  return first && second ? [first, second] : null;
}

function playerSide({ players }: TournamentRecord, id: string | null): Side | null {
  const player = players.find((one) => one.id === id);
  return player ? { id: player.id, name: hostRules.displayPlayerName(player.name), members: [player] } : null;
}

function teamSide({ players, teams }: TournamentRecord, id: string): Side | null {
  const team = teams.find((one) => one.id === id);
  if (!team) return null;
  // The service expects a result for every member, even if a player is no longer in the list.
  const members = team.members.map(
    (member) => players.find((player) => player.id === member) ?? { id: member, name: 'Player', roster: [] },
  );
  return { id, name: team.name, members };
}

/** The stage of a match, by default that of the tournament. */
export function stageOf(tournament: TournamentRecord, match: TournamentMatch): TournamentStage {
  const stage = match.stage ?? tournament.stage;
  return isOneOf(TOURNAMENT_STAGES, stage) ? stage : 'swiss';
}

/** Converts a match for the rules in `match-steps`. Teams are represented by their first players. */
export function matchStateOf(tournament: TournamentRecord, match: TournamentMatch): MatchState | null {
  const { players, formatConfigV2: format } = tournament;
  const [p1, p2] = [match.player1Id, match.player2Id].map((id) => players.find((player) => player.id === id));
  if (!p1 || !p2) return null;
  const stage = stageOf(tournament, match);
  const { bans, firstPlayers, picks, selections, banRollWinnerId, banOrderChoice } = match;
  return {
    format: formatOfMatch(format, stage, match.games),
    stage,
    p1,
    p2,
    bans,
    firstPlayers,
    picks,
    selections,
    games: match.games.map(gameResult),
    ...(banRollWinnerId && { banRollWinner: banRollWinnerId }),
    ...(banOrderChoice && { banOrderChoice }),
  };
}

function gameResult(game: TournamentGame): GameResult {
  return {
    n: game.gameNumber,
    winnerId: game.winnerId,
    isDraw: game.isDraw,
    p1Hero: game.player1Character,
    p2Hero: game.player2Character,
    p1Hp: game.player1HealthRemaining,
    p2Hp: game.player2HealthRemaining,
    timeCalled: game.timeCalled,
  };
}

/** Whether the round time is up for this match. */
export function isTimeCalled(desk: Desk, { status, player2Id }: TournamentMatch): boolean {
  return status !== 'complete' && player2Id !== null && clockOf(desk).state === 'time';
}
