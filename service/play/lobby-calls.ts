/*
 * Serves the HTTP calls that list, count, look up and create lobbies. Creating one checks the
 * account and the settings first, then takes the player out of their old lobby, opens the new one
 * and seats them in it. The lobby book holds the result, which the other calls read.
 */
import type { CreateLobbyAnswer, LobbyCounts, LobbySummary } from '#shared/api/lobbies';
import { read } from '#shared/lib/reading';
import { cutText, textOf } from '#shared/lib/texts';
import { LOBBY_NAME_MAX, LobbySettings, LobbyVisibility } from '#shared/lobby/lobby-settings';
import { bans } from '../accounts/bans';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { liveGames } from '../rooms/live-games';
import { admissionRefusal } from './admission';
import { attendance } from './attendance';
import { lobbies } from './lobbies';
import { isFull, lobbySummary, soundSettings } from './lobby-book';

/** Calls that open and list lobbies. */
export function lobbyCalls({ http, use }: Ground) {
  const { now } = use(clock);
  const { member, signedIn } = use(sessions);
  const { book, leave, sitDown } = use(lobbies);
  const { expect } = use(attendance);
  const { count } = use(liveGames);
  const { spoken } = use(bans);

  http.get('/api/lobbies', (c) => {
    // A lobby can stay in the book for a while after its last member left, so empty ones are
    // filtered out here.
    const listed = book
      .all()
      .filter((lobby) => lobby.visibility === LobbyVisibility.PUBLIC && lobby.members.length > 0)
      .filter((lobby) => c.req.query('available') !== 'true' || !isFull(lobby));
    return c.json<LobbySummary[]>(listed.map(lobbySummary));
  });
  // Registered before the route with `:code`, which would otherwise take `counts` for a lobby
  // code.
  http.get('/api/lobbies/counts', (c) => c.json<LobbyCounts>({ activeGames: count() }));
  http.get('/api/lobbies/:code', signedIn, (c) => {
    const lobby = book.find(c.req.param('code'));
    if (!lobby) throw new Refusal(404, 'There is no such lobby.');
    return c.json<LobbySummary>(lobbySummary(lobby));
  });

  http.post('/api/lobbies', member, async (c) => {
    const { player } = c.var.account;
    const refusal = admissionRefusal(c.var.account, now());
    if (refusal) throw new Refusal(403, refusal.error, refusal.code);
    const body = await bodyFields(c);
    const { success, output: settings } = read(LobbySettings, body.settings);
    if (!success) throw new Refusal(400, 'A lobby needs its settings.');
    // The default title isn't a text of the player's own, so muted players can still host.
    const usual = `${player.displayName}'s Lobby`;
    // A missing or blank title, such as three spaces, falls back to the usual one.
    const named = textOf(body.title).trim() || usual;
    const title = named === usual ? usual : cutText(spoken(player, named), LOBBY_NAME_MAX);
    // Comes after the checks that can refuse the call, so a refused player keeps their current
    // lobby.
    leave(player);
    const sound = soundSettings(settings);
    // Looks at the corrected tier, not the requested one: a ranked wish that became unranked may
    // still be private, while a ranked lobby is always public.
    const isPrivate = body.visibility === LobbyVisibility.PRIVATE && sound.tier !== 'ranked';
    const lobby = book.open({
      title,
      settings: sound,
      host: body.hostless === true ? null : player,
      visibility: isPrivate ? LobbyVisibility.PRIVATE : LobbyVisibility.PUBLIC,
    });
    // `open` creates the lobby without members, even when it has a host, so its creator has to be
    // seated separately.
    sitDown(lobby, player);
    expect(player);
    return c.json<CreateLobbyAnswer>({ code: lobby.code, playerId: player.id }, 201);
  });
}
