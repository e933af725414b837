/*
 * Builds the command side of the live tournament store. The actions work through the store's `set`
 * and `get`, so each call sees the current socket and tournament rather than those at creation.
 * Creating and joining use `emit`, because they must work before there is a tournament. The other
 * commands go through `say`, which takes the code from the tournament in the state.
 */
import type { Socket } from 'socket.io-client';
import type { LiveTournamentCommands } from '#shared/api/live-tournament-events';
import {
  type LiveTournamentActions,
  type LiveTournamentState,
  NO_MATCHES,
  NO_TOURNAMENT,
  type TournamentSocket,
} from './live-tournament-state';
import { storedTournamentCode } from './tournament-code';

type Command = keyof LiveTournamentCommands;
/**
 * The first parameter of the command's signature without `undefined`, so a wrong field for a
 * command fails at compile time.
 */
type Message<Name extends Command> = NonNullable<Parameters<LiveTournamentCommands[Name]>[0]>;
type State = LiveTournamentState & { socket: TournamentSocket | null };

/** Each action sends one command. The result arrives with the next state from the service. */
export function tournamentActions(
  set: (changes: Partial<State>) => void,
  get: () => State,
): LiveTournamentActions {
  function emit<Name extends Command>(command: Name, message: Message<Name>): void {
    // The plain `emit` type lets the generic command name through; the signature above has already
    // checked the pair. Without a socket the message is dropped, not queued.
    const connection: Pick<Socket, 'emit'> | null = get().socket;
    connection?.emit<string>(command, message);
  }

  /** Sends a command with the tournament's code. Returns false if the player is in no tournament. */
  function say<Name extends Command>(command: Name, fields: Omit<Message<Name>, 'code'>): boolean {
    // The result tells whether there is a tournament, not whether anything was sent: with a
    // tournament but no socket it is still true.
    const { tournament, socket } = get();
    const connection: Pick<Socket, 'emit'> | null = socket;
    if (tournament) connection?.emit<string>(command, { code: tournament.code, ...fields });
    return tournament !== null;
  }

  // Runs before the command, so the new tournament starts from a reset state. The id follows the
  // spread, so the reset can't overwrite it.
  const enter = (myPlayerId: string) => set({ ...NO_TOURNAMENT, myPlayerId });

  return {
    createTournament(request) {
      enter(request.hostId);
      emit('tournament:create', request);
    },
    joinTournament(request) {
      enter(request.playerId);
      emit('tournament:join', request);
    },
    leaveTournament(playerId) {
      // The command has to go first, since `say` reads the code from the tournament that is
      // cleared below. Without a tournament the stored code stays as it is.
      if (!say('tournament:leave', { playerId })) return;
      storedTournamentCode.clear();
      set({ ...NO_MATCHES, tournament: null, error: null });
    },
    startTournament: (hostId) => void say('tournament:start', { hostId }),
    startRound: (hostId) => void say('tournament:start_round', { hostId }),
    // Sends the same command as `startRound`, so the service can't tell the two apart.
    advanceMatch: (hostId) => void say('tournament:start_round', { hostId }),
    generateRound: (hostId) => void say('tournament:generate_round', { hostId }),
    startTopCut: (hostId) => void say('tournament:start_top_cut', { hostId }),
    drop: (fields) => void say('tournament:drop', fields),
    approveMatch(playerId, matchId, characterId) {
      // The flag is set at once, without waiting for the service, but not if there is no
      // tournament to approve in.
      const isSaid = say('tournament:approve_match', { playerId, matchId, characterId });
      if (isSaid) set({ isApprovedForMatch: true });
    },
    reportMatchResult: (result) => void say('tournament:match_result', result),
    confirmResult: (matchId, accept) => void say('tournament:confirm_result', { matchId, accept }),
    overrideResult: (result) => void say('tournament:override_result', result),
    pingHost: (playerId) => void say('tournament:ping_host', { playerId }),
    sendChat(message) {
      set({ error: null });
      say('tournament:chat', message);
    },
    shareContent: (fields) => void say('tournament:share_content', fields),
    triggerVfx: (reaction) => void say('tournament:vfx', reaction),
    kickPlayer: (target) => void say('tournament:kick_player', target),
    mutePlayer: (target) => void say('tournament:mute_player', target),
    unmutePlayer: (target) => void say('tournament:unmute_player', target),
    cutFeed: (target) => void say('tournament:cut_feed', target),
    sendClockAction: (action) => void say('tournament:clock', { action }),
  };
}
