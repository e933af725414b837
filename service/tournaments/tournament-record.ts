/*
 * Builds the answer that a viewer gets about a tournament, turning its state into plain data.
 * `tournamentRecord` starts from the short row and adds matches, boards, standings, players and
 * the clock, mostly through the helpers below it. Contact emails, the view code and the helper
 * keys depend on the viewer's rights. Heroes chosen in secret are hidden from every viewer,
 * organizers included, until both sides have chosen.
 */
import type { PlayerRecord } from '#shared/api/players';
import type {
  DemoState,
  TournamentMatch,
  TournamentPlayer,
  TournamentRecord,
  TournamentTimer,
} from '#shared/api/tournaments';
import { type BracketMatchRecord, bracketView } from '#shared/tournament/bracket/bracket-view';
import { matchKey, roundCountOf } from '#shared/tournament/bracket/elimination-bracket';
import { groupsView } from '#shared/tournament/bracket/groups-view';
import { extraTurnsLabel, extraTurnsRuleFor } from '#shared/tournament/clock/extra-turns';
import { currentGame, formatOfMatch, type MatchState } from '#shared/tournament/matches/match-state';
import { heroStepOf, type MatchPhase, phaseOf } from '#shared/tournament/matches/match-steps';
import { DEMO_HUMAN_CAP } from '#shared/tournament/setup/demo-tournaments';
import { bracketOf, bracketRounds } from './bracket';
import { stateOf } from './match-play';
import { nextActionOf } from './pairing';
import { canSimulate, may, organizerOf } from './rights';
import { contestantsOf, rankedBeforeCut, standingsOf, talliesOf } from './standings';
import {
  type Entrant,
  entryOf,
  isTeamEvent,
  type Match,
  openMatches,
  playersOf,
  stageOf,
  type Tournament,
} from './tournament';
import { tournamentRow } from './tournament-row';

/** The tournament with everything that this viewer may see. */
export function tournamentRecord(
  tournament: Tournament,
  viewer: PlayerRecord | null,
  now: Date,
): TournamentRecord {
  const { rounds, demo } = tournament;
  const organizer = organizerOf(tournament, viewer);
  const mayEdit = viewer !== null && may(tournament, viewer, 'player.edit');
  const tallyOf = talliesOf(tournament);
  const isPrimary = organizer?.isPrimary ?? false;
  // The row is spread first, so a field set below wins if both have it. Private fields are spread
  // in on a condition, so they are absent, not null, for viewers without the right.
  return {
    ...tournamentRow(tournament, viewer),
    stage: stageOf(tournament),
    currentRound: rounds.length,
    totalRounds: totalRounds(tournament),
    rounds: rounds.map((matches) => ({ matches: matches.map((match) => matchRecord(tournament, match)) })),
    nextAction: nextActionOf(tournament),
    bracketView: bracketBoard(tournament),
    groupsView: groupBoards(tournament),
    standings: standingRows(tournament),
    timer: timerOf(tournament, now),
    players: tournament.entrants.map((entrant) => ({
      ...playerRecord(tournament, entrant),
      ...tallyOf(entrant.id),
      ...(mayEdit && entrant.contactEmail && { contactEmail: entrant.contactEmail }),
    })),
    teams: tournament.teams.map(({ id, name, members }) => ({
      id,
      name,
      members: members.map((member) => member.id),
      approved: members.every(({ isApproved }) => isApproved),
      ...tallyOf(id),
    })),
    waitlist: tournament.waitlist.map(({ id, name }) => ({ id, name })),
    banList: tournament.banList,
    prizeList: tournament.prizes,
    customFields: [...tournament.customFields],
    requireApproval: tournament.requireApproval,
    lateRegistration: tournament.lateRegistration,
    resultConfirmMode: tournament.resultConfirmMode,
    allowSelfLeave: tournament.allowSelfLeave,
    checkInOpen: tournament.checkIn === 'open',
    viewSettings: tournament.view,
    announcements: tournament.announcements.map(({ message, sentAt }) => ({
      message,
      sentAt: sentAt.toISOString(),
    })),
    branding: tournament.branding,
    ...(organizer && { viewCode: tournament.viewCode }),
    ...(isPrimary && { coOwnerKeys: tournament.helperKeys }),
    canSimulate: canSimulate(tournament, viewer),
    demo: demoState(tournament),
    ...(demo && { expiresAt: demo.expiresAt.toISOString() }),
  };
}

/** Includes the rounds of the elimination stage once that has begun. */
function totalRounds(tournament: Tournament): number | null {
  // Without a cut, the planned number stands. With one, the bracket rounds already in `rounds` are
  // taken out and the bracket's full number is added: with 5 rounds before the cut, 1 bracket
  // round begun and a bracket of 3 rounds, 6 - 1 + 3 gives 8.
  const { cut, rounds, roundCount } = tournament;
  if (!cut) return roundCount;
  return rounds.length - bracketRounds(tournament).length + roundCountOf(bracketOf(tournament));
}

/**
 * These fields go to every viewer, so the claim code itself stays out and `pendingLink` only tells
 * whether there is one. A seed of 0 stands for an entrant without a seed.
 */
function playerRecord(
  tournament: Tournament,
  entrant: Entrant,
): Omit<TournamentPlayer, 'wins' | 'losses' | 'draws'> {
  const entry = entryOf(tournament, entrant);
  return {
    id: entrant.id,
    playerId: entrant.player?.id ?? null,
    name: entrant.name,
    avatarUrl: entrant.player?.avatarUrl ?? null,
    walkIn: entrant.isWalkIn,
    pendingLink: entrant.claimCode !== null,
    roster: entrant.roster,
    lockedHeroes: [...entrant.lockedHeroes],
    playedHeroes: [...entrant.playedHeroes],
    checkedIn: entrant.isCheckedIn,
    dropped: entrant.isDropped,
    approved: entrant.isApproved,
    seed: entrant.seed ?? 0,
    customValues: entrant.customValues,
    ...(entry && { entryId: entry.id }),
  };
}

/** The phase of a match → how it is described to others. */
const PENDING_STEPS: Readonly<Record<MatchPhase, string>> = {
  ban_roll: 'Ban roll',
  ban: 'Bans',
  first_player: 'First player',
  pick: 'Hero picks',
  select: 'Hero picks',
  game_setup: 'Replay after a draw',
  active: '',
  complete: '',
};

/**
 * Describes a match by its players even in team events, where each side is a team. The first
 * player of a team then stands for it, and `team1Id` and `team2Id` carry the teams themselves.
 */
function matchRecord(tournament: Tournament, match: Match): TournamentMatch {
  const { sides, play, result, claim } = match;
  const isTeam = isTeamEvent(tournament);
  const [a, b] = sides;
  const leaderOf = (side: string | null) => (side && playersOf(tournament, side)[0]?.id) || null;
  // If no player is found for the first side, its raw id is sent instead. The second side has no
  // such fallback and becomes null, as it does when there is no opponent.
  const [player1Id, player2Id] = [leaderOf(a) ?? a, leaderOf(b)];
  const state = stateOf(tournament, match);
  const report = claim && { reportedBy: claim.by.id, isDraw: claim.report.isDraw === true };
  // In team events the claimed winner is compared with `player1Id` to find the team: a match means
  // the first team, any other id the second, and null stays null.
  const claimed = claim?.report.winnerId ?? null;
  // Null once the match has a result, so nothing is hidden from then on. Before that, only
  // selections for games not yet played can be hidden: with one game played, those for game 2 are,
  // but those for game 1 stay visible.
  const heroes = result || !state ? null : heroesInPlay(state);
  return {
    id: match.id,
    table: match.table,
    status: result ? 'complete' : 'open',
    stage: match.stage,
    player1Id,
    player2Id,
    team1Id: isTeam ? a : null,
    team2Id: isTeam ? b : null,
    winnerId: leaderOf(result?.winnerId ?? null),
    isDraw: result?.isDraw ?? false,
    pendingSteps: result || !state ? '' : PENDING_STEPS[phaseOf(state)],
    pendingResult: report && !isTeam ? { ...report, winnerId: claimed } : null,
    pendingTeamResult:
      report && isTeam ? { ...report, winnerTeamId: claimed && (claimed === player1Id ? a : b) } : null,
    banRollWinnerId: play.banRollWinner ?? null,
    banOrderChoice: play.banOrderChoice ?? null,
    bans: [...play.bans],
    firstPlayers: [...play.firstPlayers],
    picks: [...play.picks],
    // Hide heroes that were chosen secretly until both players have chosen.
    selections: play.selections.map((selection) =>
      heroes && !heroes.p1 && selection.game > play.games.length ? { ...selection, hero: '' } : selection,
    ),
    player1Character: heroes?.p1 ?? null,
    player2Character: heroes?.p2 ?? null,
    games: play.games.map((game) => ({
      gameNumber: game.n,
      winnerId: game.winnerId,
      isDraw: game.isDraw,
      player1Character: game.p1Hero,
      player2Character: game.p2Hero,
      player1HealthRemaining: game.p1Hp,
      player2HealthRemaining: game.p2Hp,
      timeCalled: game.timeCalled,
    })),
  };
}

/** The heroes of the current game, as far as they are visible to everybody. */
function heroesInPlay(state: MatchState): { p1: string | null; p2: string | null } {
  const { format, p1, p2, picks, selections } = state;
  if (format.heroRule === 'single') return { p1: p1.roster[0] ?? null, p2: p2.roster[0] ?? null };
  const isBlind = heroStepOf(format) === 'select';
  const chosen = (isBlind ? selections : picks).filter(({ game }) => game === currentGame(state));
  // A single secret choice must not show, so both heroes stay null until two are in. Open picks
  // appear one by one: after the first, one side has a hero and the other still has null.
  if (isBlind && chosen.length < 2) return { p1: null, p2: null };
  const heroOf = (player: string) => chosen.find(({ by }) => by === player)?.hero ?? null;
  return { p1: heroOf(p1.id), p2: heroOf(p2.id) };
}

function bracketBoard(tournament: Tournament): TournamentRecord['bracketView'] {
  const bracket = bracketOf(tournament);
  if (!bracket) return null;
  const { cut, format } = tournament;
  // The seed is the place in the cut, counted from 1: index 0 gives 1. A contestant outside the
  // cut gives -1 + 1 = 0, which becomes null, and so does a missing cut.
  const players = contestantsOf(tournament).map(({ id, name }) => [
    id,
    { name, seed: (cut?.indexOf(id) ?? -1) + 1 || null },
  ]);
  // Matches are keyed by position, so the order of the rounds, and of the matches within each,
  // must be that of the bracket. Otherwise results would appear at the wrong pairs.
  const matches = bracketRounds(tournament).flatMap((round, index) =>
    round.map((match, slot): [string, BracketMatchRecord] => [
      matchKey(index, slot),
      { table: match.table, isDraw: match.result?.isDraw ?? false, games: match.play.games },
    ]),
  );
  return bracketView(bracket, {
    players: Object.fromEntries(players),
    matches: Object.fromEntries(matches),
    gamesPerMatch: formatOfMatch(format, 'elimination', []).gamesPerMatch,
  });
}

function groupBoards(tournament: Tournament): TournamentRecord['groupsView'] {
  const { groups, cut } = tournament;
  if (!groups) return [];
  return groupsView(
    groups.map((playerIds) => ({ playerIds })),
    rankedBeforeCut(tournament),
    cut,
  );
}

/**
 * Prizes appear only once the tournament is complete, as ranks can change until then. If two
 * prizes have the same place, the first in the list counts. `record` reads wins, losses, draws, as
 * in 3-1-0.
 */
export function standingRows(tournament: Tournament): TournamentRecord['standings'] {
  return standingsOf(tournament).map(({ id, rank, name, wins, losses, draws, points }) => {
    const prize = tournament.status === 'complete' && tournament.prizes.find(({ place }) => place === rank);
    return {
      id,
      rank,
      name,
      record: [wins, losses, draws].join('-'),
      points,
      ...(prize && { prize: prize.label }),
    };
  });
}

function timerOf({ clock, gameType, format }: Tournament, now: Date): TournamentTimer {
  // The clock can't tell "no extra turns" from "the game's own number", as it stores 0 for both. So send the rule, too.
  const extraTurnsRule = extraTurnsRuleFor(gameType, format.extraTurns);
  return {
    clock,
    serverNow: now.getTime(),
    extraTurnsRule,
    extraTurnsLabel: extraTurnsLabel(extraTurnsRule),
  };
}

/**
 * Everyone who isn't a bot counts as human, dropped entrants included: 8 entrants with 5 bots give
 * 3 humans. Null marks a tournament that is no demo.
 */
function demoState(tournament: Tournament): DemoState | null {
  const { demo, entrants } = tournament;
  if (!demo) return null;
  const humans = entrants.filter(({ isBot }) => !isBot).length;
  return {
    shopId: demo.shop.id,
    shopName: demo.shop.name,
    bots: entrants.length - humans,
    humans,
    humanCap: DEMO_HUMAN_CAP,
    autoplay: { seconds: demo.autoplaySeconds },
    waitingOnHumans: openMatches(tournament).filter((match) => hasHumans(tournament, match)).length,
    expiresAt: demo.expiresAt.toISOString(),
  };
}

/**
 * One human on either side is enough, so `waitingOnHumans` leaves out only matches in which all
 * players found are bots.
 */
export function hasHumans(tournament: Tournament, { sides }: Match): boolean {
  return sides.some((side) => playersOf(tournament, side ?? '').some(({ isBot }) => !isBot));
}
