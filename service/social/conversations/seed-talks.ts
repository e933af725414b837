/*
 * Builds the sample conversations: direct ones, open requests in both directions and a group. Each
 * is made from its seats and a list of lines, which are passed in order to the given write
 * function. Times are minutes before the given now, so the samples look equally recent whenever
 * they are created.
 */
import { mentionToken, shareToken } from '#shared/chat/message-tokens';
import { MINUTE_MS } from '#shared/lib/dates';
import type { Cast } from '../../players/players';
import { newSeat, newTalk, type Seat, type Talk } from './talks';

/** Adds a message to a conversation with the given time. */
type Write = (talk: Talk, author: Cast[keyof Cast], text: string, time: Date) => void;

/** A sample message. "{otto}" is replaced with a mention of Otto. */
type Line = readonly [by: keyof Cast, minutesAgo: number, text: string];

/**
 * Both are counted in minutes, like the second entry of a line: a day is 24 * 60 = 1440.
 */
const HOUR = 60;
const DAY = 24 * HOUR;

/**
 * Oldest first, because the messages are written in this order and not sorted here. The first line
 * is 2 * 1440 + 95 = 2975 minutes old.
 */
const GROUP_LINES: readonly Line[] = [
  ['thistle', 2 * DAY + 95, 'Who took the good dice home?'],
  ['pim', 2 * DAY + 93, 'Define good.'],
  ['thistle', 2 * DAY + 92, 'The ones that roll above seven.'],
  ['pim', 2 * DAY + 90, 'Then nobody here has them.'],
  ['juniper', 2 * DAY + 71, '#Thursday at eight. Cameras on, cats off the table.'],
  ['otto', 2 * DAY + 70, 'The cat has a seat by birthright.'],
  ['juniper', DAY + 200, '{otto} bring the long board, and read this first.'],
  ['juniper', DAY + 199, shareToken('scrollwick', 'section-golden-rules')],
  ['otto', DAY + 198, 'I have read it. I disagree with most of it.'],
  ['thistle', DAY + 30, `If we ever leave the house: ${shareToken('event', 'first-roll-friday')}`],
  ['pim', 9 * HOUR, 'I practised all night. Lost against myself twice.'],
  ['otto', 8 * HOUR + 50, 'Congratulations, and my condolences.'],
  ['thistle', 3 * HOUR, 'Tea is on. Four cups, five if the cat insists.'],
  ['pim', 2 * HOUR + 40, 'Rolled a twenty just now. Nobody saw it.'],
  ['otto', 2 * HOUR + 38, 'Then it did not happen.'],
  ['pim', 2 * HOUR + 37, 'The cat saw it.'],
  ['thistle', 48, '{juniper} are we still on for tonight?'],
  ['otto', 12, 'She is choosing a hero. Give her an hour.'],
];

/** Sample conversations of every kind, all with JuniperVale. */
export function seedTalks(cast: Cast, now: Date, write: Write): Talk[] {
  const { juniper, otto, marlo, gone, hollis, newt, pim, thistle } = cast;
  const ago = (minutes: number) => new Date(now.getTime() - minutes * MINUTE_MS);
  // The name in braces must be a key of the cast; any other word would fail when its id is read.
  const withMentions = (text: string) =>
    text.replace(/\{(\w+)\}/g, (_, name: keyof Cast) => mentionToken(cast[name].id));

  // The values in group are spread last, so they replace the defaults, such as the kind 'dm'.
  // Conversations begin 30 days back, and no line may be older than that; the oldest is 29 days
  // old.
  function talk(seats: Seat[], lines: readonly Line[], group: Partial<Talk> = {}): Talk {
    const made = newTalk({ kind: 'dm', seats, createdAt: ago(30 * DAY), ...group });
    for (const [by, minutesAgo, text] of lines) write(made, cast[by], withMentions(text), ago(minutesAgo));
    return made;
  }

  // Unread counts are set by hand and have to match the lines. Otto's last two messages give
  // Juniper 2, and the last seven lines of the group, from "Congratulations" on, give her 7. A
  // seat with the standing 'asked' is a request to that player: Juniper has asked Hollis, and Newt
  // has asked Juniper.
  return [
    talk(
      [newSeat(juniper, { unread: 2 }), newSeat(otto)],
      [
        ['juniper', DAY + 20, 'Rematch?'],
        ['otto', DAY + 18, 'Always. Let me find my lucky sleeve.'],
        ['otto', 34, 'Found it. It was on the cat.'],
        ['otto', 33, 'Are you there?'],
      ],
    ),
    talk(
      [newSeat(juniper), newSeat(marlo, { unread: 1 })],
      [
        ['marlo', 3 * DAY, 'Your dice tower has arrived. It is taller than the door.'],
        ['juniper', 5 * HOUR, 'Is it sold by the metre?'],
      ],
    ),
    talk(
      [newSeat(juniper), newSeat(gone)],
      [['juniper', 29 * DAY, 'Have you really sold all of your collection?']],
    ),
    talk(
      [newSeat(juniper), newSeat(hollis, { unread: 1, standing: 'asked' })],
      [['juniper', 20 * HOUR, 'Hello! Somebody left a whole army in the lost and found.']],
    ),
    talk(
      [newSeat(juniper, { unread: 1, standing: 'asked' }), newSeat(newt)],
      [['newt', 26 * HOUR, 'Hi! I am new here. Which way up does the board go?']],
    ),
    talk(
      [newSeat(juniper, { role: 'owner', unread: 7 }), newSeat(otto), newSeat(pim), newSeat(thistle)],
      GROUP_LINES,
      {
        id: 'thursday-night',
        kind: 'group',
        title: 'Thursday Night Critical Misses',
        allowMemberInvite: true,
      },
    ),
  ];
}
