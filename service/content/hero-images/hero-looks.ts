/*
 * Assigns each hero the parts that their bust is put together from. The portrait and the
 * silhouettes both look a hero up here by slug and hand the result to `drawBust`, so changing an
 * entry alters all drawings of that hero. Colours aren't part of a look; they come from the slug
 * and the set. The table is a record over all slugs, so a hero added to the roster doesn't compile
 * until they have a look.
 */
import type { HERO_ROSTER, HeroSlug } from '#shared/codex/roster';
import type { HeroLook } from './bust';

/**
 * One entry of the roster. Taking the type from the list itself keeps the two in step, and the
 * type-only import loads nothing at run time.
 */
export type DrawnHero = (typeof HERO_ROSTER)[number];

/**
 * Keeps the table to one short line for each hero. Without a third argument the back is 'nothing',
 * so look('topknot', 'robe') draws no shapes behind the shoulders. The parameter types come from
 * `HeroLook`, so a misspelt part is a type error.
 */
const look = (
  head: HeroLook['head'],
  shoulders: HeroLook['shoulders'],
  back: HeroLook['back'] = 'nothing',
): HeroLook => ({ head, shoulders, back });

/** Invented looks, put together from a few stock parts, so that they copy nobody's artwork. */
export const HERO_LOOKS: Readonly<Record<HeroSlug, HeroLook>> = {
  alchemist: look('broadHat', 'robe', 'flames'),
  artificer: look('mask', 'leather', 'staffs'),
  barbarian: look('horns', 'leather', 'swords'),
  'black-panther': look('crown', 'armour'),
  'black-widow': look('longHair', 'leather'),
  'captain-marvel': look('crown', 'cloak'),
  'cursed-pirate': look('broadHat', 'leather', 'swords'),
  cyclops: look('shortHair', 'cloak'),
  'dead-pool': look('hood', 'leather', 'swords'),
  'dr-strange': look('topknot', 'robe', 'staffs'),
  druid: look('antlers', 'cloak', 'thorns'),
  duelist: look('broadHat', 'armour', 'swords'),
  'forge-master': look('horns', 'armour', 'flames'),
  gambit: look('hood', 'cloak', 'staffs'),
  gunslinger: look('broadHat', 'cloak'),
  'headless-horseman': look('greatHelm', 'cloak', 'flames'),
  huntress: look('pointedEars', 'leather', 'swords'),
  'ice-man': look('crown', 'robe', 'thorns'),
  'jean-grey': look('mask', 'cloak'),
  krampus: look('antlers', 'leather', 'flames'),
  loki: look('hood', 'robe', 'staffs'),
  monk: look('topknot', 'robe'),
  'moon-elf': look('pointedEars', 'cloak', 'staffs'),
  'mystic-brawler': look('mask', 'robe', 'flames'),
  necromancer: look('hood', 'robe', 'thorns'),
  ninja: look('mask', 'leather', 'swords'),
  paladin: look('greatHelm', 'armour', 'wings'),
  'pale-lady': look('longHair', 'robe', 'thorns'),
  psylocke: look('hood', 'armour'),
  pyromancer: look('pointedHat', 'robe', 'flames'),
  raveness: look('hood', 'cloak', 'wings'),
  rogue: look('longHair', 'cloak'),
  samurai: look('crestedHelm', 'armour', 'swords'),
  santa: look('pointedHat', 'cloak'),
  'scarlet-witch': look('pointedHat', 'cloak', 'staffs'),
  seraph: look('halo', 'armour', 'wings'),
  'shadow-thief': look('hood', 'leather'),
  spiderman: look('shortHair', 'leather'),
  storm: look('halo', 'cloak'),
  'sun-elf': look('pointedEars', 'robe', 'flames'),
  tactician: look('crestedHelm', 'cloak', 'staffs'),
  thor: look('topknot', 'armour'),
  treant: look('antlers', 'robe', 'thorns'),
  'vampire-lord': look('crown', 'robe', 'wings'),
  wolverine: look('shortHair', 'leather', 'thorns'),
};
