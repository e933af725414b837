/*
 * Checks and handles what clients send over three socket.io namespaces. Each connection's token is
 * checked first, then each event is looked up in its namespace's table, where the entry gives the
 * fields it must carry and, for some, an effect. An event with a fault goes to `report` and has no
 * effect. Effects change the lobby or the game in place and usually send the whole state to the
 * namespace. The caller's lobby object serves both `/` and `/game`, so players must join the lobby
 * before the first `game:join` turns them into the game's players.
 */
import type { Server, Socket } from 'socket.io';
import { type Fields, faultOf, type Json } from './agreement';
import { PLAYERS } from './calls';

/**
 * `answer` is a no-op when the client asked for no acknowledgement, so an effect may call it
 * without checking.
 */
type Act = (fields: Fields, socket: Socket, answer: (content: Fields) => void) => void;
/** Event name → its fields (in the format of `Calls`) and its effect. */
type Events = Record<string, [agreed: string, act?: Act]>;

/** Handles the events of all connections. There is only one lobby and one table. */
export function agreedEvents(
  sockets: Server,
  lobby: Fields,
  report: (what: string, fault: string) => void,
): void {
  // Each table is built once, here, and not per connection. The state that a table closes over is
  // therefore common to all its connections and survives a reconnect.
  listen('/', inLobby(lobby));
  listen('/game', atTable(lobby));
  listen('/tournament', ONLINE_TOURNAMENT);

  function listen(namespace: string, events: Events): void {
    sockets.of(namespace).on('connection', (socket) => {
      const fault = faultOf('token', socket.handshake.auth);
      // A faulty token is recorded but doesn't end the connection: its events are still handled.
      if (fault) report(`The connection to ${namespace}`, fault);
      socket.onAny((event: string, ...sent: Json[]) => {
        // socket.io passes the acknowledgement callback as the last argument. It must be removed
        // before `sent[0]` is read: an event sent with nothing but a callback then has `undefined`
        // as its fields, not the function.
        const answer = typeof sent.at(-1) === 'function' ? sent.pop() : () => undefined;
        const [agreed, act] = events[event] ?? [];
        // Compared with `undefined` because an empty agreement, as for `leave_lobby`, is a known
        // event.
        const fault = agreed === undefined ? 'is not known' : faultOf(agreed, sent[0]);
        if (fault) report(event, fault);
        else act?.(sent[0], socket, answer);
      });
    });
  }
}

const ONLINE_TOURNAMENT: Events = {
  'tournament:rejoin': ['code'],
  'tournament:create': [
    'hostId hostName settings',
    ({ hostId }, socket) =>
      socket.emit('tournament:state', { code: 'CUP', hostId, status: 'LOBBY', participants: [] }),
  ],
};

function inLobby(lobby: Fields): Events {
  // `nsp.emit` also reaches the sender, unlike `socket.broadcast.emit`, which skips it.
  const show = ({ nsp }: Socket) => nsp.emit('lobby_state_update', lobby);
  return {
    'lfg:subscribe': ['playerId?'],
    'lfg:unsubscribe': [''],
    join_lobby: [
      'code playerName playerId',
      ({ playerId, playerName }, socket, answer) => {
        lobby.players.push({ id: playerId, displayName: playerName });
        answer({ playerId, lobby });
        show(socket);
      },
    ],
    leave_lobby: [''],
    player_ready: [
      'ready',
      ({ ready }, socket) => {
        // The event carries no player id, so the handshake token has to equal the `playerId` given
        // to `join_lobby`. Without such a player, `Object.assign` throws.
        const { token } = socket.handshake.auth;
        Object.assign(
          lobby.players.find(({ id }: Fields) => id === token),
          { isReady: ready },
        );
        show(socket);
      },
    ],
    start_game: [
      'characterIds',
      ({ characterIds }, { nsp }) => {
        // `characterIds` maps player ids to character ids. It is applied before `game:ready` goes
        // out, so that the players copied at `game:join` already have their characters.
        for (const player of lobby.players) player.characterId = characterIds[player.id];
        nsp.emit('game:ready', { roomCode: lobby.code });
      },
    ],
  };
}

function atTable(lobby: Fields): Events {
  const health = 50;
  const game: Fields = {
    activePlayerIndex: 0,
    turnNumber: 1,
    pregame: { phase: 'setup', playersReady: [] },
  };
  const show = ({ nsp }: Socket) => nsp.emit('game:state', game);
  // Forwards an event under its own name to the other clients, without the room code: `{ roomCode,
  // candidate }` arrives as `{ candidate }`.
  const pass =
    (event: string): Act =>
    ({ roomCode: _, ...rest }, socket) =>
      socket.broadcast.emit(event, rest);

  const commands: Events = {
    'game:join': [
      '',
      (_, socket) => {
        game.roomCode = lobby.code;
        // Only the first join creates the players, so a second join or a reconnect doesn't reset
        // anyone's health. The spread copies each player, which keeps health and `cp` out of the
        // lobby.
        game.players ??= lobby.players.map((player: Fields) => ({
          ...player,
          health,
          maxHealth: health,
          cp: 2,
        }));
        show(socket);
      },
    ],
    'game:camera_settings': ['mirrored flippedVertical', pass('game:camera_settings')],
    'game:pregame_ready': [
      'cameraAreas',
      ({ playerId }, socket) => {
        game.pregame.playersReady.push(playerId);
        // The first ready leaves the phase at `setup`, the second moves it to `announcement`.
        if (game.pregame.playersReady.length === 2) game.pregame.phase = 'announcement';
        show(socket);
      },
    ],
    'game:pregame_begin': [
      '',
      (_, socket) => {
        // `game:pregame_ready` reads `game.pregame`, so it can't be handled after this.
        delete game.pregame;
        show(socket);
      },
    ],
    'game:trigger_animation': [
      'animation',
      ({ animation }, socket) => socket.broadcast.emit('game:animation', animation),
    ],
    'game:propose_damage': [
      'targetId amount type word attackerHeal? attackerCpGain? attackerCardDraw?',
      ({ playerId, targetId, amount, type, word }, { nsp }) => {
        const names = { attackerName: PLAYERS[playerId], defenderName: PLAYERS[targetId] };
        nsp.emit('game:damage_proposed', { amount, type, word, defenderId: targetId, ...names });
      },
    ],
    'game:resolve_damage': [
      'finalDamage counterDamage defenderHeal',
      ({ playerId, finalDamage }, socket) => {
        // The sender is the one who takes the damage: with a `finalDamage` of 8, health goes from
        // 50 to 42. The proposal before it changes no state.
        game.players.find(({ id }: Fields) => id === playerId).health -= finalDamage;
        socket.nsp.emit('game:damage_resolved', null);
        show(socket);
      },
    ],
    'game:end_turn': [
      '',
      (_, socket) => {
        game.activePlayerIndex = 1;
        show(socket);
      },
    ],
    'game:declare_result': [
      'result',
      ({ playerId, result }, socket) => {
        const declaration = { declaredBy: playerId, declaredByName: PLAYERS[playerId], result };
        socket.broadcast.emit('game:result_declared', declaration);
      },
    ],
    'game:confirm_result': [
      'accepted',
      // The result is confirmed by the loser, so the winner is the other player.
      ({ playerId }, { nsp }) =>
        nsp.emit('game:finished', { winnerId: game.players.find(({ id }: Fields) => id !== playerId).id }),
    ],
  };
  // Every game command gets the two common fields in front, so `result` becomes `roomCode playerId
  // result`. The `webrtc` events carry no `playerId` and are therefore listed apart.
  return {
    ...Object.fromEntries(
      Object.entries(commands).map(([event, [agreed, act]]) => [event, [`roomCode playerId ${agreed}`, act]]),
    ),
    'webrtc:ready': ['roomCode', (_, socket) => socket.broadcast.emit('webrtc:peer_ready', null)],
    'webrtc:signal': ['roomCode description', pass('webrtc:signal')],
    'webrtc:ice_candidate': ['roomCode candidate', pass('webrtc:ice_candidate')],
  };
}
