/*
 * Keeps all player records in memory by id and fills them during setup with the cast and the
 * regulars. Other code holds on to the record objects themselves, in matches and tournament seats
 * for example, so a record is changed in place and never swapped for another. Erasing depends on
 * this: it blanks the record, then calls every function registered through onErased, so that the
 * other families drop what they store.
 */
import { createHash, randomBytes, randomUUID } from 'node:crypto';
import type { PlayerRecord, PlayerSummary } from '#shared/api/players';
import { HERO_ROSTER } from '#shared/codex/roster';
import { DAY_MS } from '#shared/lib/dates';
import { DEFAULT_COSMETICS } from '#shared/profile/cosmetics';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { uploads } from '../core/uploads';
import { FIRST_RATING } from '../matches/ratings';
import { drawPiece, type Piece } from './draw-piece';
import { isErased, markErased } from './erased-players';
import { regulars } from './regulars';

export function summaryOf({ id, displayName, avatarUrl }: PlayerRecord): PlayerSummary {
  return { id, displayName, avatarUrl };
}

/** The sample players that other sample data refers to by name. */
export type Cast = ReturnType<typeof players>['cast'];

type NewPlayer = Partial<PlayerRecord> & Pick<PlayerRecord, 'displayName'>;

/** All players, with or without an account. */
export function players({ use }: Ground) {
  const { now } = use(clock);
  const { remove, storeDrawing } = use(uploads);
  const records = new Map<string, PlayerRecord>();
  // A set, so that a function registered twice runs once.
  const whenErased = new Set<(player: PlayerRecord) => void>();

  // Given fields come last and replace the defaults whole: cosmetics passed in are not merged with
  // the default ones. The defaults are copied, so that records do not share one object. Because
  // erase also builds on this, a field of the record without a default here would survive an
  // erasure.
  const newRecord = (fields: NewPlayer): PlayerRecord => ({
    id: randomUUID(),
    avatarUrl: null,
    bio: null,
    eloRating: FIRST_RATING,
    skillRatings: {},
    cosmetics: { ...DEFAULT_COSMETICS },
    collection: [],
    collectionDates: {},
    createdAt: now().toISOString(),
    tagline: null,
    location: null,
    links: {},
    tags: [],
    bannerKey: null,
    shareDecksCollection: false,
    isSample: false,
    collectionPrivate: false,
    ...fields,
  });

  function add(fields: NewPlayer): PlayerRecord {
    const record = newRecord(fields);
    records.set(record.id, record);
    return record;
  }

  /**
   * Derives the id from the name, because clients store data on the device by player id, and it must still match after
   * the service restarts.
   */
  function seed(fields: NewPlayer): PlayerRecord {
    const digits = createHash('sha256').update(fields.displayName).digest('hex');
    // Shapes the first 32 hex digits like a version 4 UUID, replacing the 13th with 4 and the 17th
    // with 8. Digits starting 0123456789abcdef0123456789abcdef give
    // 01234567-89ab-4def-8123-456789abcdef. Changing a sample player's name changes the id, and
    // two equal names would end up as one entry in the map.
    const id = digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12}).*$/, '$1-$2-4$3-8$4-$5');
    return add({ id, ...fields });
  }

  /**
   * Replaces the player's record with an empty one under a random name, so that matches and rankings that refer to it
   * stay valid.
   */
  function erase(player: PlayerRecord): void {
    // Taken out before the record is overwritten, since the picture can only be removed while its
    // address is known.
    const { id, createdAt, avatarUrl } = player;
    if (avatarUrl) remove(avatarUrl);
    const displayName = `deleted_${randomBytes(4).toString('hex')}`;
    // Overwrites the fields of the existing object, so that references to it and its mark as
    // erased stay valid. The id and creation date are carried over.
    Object.assign(markErased(player), newRecord({ id, createdAt, displayName }));
    // These functions receive the blanked record, so they must find their data by id or by the
    // object, not by the old name.
    for (const forget of whenErased) forget(player);
  }

  const daysAgo = (days: number) => new Date(now().getTime() - days * DAY_MS).toISOString();
  // The file is named after piece and hue, so each pair should belong to one player: erasing that
  // player removes the file.
  const portrait = (piece: Piece, hue: number) =>
    storeDrawing(`/uploads/portraits/${piece}-${hue}.svg`, drawPiece(piece, hue));
  // The pattern covers the whole set name, so that Season 10, for instance, would not match.
  const juniperHeroes = HERO_ROSTER.filter(({ set }) => /^Season [12]$/.test(set)).map(({ slug }) => slug);

  // Each seed call also adds its player to the records. The last one is only marked as erased, not
  // passed to erase, because it has no picture or other data to remove and should keep its fixed
  // name.
  const cast = {
    juniper: seed({
      displayName: 'JuniperVale',
      avatarUrl: portrait('crown', 160),
      bio: 'Rolls first, reads the rules later. Owns more dice than socks.',
      eloRating: 1486,
      skillRatings: { DICE_THRONE: 1486, MTG: 1310 },
      cosmetics: { activePortraitBorder: 'glow-gold', activeHealColor: 'blue' },
      collection: juniperHeroes,
      collectionDates: Object.fromEntries(juniperHeroes.map((slug) => [slug, daysAgo(200)])),
      createdAt: daysAgo(400),
      tagline: 'Never trust a quiet table.',
      location: 'Lanternford',
      links: { twitch: 'junipervale', website: 'junipervale.example' },
      tags: ['strategy', 'competitive', 'teaching'],
      shareDecksCollection: true,
    }),
    newt: seed({ displayName: 'NewtAtDawn' }),
    marlo: seed({
      displayName: 'MarloTinderbox',
      avatarUrl: portrait('meeple', 28),
      bio: 'Keeps the kettle on at The Crooked Lantern.',
      createdAt: daysAgo(700),
    }),
    hollis: seed({ displayName: 'WardenHollis', avatarUrl: portrait('pawn', 220), createdAt: daysAgo(900) }),
    lou: seed({ displayName: 'LastCallLou', createdAt: daysAgo(90) }),
    otto: seed({
      displayName: 'OttoBramble',
      skillRatings: { DICE_THRONE: 1522, UNMATCHED: 1240 },
      avatarUrl: portrait('die', 340),
      eloRating: 1522,
      createdAt: daysAgo(365),
    }),
    saffron: seed({
      displayName: 'SaffronKnuckles',
      skillRatings: { DICE_THRONE: 1398 },
      avatarUrl: portrait('pawn', 44),
      eloRating: 1398,
      createdAt: daysAgo(250),
    }),
    pim: seed({
      displayName: 'PimTheUnlucky',
      skillRatings: { DICE_THRONE: 987 },
      eloRating: 987,
      createdAt: daysAgo(120),
    }),
    thistle: seed({
      displayName: 'ThistleAndToast',
      avatarUrl: portrait('meeple', 285),
      eloRating: 1275,
      createdAt: daysAgo(80),
    }),
    wren: seed({
      displayName: 'WrenOfTheNines',
      avatarUrl: portrait('crown', 12),
      bio: 'Has counted every card twice.',
      eloRating: 1604,
      skillRatings: { MTG: 1604, LORCANA: 1377 },
      createdAt: daysAgo(512),
    }),
    basil: seed({
      displayName: 'BasilCopperpot',
      avatarUrl: portrait('die', 120),
      eloRating: 1189,
      createdAt: daysAgo(33),
    }),
    fern: seed({
      displayName: 'FernAndFennel',
      avatarUrl: portrait('meeple', 95),
      eloRating: 1150,
      createdAt: daysAgo(61),
    }),
    /** An account that was deleted long ago. */
    gone: markErased(seed({ displayName: 'deleted_5eed1e55', createdAt: daysAgo(1000) })),
  };

  // Spreads the creation dates nine days apart: 410, 419 and 428 days ago for the first three.
  for (const [index, regular] of regulars().entries())
    seed({ ...regular, createdAt: daysAgo(410 + 9 * index) });

  const find = (id: string) => records.get(id) ?? null;

  /** The player with this id; refuses with 404 when there is none. */
  function existing(id: string): PlayerRecord {
    // Erased players are found as well, because old matches still lead to their ids. Callers that
    // must not accept them have to check for that.
    const player = find(id);
    if (!player) throw new Refusal(404, 'There is no such player.');
    return player;
  }

  return {
    cast,
    add,
    erase,
    /**
     * Registers a function that deletes what a family stores about an erased player. Every family that stores something
     * must do this.
     */
    onErased: (forget: (player: PlayerRecord) => void) => void whenErased.add(forget),
    // Gives a new array on each call, so callers may reorder it, but the records in it are the
    // shared originals.
    all: () => [...records.values()],
    /** All players except erased ones. */
    present: () => [...records.values()].filter((player) => !isErased(player)),
    find,
    existing,
  };
}
