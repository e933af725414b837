import {
  filledText,
  id,
  list,
  map,
  number,
  optional,
  orNull,
  type Read,
  record,
  text,
  where,
} from '#shared/lib/reading';

/** What a player has played, as everybody may see it. */

const WinLoss = record({ gamesPlayed: number, wins: number, losses: number });

/** The service names heroes in two ways; `heroOfRecord` reads both. */
export const HeroRecord = where(
  record({
    slug: optional(id),
    characterSlug: optional(id),
    name: optional(filledText),
    characterName: optional(filledText),
    wins: number,
    losses: number,
  }),
  ({ slug, characterSlug }) => Boolean(slug ?? characterSlug),
);
export type HeroRecord = Read<typeof HeroRecord>;

export function heroOfRecord({ slug, characterSlug, name, characterName }: HeroRecord) {
  const key = slug ?? characterSlug ?? '';
  return { slug: key, name: name ?? characterName ?? key };
}

/** GET `/api/players/<id>/profile`. Maps are by game type. */
export const PlayerProfileSummary = record({
  displayName: text,
  avatarUrl: orNull(text),
  region: orNull(text),
  ratings: optional(map(number)),
  /** Where older players still have their ratings. */
  skillRatings: map(number),
  /** On the leaderboards. */
  ranks: map(number),
  byGame: map(WinLoss),
  byGameSurfaces: map(record({ online: WinLoss, throne_room: WinLoss, casual: WinLoss })),
  topCharacters: list(HeroRecord),
  achievements: list(record({ key: id, name: text })),
});
export type PlayerProfileSummary = Read<typeof PlayerProfileSummary>;
