/*
 * Lists the packs on offer, each with its description and its files ready in memory. The Dice
 * Throne pack is put together from the hero roster, the other two hold nothing but their rulebook.
 * All of it is built once, when the module is loaded.
 */
import type { OfferedPack } from '#shared/api/packs';
import { HERO_ROSTER } from '#shared/codex/roster';
import { portraitFile } from '../hero-images/portraits';
import { RULEBOOKS } from '../rules/rulebooks';
import { drawTable } from './draw-table';
import { arkivaneEntry, heroRecord } from './hero-files';
import type { PackFiles } from './pack-archive';

/**
 * The two sizes are left out of the type, so an entry here doesn't state them.
 */
interface PublishedPack extends Omit<OfferedPack, 'size' | 'imagesSize'> {
  /**
   * Keyed by the path inside the pack.
   */
  files: PackFiles;
}

/**
 * A new hero in the roster reaches the records, the advice, the portraits and the summary without
 * a change here. The portrait keys repeat the path that heroRecord writes into images.portrait, so
 * the two must change together.
 */
export const PUBLISHED_PACKS: readonly PublishedPack[] = [
  {
    id: 'dice-throne',
    name: 'Dice Throne',
    version: '1.0.0',
    gameType: 'DICE_THRONE',
    description: 'Every hero with a portrait, a way to play and somebody to beat, and a short rulebook.',
    summary: `${HERO_ROSTER.length} heroes`,
    credit: 'Made up for the local service.',
    files: {
      'characters.json': HERO_ROSTER.map(heroRecord),
      'arkivane.json': Object.fromEntries(HERO_ROSTER.map((hero) => [hero.slug, arkivaneEntry(hero)])),
      'rules.json': RULEBOOKS.DICE_THRONE,
      'backgrounds/table.svg': drawTable(),
      ...Object.fromEntries(
        HERO_ROSTER.map((hero) => [`images/${hero.slug}/portrait.jpg`, portraitFile(hero)]),
      ),
    },
  },
  {
    id: 'mtg',
    name: 'Magic: The Gathering',
    version: '1.0.0',
    gameType: 'MTG',
    description: 'What you need to know to play with your own cards in front of a camera.',
    files: { 'rules.json': RULEBOOKS.MTG },
  },
  {
    id: 'lorcana',
    name: 'Disney Lorcana',
    version: '1.0.0',
    gameType: 'LORCANA',
    description: 'Ink, quests and challenges, told in a minute.',
    files: { 'rules.json': RULEBOOKS.LORCANA },
  },
];
