/*
 * Describes the rules of Disney Lorcana as data and hands them to rulebook, in a single chapter
 * with a tagline and no further facts.
 */
import { rulebook } from './rulebook';

/**
 * The word "dry" in the section on quests is explained by the detail 'drying' below it, so the two
 * texts should change together.
 */
export const LORCANA_RULES = rulebook({
  name: 'Disney Lorcana',
  version: '1.0',
  meta: { tagline: 'Nobody is knocked out: the first with 20 lore wins.' },
  chapters: [
    {
      id: 'play',
      title: 'Playing',
      tone: 'green',
      sections: [
        {
          id: 'ink',
          title: 'Ink',
          paragraphs: [
            'Once in a turn you may show a card and lay it face down. It pays for others from now on.',
          ],
        },
        {
          id: 'quests',
          title: 'Quests and challenges',
          paragraphs: [
            'A character that is dry can quest for lore, or challenge somebody who has already acted.',
          ],
          more: [
            {
              id: 'drying',
              title: 'Drying',
              paragraphs: ['A character is dry when it has been in play since your turn began.'],
            },
          ],
        },
      ],
    },
  ],
});
