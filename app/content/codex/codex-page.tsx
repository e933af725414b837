import { useEffect } from 'react';
import { Link } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { useRulesPanelStore } from '../../core/frame/rules-panel/rules-panel-store';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { GameTilePicker } from '../../core/kit/games/game-tile-picker';
import { isOnlineGameParam, ONLINE_GAME_TYPES } from '../games/game-lists';
import { useInstalledGames } from '../games/installed-games';
import { usePackStore } from '../packs/pack-store';
import { CardCodex } from './card-codex';
import { CountBadge } from './count-badge';
import { HeroCodex } from './hero-codex';
import { useCodexQuery } from './use-codex-query';
import './codex-page.css';

/** All there is to know of every game: the heroes of Dice Throne, and the cards of the card games. */
export function CodexPage() {
  const query = useCodexQuery();
  const { game } = query;
  const installedGames = useInstalledGames();
  const isAvailable = (type: GameType) => !desktopBridge() || installedGames.has(type);

  useEffect(() => {
    void usePackStore.getState().loadInstalled();
    return useRulesPanelStore.getState().close;
  }, []);

  useEffect(() => {
    // It has the rules of Dice Throne alone.
    if (game !== 'DICE_THRONE') useRulesPanelStore.getState().close();
  }, [game]);

  function selectGame(chosen: GameType) {
    if (isOnlineGameParam(chosen) && isAvailable(chosen)) query.showGame(chosen);
  }

  return (
    <div className="qlmr-page" data-pillar="library">
      <PageBanner
        pillar="library"
        eyebrow="THE LIBRARY"
        title="CODEX"
        subtitle="Every hero, ability, and matchup for every game."
        actions={
          <>
            {game === 'DICE_THRONE' && isAvailable(game) && (
              <Link className="qlmr-btn" to="/square-up">
                Square Up
              </Link>
            )}
            <CountBadge game={game} />
          </>
        }
      />
      <GameTilePicker
        games={ONLINE_GAME_TYPES}
        activeGame={game}
        onSelect={selectGame}
        isAvailable={isAvailable}
        installAction={
          <Link className="qlmr-btn" to="/game-library">
            Install pack →
          </Link>
        }
      />
      {game === 'DICE_THRONE' ? <HeroCodex query={query} /> : <CardCodex game={game} query={query} />}
    </div>
  );
}
