/**
 * What chat masks, in the order in which the words are tried. Words that players also need for their games stay out
 * (a bastard sword, a chink in the armour), and so do those whose look-alikes read as a number.
 */
export const PROFANITY_WORDS = [
  'fuck',
  'motherfuck',
  'clusterfuck',
  'shit',
  'bullshit',
  'dipshit',
  'bitch',
  'cunt',
  'twat',
  'dick',
  'prick',
  'crap',
  'cocksucker',
  'asshole',
  'arsehole',
  'dumbass',
  'wank',
  'douche',
  'bollocks',

  'cock',
  'pussy',
  'slut',
  'dildo',
  'blowjob',

  'nigger',
  'nigga',
  'faggot',
  'fag',
  'poofter',
  'tranny',
  'shemale',
  'retard',
  'spic',
  'wetback',
  'beaner',
  'jigaboo',
  'kike',
  'sandnigger',
  'raghead',
  'towelhead',
] as const;

export type ProfanityWord = (typeof PROFANITY_WORDS)[number];

/** The endings with which a word is masked too. */
export const PROFANITY_SUFFIXES = [
  's',
  'es',
  'ed',
  'er',
  'ers',
  'ing',
  'in',
  'y',
  'ty',
  'py',
  'ier',
  'iest',
  'head',
  'bag',
  'bags',
] as const;

/**
 * Words with endings of their own. The usual ones would also hit cocked dice, the game craps, a pricked finger and
 * spicy food.
 */
export const PROFANITY_SUFFIX_OVERRIDES: Readonly<Partial<Record<ProfanityWord, readonly string[]>>> = {
  dick: ['s', 'head', 'heads'],
  crap: ['py', 'ping', 'ped'],
  prick: ['s'],
  twat: ['s'],
  cock: ['s'],
  dildo: ['s'],
  fag: ['s'],
  poofter: ['s'],
  spic: ['s'],
  wetback: ['s'],
  jigaboo: ['s'],
  kike: ['s'],
  sandnigger: ['s'],
};
