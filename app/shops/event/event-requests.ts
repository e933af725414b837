import { HeroNames } from '#shared/api/encyclopedia';
import { EventCounts, EventRegistration, PublicEventDetail } from '#shared/api/shop-events';
import { nothing, record } from '#shared/lib/reading';
import { callService, FailedCall } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { type AnswerCache, cachedRequest } from '../../core/async/cached-request';
import { NETWORK_ERROR } from '../network-error';

const part = encodeURIComponent;

/** Returns null if there is no event with this id. */
export async function fetchEvent(id: string, signal?: AbortSignal): Promise<PublicEventDetail | null> {
  try {
    const detail = await callService(`/api/events/${part(id)}`, PublicEventDetail, { signal });
    return { ...detail, event: { ...detail.event, id } };
  } catch (error) {
    if (error instanceof FailedCall && error.status === 404) return null;
    throw error;
  }
}

/** Some answers have only `event.shopId` instead of a `shop`. */
const pathOf = ({ event, shop }: PublicEventDetail) =>
  `/api/shops/${part(shop.id || event.shopId)}/events/${part(event.id)}`;

export function register(
  detail: PublicEventDetail,
  wish: { displayName: string; note?: string },
): Promise<EventRegistration> {
  return callService(`${pathOf(detail)}/register`, EventRegistration, {
    ...jsonRequest('POST', wish),
    failure: 'Event full — could not register.',
    noAnswer: NETWORK_ERROR,
  });
}

export function cancelRegistration(detail: PublicEventDetail): Promise<unknown> {
  return callService(`${pathOf(detail)}/my-registration`, nothing, { method: 'DELETE' });
}

/** Number of registrations that are waiting for approval. */
export async function countPending(shopId: string, eventId: string): Promise<number> {
  const path = `/api/shops/${part(shopId)}/events/${part(eventId)}/registrations`;
  return (await callService(path, record({ counts: EventCounts }))).counts.pending ?? 0;
}

const heroNames: AnswerCache<Readonly<Record<string, string>>> = new Map();

/** Hero slug → name. Requested only once; if that fails the map is empty and the slugs are shown. */
export function fetchHeroNames(): Promise<Readonly<Record<string, string>>> {
  return cachedRequest(heroNames, 'names', Infinity, () =>
    callService('/api/encyclopedia/names', HeroNames, { via: fetch }).then(
      ({ names }) => Object.fromEntries(names.map(({ slug, name }) => [slug, name])),
      () => ({}),
    ),
  );
}
