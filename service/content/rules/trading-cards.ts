/*
 * Holds the written rules of five card games and builds each into a finished document once, as the
 * module loads. Every book is a nested literal that rulebook flattens into one list of sections,
 * rendering paragraphs and points to HTML and search text on the way. The order of the literals is
 * therefore the order in which sections are listed. All five end one of their chapters with the
 * same section about playing on camera.
 */
import { rulebook } from './rulebook';

/**
 * One object serves all five books. That works because rulebook spreads it into a new section each
 * time and adds the place there: its chapterId is "start" for Pokémon, "round" for Star Wars and
 * "turn" for the other three. The id "camera" stays the same, so a second use within one book
 * would give two sections the same id.
 */
const ON_CAMERA = {
  id: 'camera',
  title: 'On camera',
  paragraphs: ['Say aloud what you do, and leave the other side a moment to answer.'],
};

/**
 * Two chapters become one list: setup and camera with chapterId "start", then before-attacking,
 * attacking and winning with "turn", all at depth 0. The paragraph that ends in "in any order:"
 * relies on points being rendered below the paragraphs.
 */
export const POKEMON_RULES = rulebook({
  name: 'Pokémon',
  version: '1.0',
  meta: { tagline: 'Six prize cards, and each knock-out takes one of them.' },
  chapters: [
    {
      id: 'start',
      title: 'Before the first turn',
      tone: 'gold',
      sections: [
        {
          id: 'setup',
          title: 'Setting up',
          paragraphs: [
            'Shuffle 60 cards and draw seven. A hand without a basic Pokémon is shown and drawn anew.',
          ],
          points: [
            'One basic Pokémon goes to the active spot, up to five more to the bench.',
            'The next six cards lie face down as your prizes.',
          ],
        },
        ON_CAMERA,
      ],
    },
    {
      id: 'turn',
      title: 'A turn',
      tone: 'cyan',
      sections: [
        {
          id: 'before-attacking',
          title: 'Before you attack',
          paragraphs: ['Draw a card. Then, in any order:'],
          points: [
            'attach one energy',
            'evolve Pokémon that were in play before this turn',
            'play items, and one supporter',
            'retreat once',
          ],
        },
        {
          id: 'attacking',
          title: 'Attacking',
          paragraphs: ['An attack ends your turn. Whoever begins the game doesn’t attack in the first one.'],
        },
        {
          id: 'winning',
          title: 'Winning',
          paragraphs: [
            'Take your last prize, or leave the other side without a Pokémon in play or a card to draw.',
          ],
        },
      ],
    },
  ],
});

/**
 * Four written sections become five: phases, first-turn, summoning, chains, camera. Only
 * first-turn has depth 1, with "phases" as its parentId, and it takes over the chapterId "turn".
 */
export const YUGIOH_RULES = rulebook({
  name: 'Yu-Gi-Oh!',
  version: '1.0',
  meta: { tagline: 'From 8000 life points to none, usually all at once.' },
  chapters: [
    {
      id: 'turn',
      title: 'A turn',
      tone: 'gold',
      sections: [
        {
          id: 'phases',
          title: 'Phases',
          paragraphs: ['Draw, stand by, main phase, battle, a second main phase, end.'],
          more: [
            {
              id: 'first-turn',
              title: 'The first turn',
              paragraphs: ['Whoever begins neither draws nor battles in it.'],
            },
          ],
        },
        {
          id: 'summoning',
          title: 'Summoning',
          paragraphs: [
            'One monster a turn comes the normal way. Levels 5 and 6 need a tribute, higher ones two. Special summons have no limit but their texts.',
          ],
        },
        {
          id: 'chains',
          title: 'Chains',
          paragraphs: ['Answers pile up on each other, and the last one happens first.'],
        },
        ON_CAMERA,
      ],
    },
  ],
});

/**
 * The ids "turn" and "winning" also occur in the Pokémon book, which is fine as each book is a
 * document of its own. The text of counters isn't part of the searchText of attacks, its parent:
 * the word "blocker" is found in the subsection only.
 */
export const ONE_PIECE_RULES = rulebook({
  name: 'One Piece',
  version: '1.0',
  meta: { tagline: 'A leader, a crew, and ten DON!! cards to share out.' },
  chapters: [
    {
      id: 'turn',
      title: 'A turn',
      tone: 'magenta',
      sections: [
        {
          id: 'don',
          title: 'DON!! cards',
          paragraphs: [
            'Take two each turn, or one in the very first. They pay for cards, or give 1000 power each to whom they are given.',
          ],
        },
        {
          id: 'attacks',
          title: 'Attacks',
          paragraphs: ['Rest your leader or a character to attack the other leader, or a character at rest.'],
          more: [
            {
              id: 'counters',
              title: 'Blockers and counters',
              paragraphs: [
                'A blocker may step in. Cards from the hand add their counter to the power of whoever is attacked.',
              ],
            },
          ],
        },
        {
          id: 'winning',
          title: 'Winning',
          paragraphs: ['Hit a leader who has no life cards left.'],
        },
        ON_CAMERA,
      ],
    },
  ],
});

/**
 * Nothing is nested here, so the four sections all have depth 0. The body of actions is one
 * paragraph and a list of four items, and its searchText is the same five texts joined by spaces.
 */
export const STAR_WARS_RULES = rulebook({
  name: 'Star Wars: Unlimited',
  version: '1.0',
  meta: { tagline: 'One action each, until both bases have had enough.' },
  chapters: [
    {
      id: 'round',
      title: 'A round',
      tone: 'cyan',
      sections: [
        {
          id: 'actions',
          title: 'Actions',
          paragraphs: ['You take turns with one action each, until both pass one after the other.'],
          points: [
            'play a card',
            'attack with a unit',
            'use an ability, or deploy your leader',
            'take the initiative, and pass for the rest of the round',
          ],
        },
        {
          id: 'regroup',
          title: 'Regrouping',
          paragraphs: ['Both draw two cards, may lay one down as a resource, and ready all they have.'],
        },
        {
          id: 'arenas',
          title: 'Ground and space',
          paragraphs: ['Units fight those in their own arena. The other base can be attacked from both.'],
        },
        ON_CAMERA,
      ],
    },
  ],
});

/**
 * The id "points" names a subsection of battlefields and has nothing to do with the points field,
 * which this book doesn't use. The list reads runes, battlefields, points, camera.
 */
export const RIFTBOUND_RULES = rulebook({
  name: 'Riftbound',
  version: '1.0',
  meta: { tagline: 'Battlefields bring points, and eight of them win a duel.' },
  chapters: [
    {
      id: 'turn',
      title: 'A turn',
      tone: 'green',
      sections: [
        {
          id: 'runes',
          title: 'Runes',
          paragraphs: [
            'Ready what you have, take two runes from their deck, and draw a card. Runes pay for cards.',
          ],
        },
        {
          id: 'battlefields',
          title: 'Battlefields',
          paragraphs: ['Units move from your base to a battlefield, and fight whoever is there.'],
          more: [
            {
              id: 'points',
              title: 'Points',
              paragraphs: [
                'You score when you conquer a battlefield, and again when you still hold it as your next turn begins.',
              ],
            },
          ],
        },
        ON_CAMERA,
      ],
    },
  ],
});
