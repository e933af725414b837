/*
 * Puts the page together from the banner, the game picker and the codex that suits the game. The
 * address query is the source of the chosen game, and the picker changes it through `showGame`.
 * Games with heroes get the hero codex, the others the card codex.
 */
import { useEffect } from 'react';
import { Link } from 'react-router';
import { hasHeroes } from '#shared/games/has-heroes';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { useIsGameAvailable } from '../games/installed-games';
import { OnlineGamePicker } from '../games/online-game-picker';
import { useRulesPanelStore } from '../rules/panel/rules-panel-store';
import { CardCodex } from './card-codex';
import { CountBadge } from './count-badge';
import { HeroCodex } from './hero-codex';
import { useHeroBrowsing } from './heroes/hero-browsing';
import { useCodexQuery } from './use-codex-query';
import './codex-page.css';

/** The codex: the heroes of Dice Throne and the cards of the card games. */
export function CodexPage() {
  const query = useCodexQuery();
  const { game } = query;
  const isAvailable = useIsGameAvailable();
  // Held by the page so that the filters outlive `HeroCodex`, which is unmounted when a card game
  // is chosen.
  const browsing = useHeroBrowsing();

  // The effect does nothing but return `close` as its cleanup, so the rules panel closes when the
  // player leaves the page.
  useEffect(() => useRulesPanelStore.getState().close, []);

  useEffect(() => {
    // The rules panel only has the rules of Dice Throne.
    if (game !== 'DICE_THRONE') useRulesPanelStore.getState().close();
  }, [game]);

  return (
    <div className="qlmr-page" data-pillar="library">
      <PageBanner
        pillar="library"
        eyebrow="THE LIBRARY"
        title="CODEX"
        subtitle="Every hero, ability, and matchup for every game."
        actions={
          <>
            {hasHeroes(game) && isAvailable(game) && (
              <Link className="qlmr-btn" to="/square-up">
                Square Up
              </Link>
            )}
            <CountBadge game={game} />
          </>
        }
      />
      <OnlineGamePicker
        game={game}
        onSelect={query.showGame}
        installAction={
          <Link className="qlmr-btn" to="/game-library">
            Install pack →
          </Link>
        }
      />
      {hasHeroes(game) ? <HeroCodex {...{ query, browsing }} /> : <CardCodex {...{ game, query }} />}
    </div>
  );
}
