/*
 * Sends the deck requests to the server and checks the answers against schemas. The exported
 * functions all go through ask, which turns a failed call into a DeckRequestError with the status,
 * field errors and waiting time that a caller can show.
 */
import { DeckFacet } from '#shared/api/cards';
import { Deck, DeckList, type DeckRequest } from '#shared/api/decks';
import { list, nothing, type Read, type Schema } from '#shared/lib/reading';
import { isRecord } from '#shared/lib/records';
import { authedFetch } from '../../core/api/authed-fetch';
import { callService, FailedCall } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';

/** Thrown when loading or saving decks fails. */
export class DeckRequestError extends Error {
  override readonly name = 'DeckRequestError';
  /** Field of the editor → error text. */
  readonly fields: Readonly<Record<string, string>>;
  readonly status: number;
  /** In whole seconds. */
  readonly retryAfter: number | null;

  constructor(status: number, body: Record<string, unknown> = {}, waitHeader: string | null = null) {
    super(`Deck request failed (${status})`);
    this.status = status;
    // The body is unchecked server data, so anything but a record of strings is dropped here
    // instead of failing.
    const fields = isRecord(body.fields) ? Object.entries(body.fields) : [];
    this.fields = Object.fromEntries(
      fields.filter((field): field is [string, string] => typeof field[1] === 'string'),
    );
    // The body wins over the header. A header of '2.1' gives 3.
    this.retryAfter = secondsOf(body.retryAfter) ?? secondsOf(waitHeader);
  }
}

/** Accepts strings, too, because headers contain nothing else. */
function secondsOf(value: unknown): number | null {
  // A missing header is null, which Number turns into 0; the test below rejects it along with NaN,
  // so both mean no known wait.
  const seconds = Number(value);
  return Number.isFinite(seconds) && seconds > 0 ? Math.ceil(seconds) : null;
}

async function ask<S extends Schema>(path: string, schema: S, request?: RequestInit): Promise<Read<S>> {
  let waitHeader: string | null = null;
  // Notes the header on the way through, because the error caught below is only read for its
  // status and body. The variable belongs to one call, so parallel requests don't mix.
  async function via(url: string, options?: RequestInit): Promise<Response> {
    const response = await authedFetch(url, options);
    if (response.status === 429) waitHeader = response.headers.get('retry-after');
    return response;
  }
  try {
    return await callService(path, schema, { ...request, via });
  } catch (error) {
    if (error instanceof FailedCall) throw new DeckRequestError(error.status, error.body, waitHeader);
    // Other errors keep their type.
    throw error;
  }
}

/**
 * Encoding keeps an id with a slash within one path segment.
 */
const deckPath = (id: string) => `/api/decks/${encodeURIComponent(id)}`;

export const listDecks = (playerId: string) =>
  ask(`/api/decks?playerId=${encodeURIComponent(playerId)}`, DeckList);
export const createDeck = (deck: DeckRequest) => ask('/api/decks', Deck, jsonRequest('POST', deck));
export const updateDeck = (id: string, deck: DeckRequest) =>
  ask(deckPath(id), Deck, jsonRequest('PATCH', deck));
export const deleteDeck = (id: string) => ask(deckPath(id), nothing, { method: 'DELETE' });

/** The values of a facet in the card catalog, e.g. the colours that a deck can have. */
export async function fetchDeckFacetValues(slug: string, facetId: string): Promise<string[]> {
  const facets = await ask(`/api/tcg/${encodeURIComponent(slug)}/facets`, list(DeckFacet));
  const facet = facets.find(({ id }) => id === facetId);
  // An unknown facet looks to callers like a 404 from the server.
  if (!facet) throw new DeckRequestError(404);
  return facet.values.map(({ value }) => value);
}
