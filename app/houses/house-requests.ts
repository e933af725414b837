import type { HouseInvite } from '#shared/api/house-invites';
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
import { useHouseInviteStore } from '../social/notices/house-invite-store';
import { housePath } from './house-path';
import { useHouseStore } from './house-store';

/** A refusal is told where the player has pressed, and opens nothing else. */
function ask<S extends Schema>(path: string, answer: S, request: RequestInit & { failure: string }) {
  return callService(path, answer, { ...request, via: quietFetch });
}

/**
 * What players do about houses rejects with the text to show, and shows in the open house at once. What is refused may
 * have been changed by others, which shows as well.
 */
async function shown<T>(houseId: string, change: Promise<T>): Promise<T> {
  const { reloadHouse } = useHouseStore.getState();
  const answer = await change.catch((error) => {
    void reloadHouse(houseId);
    throw error;
  });
  await reloadHouse(houseId);
  return answer;
}

export async function createHouse(house: NewHouse): Promise<House> {
  const founded = await ask('/api/groups', House, {
    ...jsonRequest('POST', house),
    failure: 'Failed to create house',
  });
  // Whoever didn't wait for it finds it among their own.
  void useHouseStore.getState().loadMine();
  return founded;
}

async function upload(houseId: string, place: Record<string, string>, file: File): Promise<void> {
  const body = new FormData();
  body.set('file', file);
  const path = `${housePath(houseId, 'upload')}?${new URLSearchParams(place)}`;
  const request = { method: 'POST', body, failure: 'Failed to upload image' };
  await shown(houseId, ask(path, nothing, request));
}

/** The picture of its emblem, or the one behind its name. */
export function uploadHouseImage(houseId: string, kind: 'image' | 'banner', file: File): Promise<void> {
  return upload(houseId, { kind }, file);
}

export function uploadEventImage(houseId: string, eventId: string, file: File): Promise<void> {
  return upload(houseId, { kind: 'event', eventId }, file);
}

export async function joinHouse(houseId: string, code?: string): Promise<JoinAnswer['status']> {
  const request = {
    ...jsonRequest('POST', code ? { code: code.trim() } : {}),
    failure: 'Failed to join house',
  };
  const { status } = await shown(houseId, ask(housePath(houseId, 'join'), JoinAnswer, request));
  // Whoever is a member has nothing left to accept.
  void useHouseInviteStore.getState().load();
  return status;
}

/** Answers "EXPIRED" when it is too late: then the player joins like anybody else. */
export async function acceptInvite({ id, house }: HouseInvite): Promise<JoinAnswer['status'] | 'EXPIRED'> {
  const { kind } = await shown(house.id, useHouseInviteStore.getState().accept(id));
  return kind;
}

export async function leaveHouse(houseId: string): Promise<void> {
  const request = { method: 'DELETE', failure: 'Failed to leave house' };
  await ask(housePath(houseId, 'members', 'me'), nothing, request);
  useHouseStore.getState().forgetHouse(houseId);
}

export async function postAnnouncement(houseId: string, announcement: AnnouncementChanges): Promise<void> {
  const request = { ...jsonRequest('POST', announcement), failure: 'Failed to post announcement' };
  await shown(houseId, ask(housePath(houseId, 'announcements'), nothing, request));
}

export async function editAnnouncement(
  houseId: string,
  id: string,
  changes: AnnouncementChanges,
): Promise<void> {
  const request = { ...jsonRequest('PATCH', changes), failure: 'Failed to edit announcement' };
  await shown(houseId, ask(housePath(houseId, 'announcements', id), nothing, request));
}

export async function deleteAnnouncement(houseId: string, id: string): Promise<void> {
  const request = { method: 'DELETE', failure: 'Failed to delete announcement' };
  await ask(housePath(houseId, 'announcements', id), nothing, request);
  useHouseStore.setState(({ announcements }) => ({
    announcements: announcements?.filter((one) => one.id !== id) ?? null,
  }));
}

/** Answers the id of the event, if the service tells. */
export async function createEvent(houseId: string, event: NewHouseEvent): Promise<string | null> {
  const request = { ...jsonRequest('POST', event), failure: 'Failed to create event' };
  const answer = await shown(houseId, ask(housePath(houseId, 'events'), NewHouseEventAnswer, request));
  return answer.event?.id ?? null;
}

export async function registerForEvent(houseId: string, eventId: string): Promise<void> {
  const request = { method: 'POST', failure: 'Failed to register' };
  await shown(houseId, ask(housePath(houseId, 'events', eventId, 'register'), nothing, request));
}

export async function unregisterFromEvent(houseId: string, eventId: string): Promise<void> {
  const request = { method: 'DELETE', failure: 'Failed to unregister' };
  await shown(houseId, ask(housePath(houseId, 'events', eventId, 'register'), nothing, request));
}
