/*
 * Sends the draft of a lobby to the service and turns both success and failure of the request into
 * an Outcome, which the page can handle without a catch. On success the player's id is stored
 * before the code is returned, so it is in place when the page opens the lobby.
 */
import { CreateLobbyAnswer, type CreateLobbyRequest } from '#shared/api/lobbies';
import type { LobbySettings, LobbyVisibility } from '#shared/lobby/lobby-settings';
import type { LobbyTierId } from '#shared/lobby/tiers';
import { callService, isRefusal } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import type { PlayerProfile } from '../../core/profile/player-profile';
import { handleAgeGateError } from '../../core/session/age-gate';
import { setSessionPlayerId } from '../../core/session/session';
import { useLobbyStore } from '../lobby/lobby-store';

interface NewLobby {
  tier: LobbyTierId;
  settings: LobbySettings;
  title: string;
  visibility: LobbyVisibility;
}

/**
 * Callers tell the two cases apart by the presence of code.
 */
type Outcome = { code: string } | { error: string; needsConsent: boolean };

/** Creates the lobby. Returns its code or an error text that can be shown. */
export async function createLobby(
  { id, displayName }: PlayerProfile,
  { tier, settings: { ranked: _, ...settings }, title, visibility }: NewLobby,
): Promise<Outcome> {
  const hostName = displayName.trim();
  // The ranked field was removed from the settings above, and tier is written after the spread so
  // that the chosen match type wins. A title of only spaces becomes "Ada's Lobby" for a host
  // called Ada.
  const request = jsonRequest<CreateLobbyRequest>('POST', {
    hostName,
    playerId: id,
    title: title.trim() || `${hostName}'s Lobby`,
    settings: { ...settings, tier },
    visibility,
    hostless: false,
  });
  try {
    const options = { ...request, failure: 'Could not create lobby' };
    const { code, playerId, hostId } = await callService('/api/lobbies', CreateLobbyAnswer, options);
    // The id in the answer takes precedence over the profile's own id, which is the last resort.
    const ownId = playerId ?? hostId ?? id;
    useLobbyStore.getState().setPlayerId(ownId);
    setSessionPlayerId(ownId);
    return { code };
  } catch (error) {
    // Errors that aren't an answer from the service all get this one text.
    if (!isRefusal(error)) return { error: 'Could not connect to server', needsConsent: false };
    // An age gate message takes precedence over the general message of the refusal. Only this one
    // code makes the page ask for consent.
    return {
      error: handleAgeGateError(error.body)?.message ?? error.message,
      needsConsent: error.body.code === 'CAPTURE_CONSENT_REQUIRED',
    };
  }
}
