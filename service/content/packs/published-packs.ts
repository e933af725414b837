/*
 * Lists what the service offers for download and what goes into each archive. The data for Dice
 * Throne is put together from the roster while the module loads: records, advice and portraits for
 * each hero, along with a rulebook and a table picture. Other packs bring just a rulebook or no
 * files at all. The packs service turns each item into an archive and an offer.
 */
import type { OfferedPack } from '#shared/api/packs';
import { HERO_ROSTER } from '#shared/codex/roster';
import { portraitFile } from '../hero-images/portraits';
import { RULEBOOKS } from '../rules/rulebooks';
import { drawTable } from './draw-table';
import { arkivaneEntry, heroRecord } from './hero-files';
import type { PackFiles } from './pack-archive';

/**
 * The two sizes are left out because they are not known until the archive has been built.
 * Everything except files ends up in the public offer, so a field added here becomes visible to
 * clients.
 */
interface PublishedPack extends Omit<OfferedPack, 'size' | 'imagesSize'> {
  /**
   * Paths inside the archive. An empty object is fine: the archive then holds nothing but the
   * manifest that is added when it is built.
   */
  files: PackFiles;
}

/**
 * Each id has to be unique, since a download takes the first match. The image paths repeat the
 * pattern that heroRecord writes into the records, so the two must change together. map passes
 * heroRecord an index as well, which it ignores as long as it has a single parameter.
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
  {
    id: 'pokemon-tcg',
    name: 'Pokémon TCG',
    version: '1.0.0',
    gameType: 'POKEMON_TCG',
    description: 'Six prize cards, two piles and room for a bench: how to lay them out for the camera.',
    files: {},
  },
  {
    id: 'yugioh',
    name: 'Yu-Gi-Oh!',
    version: '1.0.0',
    gameType: 'YU_GI_OH',
    description: 'For monsters in a row, and for cards that lie face down until it hurts.',
    files: {},
  },
  {
    id: 'onepiece',
    name: 'One Piece Card Game',
    version: '1.0.0',
    gameType: 'ONE_PIECE_TCG',
    description: 'Keep your leader, your crew and what pays for them apart on the table.',
    files: {},
  },
  {
    id: 'swu',
    name: 'Star Wars: Unlimited',
    version: '1.0.0',
    gameType: 'STAR_WARS_UNLIMITED',
    description: 'Two arenas, two bases, and one action at a time.',
    files: {},
  },
  {
    id: 'riftbound',
    name: 'Riftbound',
    version: '1.0.0',
    gameType: 'RIFTBOUND',
    description: 'Battlefields in the middle, runes at your side, and points for whoever holds on.',
    files: {},
  },
];
