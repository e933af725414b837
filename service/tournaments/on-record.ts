/*
 * Writes the matches of a finished tournament into the match book, for the players with an
 * account. The final places are worked out once, and every record of the tournament shares them.
 * Then the rounds are walked in order: each match with two sides and at least one account is added
 * without results and settled right away with them.
 */
import type { PlayerRecord } from '#shared/api/players';
import { sortedBy } from '#shared/lib/sorting';
import type { Ground } from '../core/family';
import { matchBook } from '../matches/match-book';
import type { PlayedMatch, PlayedSeat, TournamentOutcome } from '../matches/played-match';
import { contestantsOf, standingsOf, talliesOf } from './standings';
import { type Match, playersOf, type Tournament } from './tournament';

function outcomeOf(tournament: Tournament): TournamentOutcome {
  const ranked = standingsOf(tournament);
  const hasStayed = new Set(ranked.map(({ id }) => id));
  // Contestants who dropped out before they were ever paired are in neither set, so they get no
  // place and don't raise the count.
  const hasPlayed = new Set(tournament.rounds.flat().flatMap(({ sides }) => sides));
  const tallyOf = talliesOf(tournament);
  // Players who have dropped out are ranked behind all others.
  const left = contestantsOf(tournament).filter(({ id }) => hasPlayed.has(id) && !hasStayed.has(id));
  // With A and B in the standings, and C (1 win) and D (3 wins) gone, the order is A, B, D, C.
  const order = [...ranked, ...sortedBy(left, (a, b) => tallyOf(b.id).wins - tallyOf(a.id).wins)];
  const places = new Map<PlayerRecord, number>();
  let playersCount = 0;
  for (const { members } of order) {
    // A player who was dropped and signed up again has two entries; the better place counts.
    const newcomers = members.filter(({ player }) => !player || !places.has(player));
    // Guests always count as newcomers, as they have no account to compare. For the order Ann, a
    // guest, Ann again, Bob, the places are Ann 1 and Bob 3: the guest uses up place 2, and Ann's
    // second entry is skipped without using one. Members of a team share a place.
    if (newcomers.length === 0) continue;
    playersCount += 1;
    for (const { player } of newcomers) if (player) places.set(player, playersCount);
  }
  return { places, playersCount };
}

/** The players of a match for the match records. Guests and bots are left out, as they have no account. */
function seatsOf(tournament: Tournament, { sides, result, play }: Match): PlayedSeat[] {
  const lastGame = play.games.at(-1);
  // Without a result there are no seats, which makes tournamentRecords skip the match.
  if (!result) return [];
  return sides.flatMap((side, index) => {
    // Hero and health come from the last game only. The first side reads the p1 fields and the
    // second side the p2 fields; without any games both stay null.
    const seat = {
      team: side ?? '',
      result: result.isDraw ? 'DRAW' : result.winnerId === side ? 'WIN' : 'LOSS',
      pick: (index === 0 ? lastGame?.p1Hero : lastGame?.p2Hero) ?? null,
      deck: null,
      finalHealth: (index === 0 ? lastGame?.p1Hp : lastGame?.p2Hp) ?? null,
      combat: null,
    } as const;
    return playersOf(tournament, side ?? '').flatMap(({ id, player: owner }) => {
      // `has` is asked first because playedBy may name nobody for an entrant. Such a seat is left
      // out and doesn't fall back to the entrant's current account.
      const player = result.playedBy?.has(id) ? result.playedBy.get(id) : owner;
      return player ? [{ ...seat, player }] : [];
    });
  });
}

/** Adds the matches of a finished tournament to the players' match records. */
export function tournamentRecords({ use }: Ground) {
  const book = use(matchBook);

  return (tournament: Tournament, endedAt: Date): void => {
    const { id, name, gameType, isUnrated, demo, rounds } = tournament;
    // Demos are played by bots.
    if (demo) return;
    const outcome = outcomeOf(tournament);
    const onRecord = { id, name, isOnline: false, isUnrated, outcome: () => outcome };
    for (const [index, round] of rounds.entries()) {
      // A round lasts until the next one is paired. With pairings at 10:00 and 11:00 and the end
      // at 12:00, the first round's matches end at 11:00 and the second's at 12:00.
      const until = rounds[index + 1]?.[0]?.pairedAt ?? endedAt;
      for (const match of round) {
        const seats = seatsOf(tournament, match);
        const hasRival = match.sides[1] !== null;
        if (!hasRival || seats.length === 0) continue;
        const played: PlayedMatch = {
          id: `${id}-${match.id}`,
          gameType,
          surface: 'throne_room',
          isRanked: !isUnrated,
          mode: '1v1',
          formatId: null,
          bans: null,
          brought: [],
          tournament: onRecord,
          startedAt: match.pairedAt.getTime(),
          endedAt: null,
          seats: seats.map((seat) => ({ ...seat, result: null })),
        };
        book.add(played);
        // The match was added with empty results; the seats passed here carry the real ones.
        book.settle(played.id, until.getTime(), seats);
      }
    }
  };
}
