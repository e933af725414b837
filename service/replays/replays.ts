/*
 * Lists a player's recorded matches, turns one of them into a replay, and keeps the reels that
 * mark stretches of such replays. The handlers take the player from the account that `member`
 * provides, and matches come from the match book. Reels are held in memory, keyed by the player
 * record, and store event indexes rather than the events themselves. A reel therefore fits its
 * match only as long as `eventsOf` gives the same events in the same order.
 */
import { randomUUID } from 'node:crypto';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { GameLogEvent } from '#shared/api/game-events';
import type { PlayerRecord } from '#shared/api/players';
import {
  NewReel,
  REEL_TITLE_MAX,
  type Reel,
  type ReplayEvent,
  type ReplayGameEntry,
  type ReplayRecord,
} from '#shared/api/replays';
import { clamp, isWholeBetween, numberOr } from '#shared/lib/numbers';
import { read } from '#shared/lib/reading';
import { cutText } from '#shared/lib/texts';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { matchBook } from '../matches/match-book';
import { pickName } from '../matches/picks';
import type { PlayedMatch } from '../matches/played-match';
import { players } from '../players/players';
import { requireOwn } from '../players/profiles';
import { sampleEvents } from './sample-events';

/**
 * Both the default and the upper bound of the `limit` query.
 */
const GAMES_MAX = 50;

const isoOf = (time: number) => new Date(time).toISOString();
/**
 * An empty event list stays empty, since `??` replaces only a missing one with invented events.
 */
const eventsOf = (match: PlayedMatch): readonly GameLogEvent[] => match.events ?? sampleEvents(match);

/** Matches in person, and online ones that never started, have no events to replay. */
const isRecorded = ({ surface, events }: PlayedMatch) => surface === 'online' && events?.length !== 0;

/** Shown as the result when a match ended without one. */
const UNCONFIRMED = 'UNCONFIRMED';

/**
 * Seats are matched by object identity, so `player` must be the same record that the match holds.
 * A running match gives a null `endedAt` and `finalHp` with the status IN PROGRESS. An ended one
 * without a result gives a null `result` with the status UNCONFIRMED.
 */
function entryOf({ id, gameType, mode, startedAt, endedAt, seats }: PlayedMatch, player: PlayerRecord) {
  const seat = seats.find((one) => one.player === player);
  const pick = seat?.pick ?? null;
  return {
    gameId: id,
    gameType,
    characterSlug: pick,
    characterName: pick && pickName(gameType, pick),
    mode,
    startedAt: isoOf(startedAt),
    endedAt: endedAt === null ? null : isoOf(endedAt),
    result: seat?.result ?? null,
    status: endedAt ? UNCONFIRMED : 'IN PROGRESS',
    finalHp: endedAt ? (seat?.finalHealth ?? null) : null,
  };
}

/** Replays of the player's own matches, and the reels that they save from them. */
export function replays({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { find, matchesOf } = use(matchBook);
  /** Newest first. */
  const reels = new Map<PlayerRecord, Reel[]>();
  // The map is keyed by the record itself, so without this an erased player's reels would stay in
  // memory.
  use(players).onErased((player) => reels.delete(player));
  const reelsOf = (player: PlayerRecord) => reels.get(player) ?? [];

  // An unknown id, another player's match and a match without a replay all give the same 404, so
  // the answer doesn't reveal which of them applies.
  function ownMatch(player: PlayerRecord, id: string): PlayedMatch {
    const match = find(id);
    const isOwn = match?.seats.some((seat) => seat.player === player);
    if (!match || !isOwn || !isRecorded(match)) throw new Refusal(404, 'You have no such match.');
    return match;
  }

  http.get('/api/games', member, (c) => {
    const { player } = c.var.account;
    // Without a `playerId` the player's own id is checked, so leaving it out means "mine".
    requireOwn(player, c.req.query('playerId') ?? player.id);
    // A missing `limit` turns into NaN, hence the fallback before the clamp. A limit of 500
    // becomes 50, and 0 becomes 1.
    const limit = clamp(numberOr(Number(c.req.query('limit')), GAMES_MAX), 1, GAMES_MAX);
    // Filtering comes before slicing, so matches without a replay don't use up places within the
    // limit.
    const recorded = matchesOf(player).filter(isRecorded).slice(0, limit);
    return c.json<ReplayGameEntry[]>(recorded.map((match) => entryOf(match, player)));
  });

  http.get('/api/games/:id/replay', member, (c) => {
    const match = ownMatch(c.var.account.player, c.req.param('id'));
    /** Use display names, as clients show the data of an event unchanged. */
    const nameOf = (playerId: string | undefined) => {
      // Events without a target match no seat. The name is then undefined, and JSON leaves the key
      // out.
      const seat = match.seats.find(({ player }) => player.id === playerId);
      return seat && displayPlayerName(seat.player.displayName);
    };
    // The event's own data is spread last, so a `player` or `target` in it wins over the looked-up
    // name. The index in the id is the same number that reels use for their start and end.
    const tell = (event: GameLogEvent, index: number): ReplayEvent => ({
      id: `${match.id}-${index}`,
      eventType: event.eventType,
      turnNumber: event.turnNumber,
      phase: event.phase,
      data: { player: nameOf(event.playerId), target: nameOf(event.targetId), ...event.data },
    });
    return c.json<ReplayRecord>({
      metadata: {
        mode: match.mode,
        startedAt: isoOf(match.startedAt),
        players: match.seats.map(({ player: { id, displayName }, pick, result }) => ({
          id,
          displayName,
          characterSlug: pick,
          result: result ?? (match.endedAt ? UNCONFIRMED : null),
        })),
      },
      events: eventsOf(match).map(tell),
    });
  });

  http.get('/api/reels', member, (c) => {
    const { player } = c.var.account;
    requireOwn(player, c.req.query('playerId') ?? player.id);
    return c.json<Reel[]>(reelsOf(player));
  });

  http.post('/api/reels', member, async (c) => {
    const { player } = c.var.account;
    const { success, output } = read(NewReel, await bodyFields(c));
    if (!success) throw new Refusal(400, 'Say which match the reel is of.');
    // The body must name the signed-in player, under whose record the reel is stored below.
    requireOwn(player, output.playerId);
    const { gameId, startEvent, endEvent } = output;
    // Trimming first keeps leading spaces from using up the length, and turns a blank title into
    // an empty one, which is refused.
    const title = cutText(output.title.trim(), REEL_TITLE_MAX);
    if (!title) throw new Refusal(400, 'Give the reel a title.');
    // `last` is inclusive: with 8 events it is 7, so 2 to 5 passes and an end of 8 fails. The
    // start is the lower bound for the end, so a reel may cover a single event but can't run
    // backwards.
    const last = eventsOf(ownMatch(player, gameId)).length - 1;
    if (!isWholeBetween(startEvent, 0, last) || !isWholeBetween(endEvent, startEvent, last)) {
      throw new Refusal(400, 'The match has no such stretch.');
    }
    const reel: Reel = {
      id: randomUUID(),
      gameId,
      title,
      description: null,
      startEventIndex: startEvent,
      endEventIndex: endEvent,
      createdAt: isoOf(now().getTime()),
    };
    // Putting the new reel in front keeps the list newest first, the order in which it is served.
    reels.set(player, [reel, ...reelsOf(player)]);
    return c.json<Reel>(reel, 201);
  });

  http.delete('/api/reels/:id', member, (c) => {
    const { player } = c.var.account;
    // Only this player's reels are searched. If nothing was filtered out, the id is unknown or
    // belongs to someone else, and both give 404.
    const others = reelsOf(player).filter(({ id }) => id !== c.req.param('id'));
    if (others.length === reelsOf(player).length) throw new Refusal(404, 'You have no such reel.');
    reels.set(player, others);
    return c.body(null, 204);
  });
}
