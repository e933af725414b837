/*
 * Shows the tile picker for a single game, the same picker for several games, and the carousel.
 * Each of the three has its own state, so a pick in one leaves the others alone.
 */
import { useState } from 'react';
import type { GameType } from '#shared/games/game-types';
import { toggleInList } from '#shared/lib/lists';
import { ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { ALL_GAMES_OPTION, type CarouselValue } from '../../content/games/rails/carousel-items';
import { GameCarousel } from '../../content/games/rails/game-carousel';
import { GameTilePicker } from '../../content/games/rails/game-tile-picker';

export function GameRails() {
  const [game, setGame] = useState<GameType>('MTG');
  // LORCANA is preselected although the second picker reports it as unavailable, so a tile that is
  // both can be seen.
  const [games, setGames] = useState<readonly GameType[]>(['MTG', 'LORCANA']);
  // The carousel can also stand on all games, which is no GameType, hence the wider type.
  const [value, setValue] = useState<CarouselValue>(ALL_GAMES_OPTION);
  // The sample counts come from the position: 1284 for the first game, then 3, 6, 9 and so on.
  return (
    <>
      <GameTilePicker
        games={ONLINE_GAME_TYPES}
        activeGame={game}
        onSelect={setGame}
        isAvailable={(one) => one !== 'LORCANA'}
        installAction={
          <button type="button" className="qlmr-btn">
            Get packs
          </button>
        }
      />
      <GameTilePicker
        games={ONLINE_GAME_TYPES}
        activeGames={games}
        onSelect={(one) => setGames(toggleInList(games, one))}
        isAvailable={(one) => one !== 'LORCANA' && one !== 'POKEMON_TCG'}
        unavailable="dimmed"
      />
      <GameCarousel
        games={ONLINE_GAME_TYPES.map((gameType, index) => ({
          gameType,
          count: index === 0 ? 1284 : index * 3,
          disabled: gameType === 'POKEMON_TCG',
          badge: gameType === 'RIFTBOUND' ? 'New' : undefined,
        }))}
        allOption={{ count: 84 }}
        value={value}
        onSelect={setValue}
      />
    </>
  );
}
