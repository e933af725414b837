import { randomUUID } from 'node:crypto';
import type { PlayerRecord } from '#shared/api/players';
import { scanMessageTokens } from '#shared/chat/message-tokens';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { shareCards } from './share-cards';
import { isPending, type Message, type Talk } from './talks';

const ANNOUNCEMENT = /^#\s*(?=\S)/;

/** Creates messages with their mentions and previews, and adds them to conversations. */
export function messageWriter({ use }: Ground) {
  const { now } = use(clock);
  const { cardsIn } = use(shareCards);

  /** Includes former members: the sender's window may still have listed them. */
  function mentionedIn({ seats, formerMembers }: Talk, text: string): PlayerRecord[] {
    const ids = scanMessageTokens(text).flatMap((token) => ('mention' in token ? [token.mention] : []));
    const known = new Set([...seats.map(({ player }) => player), ...formerMembers.keys()]);
    return [...known].filter(({ id }) => ids.includes(id));
  }

  return {
    write(talk: Talk, author: PlayerRecord, given: string, time = now()): Message {
      // Messages to a player who hasn't accepted the conversation can't be announcements.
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
