/*
 * Turns the list of webcam games into carousel entries and passes the player's choice to the
 * parent, which holds the selected value. Whether a pack is installed decides an entry's title,
 * badge and disabled state, and a single missing pack is enough to show the link to the library.
 */
import { useEffect } from 'react';
import { Link } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { WEBCAM_GAME_TYPES } from '../../content/games/game-lists';
import { GAME_NAMES, GAME_SHORT_NAMES } from '../../content/games/game-names';
import { useIsGameAvailable } from '../../content/games/installed-games';
import { ALL_GAMES_OPTION } from '../../content/games/rails/carousel-items';
import { GameCarousel } from '../../content/games/rails/game-carousel';
import { usePackStore } from '../../content/packs/pack-store';
import { Panel } from '../../core/kit/layout/panel';

interface SelectGameStepProps {
  value: GameType;
  onSelect: (gameType: GameType) => void;
  title?: string;
  eyebrow?: string;
  helper?: string;
  /** The separator between a game's name and the note that its pack isn't installed. */
  dash?: string;
}

/** Selects one of the games that can be played over webcams. Those without an installed pack are disabled. */
export function SelectGameStep({
  value,
  onSelect,
  title = 'Select a Game',
  eyebrow = 'Game',
  helper = 'Choose which game you want to play in this lobby',
  dash = '-',
}: SelectGameStepProps) {
  const isAvailable = useIsGameAvailable();
  // Requested once on mount, since the entries below depend on which packs are installed.
  useEffect(() => {
    void usePackStore.getState().loadInstalled();
  }, []);
  const games = WEBCAM_GAME_TYPES.map((gameType) => {
    const isMissing = !isAvailable(gameType);
    const name = GAME_NAMES[gameType];
    // The badge key is left out for an installed game, and the link below the carousel relies on
    // that: it appears as soon as one entry has a badge.
    return {
      gameType,
      label: GAME_SHORT_NAMES[gameType],
      title: isMissing ? `${name} ${dash} pack not installed` : name,
      disabled: isMissing,
      ...(isMissing && { badge: 'Not Installed' }),
    };
  });
  // The carousel's option for all games is filtered out, because onSelect accepts a single game
  // type.
  return (
    <Panel step={2} accent="arena" eyebrow={eyebrow} title={title} helper={helper}>
      <GameCarousel
        ariaLabel="Game"
        games={games}
        value={value}
        onSelect={(wanted) => wanted !== ALL_GAMES_OPTION && onSelect(wanted)}
      />
      {games.some(({ badge }) => badge) && (
        <Link className="qlmr-setup__install" to="/game-library">
          Install pack
        </Link>
      )}
    </Panel>
  );
}
