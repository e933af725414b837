import { randomUUID } from 'node:crypto';
import type { PlayerRecord } from '#shared/api/players';
import { scanMessageTokens } from '#shared/chat/message-tokens';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { shareCards } from './share-cards';
import { isPending, type Message, type Talk } from './talks';

const ANNOUNCEMENT = /^#\s*(?=\S)/;

/** Puts messages into talks, with all that their readers need to know. */
export function messageWriter({ use }: Ground) {
  const { now } = use(clock);
  const { cardsIn } = use(shareCards);

  /** Only those who take part can be mentioned. */
  function mentionedIn(talk: Talk, text: string): PlayerRecord[] {
    const ids = scanMessageTokens(text).flatMap((token) => ('mention' in token ? [token.mention] : []));
    return talk.seats.map(({ player }) => player).filter(({ id }) => ids.includes(id));
  }

  return {
    write(talk: Talk, author: PlayerRecord, given: string, time = now()): Message {
      // Nobody announces anything to somebody who hasn't agreed to talk.
      const isAnnouncement = ANNOUNCEMENT.test(given) && !isPending(talk, author);
      const text = isAnnouncement ? given.replace(ANNOUNCEMENT, '') : given;
      const message = {
        id: randomUUID(),
        author,
        text,
        mentioned: mentionedIn(talk, text),
        shares: cardsIn(text),
        time,
        isAnnouncement,
      };
      talk.messages.push(message);
      return message;
    },
  };
}
