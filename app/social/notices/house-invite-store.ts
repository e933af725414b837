/*
 * Keeps the player's invitations to Houses and carries out what can be done with them. `load`
 * replaces the list with the service's; `accept` and `decline` ask the service first and take the
 * invitation off the list only once it is settled there. An expired one counts as settled.
 * `notify` announces a new invitation with a toast and loads the list again, as the notice itself
 * isn't added to it.
 */
import {
  AcceptInviteAnswer,
  type HouseInvite,
  type HouseInviteRequest,
  HouseInvitesAnswer,
} from '#shared/api/house-invites';
import type { HouseInviteNotice } from '#shared/api/social-notices';
import { nothing } from '#shared/lib/reading';
import { cutText } from '#shared/lib/texts';
import { callService, isRefusal } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { resolveMediaUrl } from '../../core/api/media-url';
import { createPlayerStore } from '../../core/session/player-store';
import { useToastStore } from '../../core/toasts/toast-store';
import { socialHref } from '../social-routes';
import { houseInviteError } from './house-invite-texts';

const HOUSE_NAME_MAX = 60;
const SENT_TOAST_MS = 2500;

type AcceptedInvite =
  /** ACTIVE: the player is a member now. PENDING: the staff of the House must approve them first. */
  { kind: 'ACTIVE' | 'PENDING'; houseId: string } | { kind: 'EXPIRED' };

interface HouseInviteStore {
  /** The player's invitations to Houses. */
  invites: readonly HouseInvite[];
  /**
   * Doesn't reject when the request fails; the list then stays as it was.
   */
  load(): Promise<void>;
  /** `send`, `accept` and `decline` reject with an error text that can be shown. */
  send(houseId: string, playerId: string): Promise<void>;
  accept(id: string): Promise<AcceptedInvite>;
  decline(id: string): Promise<void>;
  notify(notice: HouseInviteNotice, navigate: (path: string) => unknown): void;
}

/** Resolves the URLs of the pictures and removes unsafe ones. */
function normalizeHouseInvites({ invites }: HouseInvitesAnswer): HouseInvite[] {
  return invites.map(({ house, ...invite }) => ({
    ...invite,
    house: { ...house, imageUrl: resolveMediaUrl(house.imageUrl) },
  }));
}

/**
 * A 410 tells that the invitation is gone for good. Checking for a refusal first keeps other
 * failures, such as a lost connection, from removing it.
 */
const isExpired = (error: unknown) => isRefusal(error) && error.status === 410;

export const useHouseInviteStore = createPlayerStore<HouseInviteStore>((set, get) => {
  // Filters the list as it is at that moment, not as it was before the request, so a `load` in
  // between isn't undone.
  const drop = (id: string) =>
    set(({ invites }) => ({ invites: invites.filter((invite) => invite.id !== id) }));

  // The id is encoded so that a slash or question mark in it can't change the path.
  const answer = (id: string, verb: 'accept' | 'decline') =>
    callService(`/api/me/house-invites/${encodeURIComponent(id)}/${verb}`, AcceptInviteAnswer, {
      method: 'POST',
    });

  return {
    invites: [],

    async load() {
      const answered = await callService('/api/me/house-invites', HouseInvitesAnswer).catch(() => null);
      if (answered) set({ invites: normalizeHouseInvites(answered) });
    },

    async send(houseId, playerId) {
      const request = jsonRequest<HouseInviteRequest>('POST', { playerId });
      await callService(`/api/groups/${encodeURIComponent(houseId)}/invites`, nothing, request).catch(
        (error) => {
          // A failure without a status, as when the service can't be reached, gets the general
          // text.
          throw new Error(houseInviteError(error.status));
        },
      );
      useToastStore.getState().push({ title: 'Invite sent', tone: 'success', ttlMs: SENT_TOAST_MS });
    },

    async accept(id) {
      // Looked up before the request, since a `load` may have replaced the list when the answer
      // arrives. It supplies the House if the answer doesn't name one: `{ status: 'PENDING' }` for
      // an invitation to House `h1` gives `{ kind: 'PENDING', houseId: 'h1' }`.
      const invited = get().invites.find((invite) => invite.id === id);
      try {
        const { status: kind, houseId = invited?.house.id ?? '' } = await answer(id, 'accept');
        drop(id);
        if (kind === 'PENDING') useToastStore.getState().push({ title: 'Request sent to the House staff' });
        return { kind, houseId };
      } catch (error) {
        // Throws before the invitation is dropped, so that it stays listed and can be tried again.
        if (!isExpired(error)) throw new Error('Could not accept the invite');
        drop(id);
        useToastStore.getState().push({ title: 'This invite expired' });
        return { kind: 'EXPIRED' };
      }
    },

    async decline(id) {
      // Swallows the 410 alone, after which the invitation is dropped as if declined. Other errors
      // leave the method here and keep it.
      await answer(id, 'decline').catch((error) => {
        if (!isExpired(error)) throw new Error('Could not decline the invite');
      });
      drop(id);
    },

    notify(notice, navigate) {
      // The notice may lack the House or be undefined altogether. A name of 70 characters is cut
      // to 60.
      const name = cutText(notice?.house?.name ?? 'A House', HOUSE_NAME_MAX);
      useToastStore.getState().push({
        title: `${name} - you're invited`,
        body: 'View',
        onClick: () => navigate(socialHref({ tab: 'houses' })),
      });
      // Not awaited, so the toast appears at once; `load` deals with a failed request itself.
      void get().load();
    },
  };
});
