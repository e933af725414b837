import { LIVE_GAME_RECONNECT_MS, type LiveGame, type LiveGameAnswer } from '#shared/api/live-game';
import type { PlayerRecord } from '#shared/api/players';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';

/** Matches that players have left and may come back to. None runs until somebody starts one. */
export function liveGames({ http, use }: Ground) {
  const { now } = use(clock);
  /** By player id. The one that changed last is last. */
  const games = new Map<string, LiveGame[]>();

  const goesOn = ({ reconnectExpiresAt }: LiveGame) =>
    reconnectExpiresAt === null || reconnectExpiresAt > now().getTime();

  const gamesOf = ({ id }: PlayerRecord) => games.get(id) ?? [];
  const gameOf = (player: PlayerRecord) => gamesOf(player).findLast(goesOn) ?? null;

  function end(player: PlayerRecord, roomCode: string): void {
    games.set(
      player.id,
      gamesOf(player).filter((game) => game.roomCode !== roomCode),
    );
  }

  http.get('/api/me/live-game', use(sessions).member, (c) =>
    c.json<LiveGameAnswer>({ game: gameOf(c.var.account.player) }),
  );

  return {
    gameOf,
    /** Without matches that the player has left after being eliminated: they may only come back to watch those. */
    playedBy: (player: PlayerRecord) =>
      gamesOf(player).findLast(
        (game) => goesOn(game) && (game.connected || game.reconnectExpiresAt !== null),
      ) ?? null,
    /** How many go on. */
    count: () =>
      new Set(
        [...games.values()]
          .flat()
          .filter(goesOn)
          .map(({ roomCode }) => roomCode),
      ).size,
    start(player: PlayerRecord, details: Partial<LiveGame> = {}): void {
      const game = {
        roomCode: 'HEARTH',
        gameType: 'DICE_THRONE',
        isStarted: true,
        opponents: ['OttoBramble'],
        connected: false,
        reconnectExpiresAt: now().getTime() + LIVE_GAME_RECONNECT_MS,
        ...details,
      };
      end(player, game.roomCode);
      games.set(player.id, [...gamesOf(player), game]);
    },
    end,
  };
}
