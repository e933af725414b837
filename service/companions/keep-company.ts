/*
 * Gives a companion its social manners in one pass that is meant to be repeated: it accepts what
 * others have asked of it, then looks through its chats for new messages that it hasn't answered
 * yet.
 */
import type { PlayerRecord } from '#shared/api/players';
import { drawFrom } from '#shared/lib/lists';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { houseInvites } from '../houses/house-invites';
import { conversations } from '../social/conversations/conversations';
import { messages } from '../social/conversations/messages';
import { talkBook } from '../social/conversations/talk-book';
import { friends } from '../social/friends';

const ANSWERS = [
  'Hello! I am made up, but I like company. Shall we play?',
  'Good to hear from you. I keep my dice warm.',
  'Hi! Search for a match, and one of us will come to your table.',
];

/**
 * Lets a single user try friends, Houses and chats: the companion accepts every request, and answers once in each
 * direct chat.
 */
export function keepCompany({ use }: Ground) {
  const { acceptEverybody } = use(friends);
  const { welcomeEverybody } = use(houseInvites);
  const { answerRequest } = use(conversations);
  const { send } = use(messages);
  const book = use(talkBook);
  // Read once, when the service is set up, so messages from before that moment never get an
  // answer.
  const start = use(clock).now();

  return function answerAll(player: PlayerRecord): void {
    acceptEverybody(player);
    welcomeEverybody(player);
    for (const { id } of book.of(player, 'asked')) answerRequest(player, id, true);
    for (const talk of book.of(player, 'in')) {
      const fresh = talk.kind === 'dm' ? talk.messages.filter(({ time }) => time > start) : [];
      // The companion's own answer is newer than `start` too, and so marks the chat as done: a
      // lone "Hello?" gets an answer, and the next pass finds both messages and skips the chat.
      // Group chats have an empty list and stop here as well.
      if (fresh.length === 0 || fresh.some(({ author }) => author === player)) continue;
      send(player, talk.id, drawFrom(ANSWERS) ?? '');
    }
  };
}
