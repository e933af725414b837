import {
  filledText,
  flag,
  id,
  list,
  map,
  number,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
  where,
} from '#shared/lib/reading';
import { SurfaceCounts } from './stats';

/** What a player has played, as everybody may see it. */

/** The service names heroes in two ways; `heroOfRecord` reads both. */
export const HeroRecord = where(
  record({
    slug: optional(id),
    characterSlug: optional(id),
    name: optional(filledText),
    characterName: optional(filledText),
    wins: number,
    /** Not every service counts them. */
    losses: optional(number),
  }),
  ({ slug, characterSlug }) => Boolean(slug ?? characterSlug),
);
export type HeroRecord = Read<typeof HeroRecord>;

export function heroOfRecord({ slug, characterSlug, name, characterName }: HeroRecord) {
  const key = slug ?? characterSlug ?? '';
  return { slug: key, name: name ?? characterName ?? key };
}

/** What the service doesn't tell is shown as unknown. */
const ToldResults = { gamesPlayed: optional(number), wins: optional(number), losses: optional(number) };

/** GET `/api/players/<id>/profile`. Maps are by game type. */
export const PlayerProfileSummary = record({
  displayName: text,
  avatarUrl: orNull(picture),
  region: orNull(text),
  ratings: optional(map(number)),
  /** Where older players still have their ratings. */
  skillRatings: map(number),
  /** On the leaderboards. */
  ranks: map(number),
  byGame: map(record({ ...ToldResults, gamesPlayed: number })),
  byGameSurfaces: map(SurfaceCounts),
  topCharacters: list(HeroRecord),
  achievements: list(record({ key: id, name: text })),
  /** Of all games together; the win rate goes from 0 to 1. */
  stats: orNull(record({ ...ToldResults, winRate: orNull(number) })),
  tournaments: orNull(
    record({ attended: optional(number), topEight: optional(number), won: optional(number) }),
  ),
  counts: orNull(record({ friends: number, houses: number, events: number })),
  collectionCount: orNull(number),
  /** The player hides decks and collection from the one who asks. */
  collectionPrivate: flag,
  tags: orNull(list(text)),
  links: orNull(map(text)),
});
export type PlayerProfileSummary = Read<typeof PlayerProfileSummary>;
