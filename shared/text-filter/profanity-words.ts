/**
 * The masked words, in the order in which they are tried. Words with a meaning in games are left out ("bastard sword",
 * "a chink in the armour"), and so are those that look like numbers.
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

/** A word is also masked with one of these endings. */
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
 * Words with their own list of endings. With the default endings, they would also match "cocked dice", the game
 * "craps", "pricked" and "spicy".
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
