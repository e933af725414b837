import { LIVE_GAME_RECONNECT_MS, type LiveGame, type LiveGameAnswer } from '#shared/api/live-game';
import type { PlayerRecord } from '#shared/api/players';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';

/** Running matches by player, so that players who left can return to them. */
export function liveGames({ http, use }: Ground) {
  const { now } = use(clock);
  /** Player id → their matches, the one that changed last at the end. */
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
    /**
     * The player's running match, apart from those that they left after being eliminated: these they can only watch.
     */
    playedBy: (player: PlayerRecord) =>
      gamesOf(player).findLast(
        (game) => goesOn(game) && (game.connected || game.reconnectExpiresAt !== null),
      ) ?? null,
    /** The number of running matches. */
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
