import {
  type AnnouncementChanges,
  House,
  HouseImageAnswer,
  JoinAnswer,
  type NewHouse,
  type NewHouseEvent,
  NewHouseEventAnswer,
} from '#shared/api/houses';
import { nothing } from '#shared/lib/reading';
import { callService } from '../core/api/call-service';
import { jsonRequest } from '../core/api/json-request';
import { housePath } from './house-path';
import { useHouseStore } from './house-store';

/** What players do about houses. All of it rejects with the text to show, and shows in the open house at once. */

async function shown<T>(houseId: string, change: Promise<T>): Promise<T> {
  const answer = await change;
  await useHouseStore.getState().reloadHouse(houseId);
  return answer;
}

export function createHouse(house: NewHouse): Promise<House> {
  return callService('/api/groups', House, {
    ...jsonRequest('POST', house),
    failure: 'Failed to create house',
  });
}

/** Where a picture goes: into the house's emblem or head, or to one of its events. */
type ImagePlace = { kind: 'image' | 'banner' } | { kind: 'event'; eventId: string };

export async function uploadHouseImage(houseId: string, place: ImagePlace, file: File): Promise<void> {
  const body = new FormData();
  body.set('file', file);
  const path = `${housePath(houseId, 'upload')}?${new URLSearchParams(place)}`;
  const request = { method: 'POST', body, failure: 'Failed to upload image' };
  await shown(houseId, callService(path, HouseImageAnswer, request));
}

export async function joinHouse(houseId: string, code?: string): Promise<JoinAnswer['status']> {
  const request = {
    ...jsonRequest('POST', code ? { code: code.trim() } : {}),
    failure: 'Failed to join house',
  };
  const { status } = await shown(houseId, callService(housePath(houseId, 'join'), JoinAnswer, request));
  return status;
}

export async function leaveHouse(houseId: string): Promise<void> {
  const request = { method: 'DELETE', failure: 'Failed to leave house' };
  await callService(housePath(houseId, 'members', 'me'), nothing, request);
  useHouseStore.getState().forgetHouse(houseId);
}

/** Posts an announcement, or changes the one of this id. */
export async function saveAnnouncement(
  houseId: string,
  id: string | null,
  announcement: AnnouncementChanges,
): Promise<void> {
  const [method, path, failure] = id
    ? (['PATCH', housePath(houseId, 'announcements', id), 'Failed to edit announcement'] as const)
    : (['POST', housePath(houseId, 'announcements'), 'Failed to post announcement'] as const);
  await shown(houseId, callService(path, nothing, { ...jsonRequest(method, announcement), failure }));
}

export async function deleteAnnouncement(houseId: string, id: string): Promise<void> {
  const request = { method: 'DELETE', failure: 'Failed to delete announcement' };
  await shown(houseId, callService(housePath(houseId, 'announcements', id), nothing, request));
}

/** Answers the id of the event, if the service tells. */
export async function createEvent(houseId: string, event: NewHouseEvent): Promise<string | null> {
  const request = { ...jsonRequest('POST', event), failure: 'Failed to create event' };
  const answer = await shown(
    houseId,
    callService(housePath(houseId, 'events'), NewHouseEventAnswer, request),
  );
  return answer.event?.id ?? null;
}

export async function answerEvent(houseId: string, eventId: string, goes: boolean): Promise<void> {
  const request = goes
    ? { method: 'POST', failure: 'Failed to register' }
    : { method: 'DELETE', failure: 'Failed to unregister' };
  await shown(houseId, callService(housePath(houseId, 'events', eventId, 'register'), nothing, request));
}
