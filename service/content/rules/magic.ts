/*
 * Describes the rules of Magic as data and hands them to rulebook. It starts with what a newcomer
 * sees first: a summary, a few facts, the course of a turn and what to bring. Four chapters
 * follow, from laying out the table to the end of a game. Their sections hold short paragraphs,
 * and some add a list of points, a table or details on special cases. The summary is the one text
 * written as markup, because it contains a link.
 */
import { html } from '#shared/lib/markup';
import { rulebook } from './rulebook';

/**
 * Some ids are used in more than one place. The summary links to #opening-hand, so that section
 * can't be renamed alone. 'damage' names 'damage-2025' in supersedes, and the two share a title
 * and the day on which one ends and the other begins. Here the newer section has the plain id,
 * while in the Dice Throne rules the older one has it, so the id doesn't tell which rule is
 * current. In the table of card kinds the first row holds the headings, and each row needs the
 * same three cells.
 */
export const MAGIC_RULES = rulebook({
  name: 'Magic: The Gathering',
  version: '1.1',
  meta: {
    tagline: 'Lands pay for spells, and spells take the other side from 20 life to none.',
    summaryHtml: html`<p>
      These are the rules for a table with a camera on each side. Who is new begins with
      <a href="#opening-hand">the opening hand</a>; who wants to look something up searches on the left.
    </p>`.toString(),
    facts: [
      { value: 2, label: 'Players', icon: 'players' },
      { value: '20 min', label: 'A game', icon: 'clock' },
      { value: 60, label: 'Cards in a deck', icon: 'deck' },
      { value: 20, label: 'Life', icon: 'shield' },
    ],
    coreLoop: [
      { title: 'Begin', desc: 'Stand your cards up again and draw one.' },
      { title: 'Prepare', desc: 'Play a land and whatever it pays for.' },
      { title: 'Attack', desc: 'Say who attacks. The other side says who blocks.' },
      { title: 'End', desc: 'Play what is left to play, then pass the turn.' },
    ],
    contents: [
      { label: '1 deck', detail: 'of at least 60 cards, with no more than 4 of a kind' },
      { label: '1 die with 20 sides', detail: 'or the life counter on screen' },
      { label: 'Tokens', detail: 'or anything that is easy to tell apart on camera' },
    ],
  },
  chapters: [
    {
      id: 'start',
      title: 'Getting started',
      tone: 'cyan',
      sections: [
        {
          id: 'table',
          title: 'Your side of the table',
          paragraphs: ['Lay your cards so that they can be read from the other side of the camera:'],
          points: [
            'creatures in front, lands behind them',
            'the library and the graveyard on the same side all game long',
            'your hand outside the picture',
          ],
        },
        {
          id: 'opening-hand',
          title: 'Opening hand',
          paragraphs: ['Draw seven cards. If you don’t like them, shuffle them in and draw seven new ones.'],
          more: [
            {
              id: 'paying-for-it',
              title: 'What a new hand costs',
              paragraphs: ['For each new hand that you took, put a card of the last one under your library.'],
            },
          ],
        },
        {
          id: 'first-turn',
          title: 'Who begins',
          paragraphs: ['The higher roll decides. Whoever begins draws no card in the first turn.'],
        },
      ],
    },
    {
      id: 'play',
      title: 'Playing cards',
      tone: 'magenta',
      sections: [
        {
          id: 'lands',
          title: 'Lands',
          paragraphs: ['You may play one land in each of your turns. Turn it sideways for mana.'],
        },
        {
          id: 'answering',
          title: 'Answering a spell',
          paragraphs: ['Say each spell aloud and wait a moment: the last answer to it happens first.'],
          more: [
            {
              id: 'holding-priority',
              title: 'Two spells in a row',
              paragraphs: [
                'Say that you go on before the first one has happened, or the other side may take it for done.',
              ],
            },
          ],
        },
        {
          id: 'kinds',
          title: 'When a card can be played',
          paragraphs: ['Its kind says when:'],
          table: [
            ['Kind', 'In your turn', 'In the other turn'],
            ['Creature', 'before or after combat', 'never'],
            ['Sorcery', 'before or after combat', 'never'],
            ['Instant', 'at any time', 'at any time'],
          ],
        },
      ],
    },
    {
      id: 'combat',
      title: 'Combat',
      tone: 'orange',
      sections: [
        {
          id: 'attacking',
          title: 'Attacking',
          paragraphs: ['Turn each attacker sideways and name it. One that came this turn has to wait.'],
        },
        {
          id: 'blocking',
          title: 'Blocking',
          paragraphs: [
            'The other side names a blocker for as many attackers as it likes. Several can block one.',
          ],
          more: [
            {
              id: 'flying',
              title: 'Flying',
              paragraphs: ['Only a creature that flies itself, or reaches up, can block one that flies.'],
            },
            {
              id: 'trample',
              title: 'Trample',
              paragraphs: ['Damage that a blocker doesn’t need goes through to the player behind it.'],
            },
          ],
        },
        {
          id: 'damage-2025',
          title: 'Damage to several blockers',
          activeUntil: '2026-01-01',
          paragraphs: [
            'The attacker puts the blockers in an order, and the first has to fall before the next.',
          ],
        },
        {
          id: 'damage',
          title: 'Damage to several blockers',
          supersedes: 'damage-2025',
          activeFrom: '2026-01-01',
          paragraphs: ['The attacker divides the damage among the blockers in any way.'],
        },
      ],
    },
    {
      id: 'end',
      title: 'How it ends',
      tone: 'gold',
      sections: [
        {
          id: 'losing',
          title: 'Losing',
          paragraphs: ['You lose with no life left, or when you have to draw from an empty library.'],
        },
        {
          id: 'disputes',
          title: 'When you don’t agree',
          paragraphs: [
            'Go back to the last moment that both of you remember. In tournaments, call the host.',
          ],
        },
      ],
    },
  ],
});
