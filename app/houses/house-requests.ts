/*
 * Sends the changes a player makes to Houses, announcements and events, and keeps the House store
 * in step with them. The store is touched only after the service has agreed, so a refusal leaves
 * it as it was. After uploads, written announcements and event changes the affected part is loaded
 * again; after founding, leaving or deleting an announcement the store is changed directly.
 */
import {
  type AnnouncementChanges,
  House,
  JoinAnswer,
  type NewHouse,
  type NewHouseEvent,
  NewHouseEventAnswer,
} from '#shared/api/houses';
import { nothing, type Schema } from '#shared/lib/reading';
import { quietFetch } from '../core/api/authed-fetch';
import { callService } from '../core/api/call-service';
import { jsonRequest } from '../core/api/json-request';
import { housePath } from './house-path';
import { useHouseStore } from './house-store';

/** Uses `quietFetch`: errors are shown beside the button, so refusals open no prompt. */
function ask<S extends Schema>(
  path: string,
  answer: S,
  request: RequestInit & { failure: string; ignoresReason?: boolean; creates?: boolean },
) {
  // Set after the spread, so a request can't bring its own way of fetching.
  return callService(path, answer, { ...request, via: quietFetch });
}

/** The functions below reject with an error text that can be shown. */
const store = () => useHouseStore.getState();

export async function createHouse(house: NewHouse): Promise<House> {
  const founded = await ask('/api/groups', House, {
    ...jsonRequest('POST', house),
    failure: 'Failed to create house',
    creates: true,
  });
  // Adds what the list of the player's own Houses needs: the founder is its active owner, and the
  // pending count starts at 0. The caller gets the answer without these.
  const own = { ...founded, myRole: 'OWNER', myStatus: 'ACTIVE', pendingCount: 0 } as const;
  // A list that isn't loaded stays null. Starting one here would make the new House look like the
  // player's only one.
  useHouseStore.setState(({ mine }) => ({ mine: mine && [...mine, own] }));
  return founded;
}

/**
 * Puts the place into the query and the file into the body: { kind: 'event', eventId: 'e1' } for
 * House h1 gives /api/groups/h1/upload?kind=event&eventId=e1. No content type is given here,
 * because fetch derives it, with its boundary, from the FormData.
 */
async function upload(houseId: string, place: Record<string, string>, file: File): Promise<void> {
  const body = new FormData();
  body.set('file', file);
  const path = `${housePath(houseId, 'upload')}?${new URLSearchParams(place)}`;
  await ask(path, nothing, { method: 'POST', body, failure: 'Failed to upload image' });
}

/** "image" is the emblem, "banner" the picture behind the name. */
export async function uploadHouseImage(houseId: string, kind: 'image' | 'banner', file: File): Promise<void> {
  await upload(houseId, { kind }, file);
  // This also makes it the open House in the store, which drops the announcements and events of
  // another one.
  await store().loadHouse(houseId);
}

export async function uploadEventImage(houseId: string, eventId: string, file: File): Promise<void> {
  await upload(houseId, { kind: 'event', eventId }, file);
  await store().loadEvents(houseId);
}

/**
 * An empty code is treated like a missing one, so both send {}. The store isn't touched; the
 * caller gets the status to act on.
 */
export async function joinHouse(houseId: string, code?: string): Promise<JoinAnswer['status']> {
  const request = { ...jsonRequest('POST', code ? { code } : {}), failure: 'Failed to join house' };
  const { status } = await ask(housePath(houseId, 'join'), JoinAnswer, request);
  return status;
}

export async function leaveHouse(houseId: string): Promise<void> {
  const request = { method: 'DELETE', failure: 'Failed to leave house' };
  await ask(housePath(houseId, 'members', 'me'), nothing, request);
  // Reached only if the service has accepted the leaving. It also cancels a reload of the open
  // House that is still under way, which could bring it back.
  store().forgetHouse(houseId);
}

export async function postAnnouncement(houseId: string, announcement: AnnouncementChanges): Promise<void> {
  const request = {
    ...jsonRequest('POST', announcement),
    failure: 'Failed to post announcement',
    creates: true,
  };
  await ask(housePath(houseId, 'announcements'), nothing, request);
  // The new announcement appears in the store through this reload. If the reload fails, the old
  // list stays.
  await store().loadAnnouncements(houseId);
}

export async function editAnnouncement(
  houseId: string,
  id: string,
  changes: AnnouncementChanges,
): Promise<void> {
  const request = { ...jsonRequest('PATCH', changes), failure: 'Failed to edit announcement' };
  await ask(housePath(houseId, 'announcements', id), nothing, request);
  await store().loadAnnouncements(houseId);
}

export async function deleteAnnouncement(houseId: string, id: string): Promise<void> {
  const request = { method: 'DELETE', failure: 'Failed to delete announcement' };
  await ask(housePath(houseId, 'announcements', id), nothing, request);
  // Filters the list the store holds at this moment, not one from before the request, and keeps
  // null if none is loaded.
  useHouseStore.setState(({ announcements }) => ({
    announcements: announcements?.filter((one) => one.id !== id) ?? null,
  }));
}

/** Returns the id of the event, or null if the answer doesn't contain it. */
export async function createEvent(houseId: string, event: NewHouseEvent): Promise<string | null> {
  const request = { ...jsonRequest('POST', event), failure: 'Failed to create event', creates: true };
  const answer = await ask(housePath(houseId, 'events'), NewHouseEventAnswer, request);
  // Awaited before the id is returned, so the caller continues only when the reload is over.
  await store().loadEvents(houseId);
  return answer.event?.id ?? null;
}

export async function registerForEvent(houseId: string, eventId: string): Promise<void> {
  const request = { method: 'POST', failure: 'Failed to register' };
  await ask(housePath(houseId, 'events', eventId, 'register'), nothing, request);
  await store().loadEvents(houseId);
}

/**
 * Uses the same path as registering; only the method tells them apart.
 */
export async function unregisterFromEvent(houseId: string, eventId: string): Promise<void> {
  const request = { method: 'DELETE', failure: 'Failed to unregister', ignoresReason: true };
  await ask(housePath(houseId, 'events', eventId, 'register'), nothing, request);
  await store().loadEvents(houseId);
}
