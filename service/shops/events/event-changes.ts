/*
 * Checks the fields of an event request and turns them into changes that can be applied to an
 * event. `readEventChanges` does the main work for new and existing events alike: it refuses bad
 * values by throwing and converts local times to UTC. Nothing is written here; the caller receives
 * a partial event. The exported checks can also be used on their own.
 */
import { EVENT_TITLE_MAX, type EventBody, type EventErrorCode } from '#shared/api/shop-events';
import { normalizeAgenda } from '#shared/events/agenda';
import { isWholeBetween } from '#shared/lib/numbers';
import { isHttpUrl } from '#shared/lib/urls';
import { SHOP_GAME_NAME_MAX, SHOP_GAMES_MAX } from '#shared/shops/shop-games';
import { zonedWallToUtc } from '#shared/times/wall-times';
import { eventTimeZone } from '#shared/times/zones';
import { Refusal } from '../../core/refusal';
import { readTime } from '../../core/request-body';
import type { Shop, ShopEvent } from '../shop';

const SEATS_MAX = 999_999;

/** Fields that can't be changed on an event with a tournament, because the tournament defines them. */
const TOURNAMENT_MANAGED_FIELDS = [
  'format',
  'bannedHeroes',
  'bannedCards',
  'prizes',
  'capacity',
  'requireApproval',
] as const;

export function refuseEvent(status: 400 | 409, code: EventErrorCode): never {
  throw new Refusal(status, code);
}

/**
 * Compares with undefined, so sending null or an empty value for a managed field is refused too.
 */
export function requireUnmanaged(body: EventBody): void {
  if (TOURNAMENT_MANAGED_FIELDS.some((field) => body[field] !== undefined))
    refuseEvent(409, 'managed_by_tournament');
}

export function readTitle(given: string): string {
  const title = given.trim();
  if (title === '') throw new Refusal(400, 'Title is required.');
  if (title.length > EVENT_TITLE_MAX) {
    throw new Refusal(400, `Titles can be up to ${EVENT_TITLE_MAX} characters.`);
  }
  return title;
}

export function requireSoundGames(games: readonly string[]): void {
  if (games.length > SHOP_GAMES_MAX || games.some((name) => name.length > SHOP_GAME_NAME_MAX)) {
    throw new Refusal(400, 'Games list is too long.');
  }
}

function readTimes({ startLocal, endLocal }: EventBody, shop: Shop, event: ShopEvent | null) {
  // An edit that mentions neither time returns no dates, so the stored ones remain untouched.
  if (startLocal === undefined && endLocal === undefined && event) return {};
  // An existing event keeps being read in its own zone. A new one has none yet, so the shop
  // decides.
  const zone = eventTimeZone(event ?? {}, shop);
  const timeOf = (wall: string) => readTime(zonedWallToUtc(wall, zone));
  const startDate = startLocal === undefined ? event?.startDate : timeOf(startLocal);
  const endDate = endLocal === undefined ? (event?.endDate ?? null) : timeOf(endLocal);
  // A start is needed in every case. An end may be omitted, but one that was given must yield a
  // time.
  if (!startDate || (endLocal !== undefined && !endDate)) {
    throw new Refusal(400, 'Say when the event takes place.');
  }
  // Checks the combined result, not just the given fields. Moving only the start of a 19:00 to
  // 22:00 event to 22:30 is refused, because the stored end would come first.
  if (endDate && Date.parse(endDate) <= Date.parse(startDate)) {
    throw new Refusal(400, 'The end must be after the start.');
  }
  return { startDate, endDate };
}

/** Validates the fields of a request and converts them for the event. `event` is null for a new one. */
export function readEventChanges(body: EventBody, shop: Shop, event: ShopEvent | null): Partial<ShopEvent> {
  // Local times are converted separately by `readTimes`. `status` and `pendingTournament` are
  // dropped, so they can't be changed through this function.
  const { startLocal: _, endLocal: _end, status: _status, pendingTournament: _pending, ...fields } = body;
  const { title, agenda, games, signupUrl, imageUrl, capacity } = fields;
  if (signupUrl && !isHttpUrl(signupUrl)) {
    throw new Refusal(400, 'The sign-up link must start with http:// or https://.');
  }
  if (games) requireSoundGames(games);
  // Only our own uploads have a limited size, and everybody who searches for events loads this picture.
  if (imageUrl && !/^\/(?:uploads|assets)\//.test(imageUrl)) {
    throw new Refusal(400, 'That is no picture.');
  }
  // Null passes as "no limit", and 0 is a valid capacity.
  if (typeof capacity === 'number' && !isWholeBetween(capacity, 0, SEATS_MAX)) {
    throw new Refusal(400, 'Capacity must be a whole number, or blank for no limit.');
  }
  // The order matters: converted values must come after `fields` to replace the raw ones. An edit
  // without a title leaves it out, while a new event without one reaches `readTitle` as an empty
  // text and is refused.
  return {
    ...fields,
    ...readTimes(body, shop, event),
    ...((title !== undefined || !event) && { title: readTitle(title ?? '') }),
    ...(agenda && { agenda: normalizeAgenda(agenda) }),
  };
}
