/*
 * Shows the rules of the game named in the address, with a banner, a picker for other games and
 * the reader. The address holds the selection: the picker writes the `game` parameter, and the
 * page renders again with the new value, loads that rulebook and passes the result to the reader.
 * For the game whose rules are on their own site, the page opens the side panel as well.
 */
import { useEffect } from 'react';
import { useSearchParams } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { GoButton } from '../../core/kit/buttons/go-button';
import { isOnlineGameParam } from '../games/game-lists';
import { GAME_NAMES } from '../games/game-names';
import { OnlineGamePicker } from '../games/online-game-picker';
import { useRulesPanelStore } from './panel/rules-panel-store';
import { RulesReader } from './reader/rules-reader';
import { GAME_WITH_RULES_SITE, useRulebook } from './use-rulebook';
import './rules-page.css';

export function RulesPage() {
  const [params, setParams] = useSearchParams();
  const asked = params.get('game');
  // A missing or unknown game falls back to the one with the rules site, so `game` is valid for
  // everything below.
  const game = isOnlineGameParam(asked) ? asked : GAME_WITH_RULES_SITE;
  const found = useRulebook(game);
  // Both are undefined until a rulebook is loaded, and the banner then uses the game's usual name
  // and a subtitle without a version.
  const { name, version } = found.rulebook?.doc ?? {};
  useRulesSiteBeside(game);

  const selectGame = (chosen: GameType) => {
    // Changes only `game` and leaves the other parameters in the address as they are.
    setParams((before) => {
      before.set('game', chosen);
      return before;
    });
  };
  return (
    <div className="qlmr-page qlmr-rules-page" data-pillar="library">
      <PageBanner
        pillar="library"
        eyebrow="The Library"
        title={
          <>
            {name || GAME_NAMES[game]} <span className="qlmr-banner__accent">RULES</span>
          </>
        }
        subtitle={
          version
            ? `Official rulebook, version ${version}. Search every chapter.`
            : 'Search every chapter of the official rulebook.'
        }
      />
      <OnlineGamePicker
        game={game}
        onSelect={selectGame}
        installAction={
          <GoButton className="qlmr-btn" to="/game-library">
            Install pack →
          </GoButton>
        }
      />
      <RulesReader gameType={game} {...found} />
    </div>
  );
}

/** Opens the panel with the rules site while its game is selected. */
function useRulesSiteBeside(game: GameType): void {
  useEffect(() => {
    // Reads the functions once without subscribing, so opening or closing the panel doesn't render
    // the page again.
    const { open, close } = useRulesPanelStore.getState();
    if (game === GAME_WITH_RULES_SITE) open({ kind: 'home' });
    // Runs before the effect for the next game and when the page is left, so the panel doesn't
    // outlast the selection.
    return close;
  }, [game]);
}
