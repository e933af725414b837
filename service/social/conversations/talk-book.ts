import type { PlayerRecord } from '#shared/api/players';
import { sortedBy } from '#shared/lib/sorting';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { players } from '../../players/players';
import { messageWriter } from './message-writer';
import { seedTalks } from './seed-talks';
import { forget, isMember, type Seat, seatOf, type Talk } from './talks';

const lastWords = ({ messages, createdAt }: Talk) => (messages.at(-1)?.time ?? createdAt).getTime();

/** All conversations. They are called "talks" here. */
export function talkBook({ use }: Ground) {
  const { cast, onErased } = use(players);
  const all = new Set(seedTalks(cast, use(clock).now(), use(messageWriter).write));

  // Removes an erased player's messages; the other members keep their own.
  onErased((player) => {
    for (const talk of all) {
      forget(talk, player);
      // Keep a deleted group, which has no seats, while it has messages: former members can still report them.
      const isEmpty = talk.kind === 'dm' || talk.seats.length === 0;
      if (isEmpty && talk.messages.length === 0) all.delete(talk);
    }
  });

  return {
    add: (talk: Talk) => all.add(talk),
    find: (matches: (talk: Talk) => boolean) => [...all].find(matches) ?? null,

    /** The player's conversations with this standing, the one with the latest message first. */
    of: (player: PlayerRecord, standing: Seat['standing']) =>
      sortedBy(
        [...all].filter((talk) => seatOf(talk, player)?.standing === standing),
        (a, b) => lastWords(b) - lastWords(a),
      ),

    /** The conversation with this id, but only for its members. */
    joined(player: PlayerRecord, id: string): Talk {
      const talk = [...all].find((candidate) => candidate.id === id);
      if (!talk || !isMember(talk, player)) throw new Refusal(404, 'You are not in this conversation.');
      return talk;
    },
  };
}
