/*
 * Describes the rules of Dice Throne as data and hands them to rulebook. The number of heroes and
 * the index of their names come from the roster, so a new hero appears in both without a change
 * here. The rest is fixed text, arranged in chapters, sections and further details inside a
 * section.
 */
import { HERO_ROSTER } from '#shared/codex/roster';
import { rulebook } from './rulebook';

/**
 * The rule for heroes who fall together is there twice under the same title. 'ties' has an
 * activeUntil and 'ties-2026' an activeFrom on the same day, so whoever moves one date has to move
 * the other. The newer section also names the older one in supersedes, which means that renaming
 * 'ties' needs a change there too. In heroIndex the hero's name is the key: if two heroes had the
 * same name, only the slug of the later one would remain.
 */
export const DICE_THRONE_RULES = rulebook({
  name: 'Dice Throne',
  version: '1.0',
  meta: {
    tagline: 'Roll, keep what you like, and let the other side deal with it.',
    facts: [
      { value: '2–4', label: 'Players', icon: 'players' },
      { value: '30 min', label: 'A match', icon: 'clock' },
      { value: HERO_ROSTER.length, label: 'Heroes', icon: 'hero' },
    ],
    coreLoop: [
      { title: 'Collect', desc: 'Draw a card and take a combat point.' },
      { title: 'Prepare', desc: 'Play upgrades and other cards.' },
      { title: 'Roll', desc: 'Up to three rolls, keeping the dice you like.' },
      { title: 'Fight', desc: 'Use one ability; the other side defends.' },
    ],
    contents: [
      { label: '5 dice', detail: 'of your hero' },
      { label: '1 deck', detail: 'of your hero’s cards' },
    ],
  },
  heroIndex: Object.fromEntries(HERO_ROSTER.map(({ name, slug }) => [name, slug])),
  chapters: [
    {
      id: 'table',
      title: 'Your table',
      tone: 'cyan',
      sections: [
        {
          id: 'camera',
          title: 'What the camera sees',
          paragraphs: ['Your dice, your board and everything on it stay in the picture for the whole match.'],
          more: [
            {
              id: 'cocked-dice',
              title: 'Dice that lean or hide',
              paragraphs: ['A die that does not lie flat in the picture is rolled again.'],
            },
          ],
        },
        {
          id: 'health',
          title: 'Health',
          paragraphs: ['You start with 50 health and can never have more than 10 above that.'],
        },
      ],
    },
    {
      id: 'turn',
      title: 'A turn',
      tone: 'gold',
      sections: [
        {
          id: 'rolling',
          title: 'Rolling',
          paragraphs: [
            'Roll all five dice. Twice after that you may roll as many of them again as you like.',
          ],
        },
        {
          id: 'damage',
          title: 'Damage',
          paragraphs: [
            'Say what your ability does. Your opponent rolls a defence, and both of you agree on the number before it counts.',
          ],
          more: [
            {
              id: 'undefendable',
              title: 'Undefendable damage',
              paragraphs: ['No defence is rolled against it, but cards and status effects still help.'],
            },
          ],
        },
        {
          id: 'ties',
          title: 'Falling together',
          activeUntil: '2026-01-01',
          paragraphs: ['When both heroes fall at once, the match is played again.'],
        },
        {
          id: 'ties-2026',
          title: 'Falling together',
          supersedes: 'ties',
          activeFrom: '2026-01-01',
          paragraphs: ['When both heroes fall at once, the match is a draw.'],
        },
      ],
    },
  ],
});
