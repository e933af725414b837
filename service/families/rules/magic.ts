/*
 * Holds the written rules of Magic as chapters with nested sections, which rulebook turns into the
 * flat document that the rules route and the pack use.
 */
import { rulebook } from './rulebook';

/**
 * Chapters and sections keep the order they are written in: opening-hand, paying-for-it, lands,
 * answering. What stands under more becomes a section of its own at depth 1, with the id of the
 * section around it as parentId, so changing 'opening-hand' changes that link too.
 */
export const MAGIC_RULES = rulebook({
  name: 'Magic: The Gathering',
  version: '1.0',
  meta: { tagline: 'Lands pay for spells, and spells take the other side from 20 life to none.' },
  chapters: [
    {
      id: 'start',
      title: 'Getting started',
      tone: 'cyan',
      sections: [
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
      ],
    },
    {
      id: 'play',
      title: 'Playing',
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
        },
      ],
    },
  ],
});
