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

/** A player's public record of games played. */

/** Services use different field names for the hero; `heroOfRecord` reads both. */
export const ProfileHero = where(
  record({
    slug: optional(id),
    characterSlug: optional(id),
    name: optional(filledText),
    characterName: optional(filledText),
    wins: number,
    /** Not sent by every service. */
    losses: optional(number),
  }),
  ({ slug, characterSlug }) => Boolean(slug ?? characterSlug),
);
export type ProfileHero = Read<typeof ProfileHero>;

export function heroOfRecord({ slug, characterSlug, name, characterName }: ProfileHero) {
  const key = slug ?? characterSlug ?? '';
  return { slug: key, name: name ?? characterName ?? key };
}

/** A missing figure is shown as unknown. */
const ToldResults = { gamesPlayed: optional(number), wins: optional(number), losses: optional(number) };

/** GET `/api/players/<id>/profile`. Maps have game types as keys. */
export const PlayerProfileSummary = record({
  displayName: text,
  avatarUrl: orNull(picture),
  region: orNull(text),
  ratings: optional(map(number)),
  /** Used if the service sends no `ratings`. */
  skillRatings: map(number),
  /** Ranks on the leaderboards. */
  ranks: map(number),
  byGame: map(record({ ...ToldResults, gamesPlayed: number })),
  byGameSurfaces: map(SurfaceCounts),
  topCharacters: list(ProfileHero),
  achievements: list(record({ key: id, name: text })),
  /** All games combined. `winRate` is between 0 and 1. */
  stats: orNull(record({ ...ToldResults, winRate: orNull(number) })),
  tournaments: orNull(
    record({ attended: optional(number), topEight: optional(number), won: optional(number) }),
  ),
  counts: orNull(record({ friends: number, houses: number, events: number })),
  collectionCount: orNull(number),
  /** The player's decks and collection are hidden from the viewer. */
  collectionPrivate: flag,
  tags: orNull(list(text)),
  links: orNull(map(text)),
});
export type PlayerProfileSummary = Read<typeof PlayerProfileSummary>;
