/*
 * Records for each playable game where its card data comes from, how its images may be shown, and
 * which credit and legal notice go with them. The table is built once, when the module loads;
 * games without a card database get their entry from publisherSource, which takes label and
 * website from the game catalog. The functions at the end all go through cardDataSource, so an
 * unknown game behaves the same in each: no source, cards drawn as text, and empty strings for
 * credit and notice.
 */
import { TABLE } from '#shared/games/catalog';
import type { PlayableGameType } from '#shared/games/game-types';
import { ownValue } from '#shared/lib/records';

/**
 * Where card images come from: the Scryfall image service ("hotlink-scryfall"), the game's own pack and assets
 * ("self"), or nowhere ("text"), in which case cards are drawn as text.
 */
export type CardImageMode = 'hotlink-scryfall' | 'self' | 'text';

/**
 * One entry of the table. The credit names the source of the data, while the notice speaks for the
 * owner of the game; the two often name different parties, as with TCGdex and Nintendo.
 */
export interface CardDataSource {
  imageMode: CardImageMode;
  dataSource: { name: string; url: string; licence: string };
  credit: string;
  /** The trademark or fan-content notice that must accompany the data. */
  notice: string;
  /**
   * The type is the literal false, so no entry can switch a logo on unless this type is changed
   * first.
   */
  logo: false;
}

/** States that the game is a trademark of its owner and unaffiliated with this service. */
export function trademarkNotice(game: string, owner: string): string {
  // The name ends both sentences of the notice, and each adds its own dot. Without this step "Dice
  // Throne Inc." would end in two. Dots inside the name, as in "Bandai Co., Ltd.", stay.
  const name = owner.replace(/\.+$/, '');
  return `${game} is a trademark of ${name}. Quillmoor is not affiliated with, endorsed or sponsored by ${name}.`;
}

/** A game whose data comes from the publisher's website. */
function publisherSource(gameType: PlayableGameType, publisher: string): CardDataSource {
  // Runs while the table below is being built, so the game catalog must be loaded by then. An
  // import from the catalog back to this module could break that order.
  const { label, officialUrl } = TABLE[gameType];
  return {
    imageMode: 'text',
    dataSource: { name: publisher, url: officialUrl, licence: 'Publisher website' },
    credit: `${label} is published by ${publisher}`,
    notice: trademarkNotice(label, publisher),
    logo: false,
  };
}

/**
 * The Record type requires an entry for each PlayableGameType, so a new game doesn't compile
 * without a source. MTG and RIFTBOUND carry the wording of their publisher's fan-content policy in
 * place of the usual trademark notice. DICE_THRONE is the only game that shows its own images.
 */
export const CARD_DATA_SOURCES: Readonly<Record<PlayableGameType, CardDataSource>> = {
  MTG: {
    imageMode: 'hotlink-scryfall',
    dataSource: { name: 'Scryfall', url: 'https://scryfall.com', licence: 'Scryfall data policy' },
    credit: 'Card data and images courtesy of Scryfall (scryfall.com)',
    notice:
      'Quillmoor is unofficial Fan Content permitted under the Fan Content Policy. Not approved/endorsed by Wizards. Portions of the materials used are property of Wizards of the Coast. ©Wizards of the Coast LLC.',
    logo: false,
  },
  DICE_THRONE: {
    imageMode: 'self',
    dataSource: {
      name: 'Dice Throne Inc.',
      url: TABLE.DICE_THRONE.officialUrl,
      licence: 'Publisher-owned',
    },
    credit: 'Hero data © Dice Throne Inc.',
    notice: trademarkNotice('Dice Throne', 'Dice Throne Inc.'),
    logo: false,
  },
  POKEMON_TCG: {
    imageMode: 'text',
    dataSource: { name: 'TCGdex', url: 'https://tcgdex.dev', licence: 'MIT' },
    credit: 'Card data: TCGdex (tcgdex.dev), MIT licence',
    notice: trademarkNotice('Pokémon', 'Nintendo, Creatures Inc. and GAME FREAK inc.'),
    logo: false,
  },
  LORCANA: {
    imageMode: 'text',
    dataSource: { name: 'LorcanaJSON', url: 'https://lorcanajson.org', licence: 'MIT' },
    credit: 'Card data: LorcanaJSON (lorcanajson.org), MIT licence',
    notice: trademarkNotice('Disney Lorcana', 'Disney Enterprises, Inc. and Ravensburger AG'),
    logo: false,
  },
  ONE_PIECE_TCG: {
    imageMode: 'text',
    dataSource: { name: 'OPTCG API', url: 'https://optcgapi.com', licence: 'Community API' },
    credit: 'Card data: OPTCG API, kept by its community maintainers (optcgapi.com)',
    notice: trademarkNotice('One Piece Card Game', 'Bandai Co., Ltd.'),
    logo: false,
  },
  STAR_WARS_UNLIMITED: {
    imageMode: 'text',
    dataSource: { name: 'SWU-DB', url: 'https://www.swu-db.com', licence: 'Community database' },
    credit: 'Card data: SWU-DB (www.swu-db.com)',
    notice: trademarkNotice('Star Wars: Unlimited', 'Fantasy Flight Games and Lucasfilm Ltd.'),
    logo: false,
  },
  YU_GI_OH: {
    imageMode: 'text',
    dataSource: { name: 'YGOPRODeck', url: 'https://ygoprodeck.com', licence: 'Community API' },
    credit: 'Card data: YGOPRODeck (ygoprodeck.com)',
    notice: trademarkNotice('Yu-Gi-Oh!', 'Konami Digital Entertainment'),
    logo: false,
  },
  RIFTBOUND: {
    imageMode: 'text',
    dataSource: { name: 'Riftcodex', url: 'https://riftcodex.com', licence: 'Community API' },
    credit: 'Card data: Riftcodex (riftcodex.com)',
    notice:
      'Quillmoor was created under Riot Games\' "Legal Jibber Jabber" policy using assets owned by Riot Games. Riot Games does not endorse or sponsor this project.',
    logo: false,
  },
  ALPHA_STRIKE: publisherSource('ALPHA_STRIKE', 'Catalyst Game Labs'),
  HEAVY_GEAR_BLITZ: publisherSource('HEAVY_GEAR_BLITZ', 'Dream Pod 9'),
  WARHAMMER_40K: publisherSource('WARHAMMER_40K', 'Games Workshop'),
  STARCRAFT_TMG: publisherSource('STARCRAFT_TMG', 'Blizzard Entertainment'),
  STARGRAVE: publisherSource('STARGRAVE', 'Osprey Games'),
  STAR_WARS_LEGION: publisherSource('STAR_WARS_LEGION', 'Atomic Mass Games / Lucasfilm'),
  KAPOW: publisherSource('KAPOW', 'Wise Wizard Games'),
  MARVEL_DICE_MASTERS: publisherSource('MARVEL_DICE_MASTERS', 'WizKids'),
  SUMMONER_WARS_2E: publisherSource('SUMMONER_WARS_2E', 'Plaid Hat Games'),
  SKULK_HOLLOW: publisherSource('SKULK_HOLLOW', 'Pencil First Games'),
  UNMATCHED: publisherSource('UNMATCHED', 'Restoration Games'),
};

/**
 * Takes the key exactly as the table spells it: "MTG" is found, "mtg" gives null. The result is
 * the shared entry and not a copy, so callers must not change it.
 */
export function cardDataSource(gameType: unknown): CardDataSource | null {
  return ownValue(CARD_DATA_SOURCES, gameType) ?? null;
}

/**
 * Text is the fallback because it needs no image source at all.
 */
export function cardImageMode(gameType: unknown): CardImageMode {
  return cardDataSource(gameType)?.imageMode ?? 'text';
}

/**
 * Returns an empty string and not null, so callers can join or print the result without a check.
 */
export function cardCreditLine(gameType: unknown): string {
  return cardDataSource(gameType)?.credit ?? '';
}

/**
 * Empty only for a game that is not in the table, as all entries have a notice.
 */
export function cardTrademarkNotice(gameType: unknown): string {
  return cardDataSource(gameType)?.notice ?? '';
}
