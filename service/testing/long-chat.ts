/*
 * Builds a group talk among three sample players, writes its numbered messages through the message
 * writer, and adds it to the talk book last.
 */
import { SECOND_MS } from '#shared/lib/dates';
import { players } from '../players/players';
import type { LocalService } from '../service';
import { messageWriter } from '../social/conversations/message-writer';
import { talkBook } from '../social/conversations/talk-book';
import { newSeat, newTalk } from '../social/conversations/talks';

/** Adds a group conversation with `count` numbered messages, ten seconds apart, and returns its id. */
export function fillLongChat({ use }: LocalService, count: number): string {
  const { juniper, marlo, otto } = use(players).cast;
  const authors = [juniper, marlo, otto] as const;
  // Message `count` lands on the present moment: with 6 messages, the talk begins a minute ago.
  const beginning = Date.now() - count * 10 * SECOND_MS;
  const talk = newTalk({
    kind: 'group',
    title: 'The Long Game',
    seats: authors.map((author) => newSeat(author)),
    createdAt: new Date(beginning),
  });
  for (let number = 1; number <= count; number++) {
    const author = authors[number % authors.length] ?? juniper;
    // Message 1 gets 7 repeats, message 2 gets 2 and message 12 none, so lengths vary but are the
    // same on each run.
    const text = `Message ${number}${' and so on'.repeat((number * 7) % 12)}`;
    use(messageWriter).write(talk, author, text, new Date(beginning + number * 10 * SECOND_MS));
  }
  use(talkBook).add(talk);
  return talk.id;
}
