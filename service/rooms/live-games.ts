import { LIVE_GAME_RECONNECT_MS, type LiveGame, type LiveGameAnswer } from '#shared/api/live-game';
import type { PlayerRecord } from '#shared/api/players';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';

/** Matches that players have left and may come back to. None runs until somebody starts one. */
export function liveGames({ http, use }: Ground) {
  const { now } = use(clock);
  const games = new Map<string, LiveGame>();

  const goesOn = ({ reconnectExpiresAt }: LiveGame) =>
    reconnectExpiresAt === null || reconnectExpiresAt > now().getTime();

  function gameOf(player: PlayerRecord): LiveGame | null {
    const game = games.get(player.id);
    return game && goesOn(game) ? game : null;
  }

  http.get('/api/me/live-game', use(sessions).member, (c) =>
    c.json<LiveGameAnswer>({ game: gameOf(c.var.account.player) }),
  );

  return {
    gameOf,
    /** How many go on. */
    count: () => new Set([...games.values()].filter(goesOn).map(({ roomCode }) => roomCode)).size,
    start(player: PlayerRecord, details: Partial<LiveGame> = {}): void {
      games.set(player.id, {
        roomCode: 'HEARTH',
        gameType: 'DICE_THRONE',
        isStarted: true,
        opponents: ['OttoBramble'],
        connected: false,
        reconnectExpiresAt: now().getTime() + LIVE_GAME_RECONNECT_MS,
        ...details,
      });
    },
    /** Another match of theirs goes on. */
    end(player: PlayerRecord, roomCode: string): void {
      if (games.get(player.id)?.roomCode === roomCode) games.delete(player.id);
    },
  };
}
