/*
 * Shows the lobbies that are open now and asks for them again every ten seconds, with a carousel
 * that narrows them to one game. The polled list is the single source: the lobbies shown, the
 * number in the heading and the counts of the carousel are all filtered out of it while rendering,
 * so they can't disagree. The chosen game is state of its own and outlives a poll that brings no
 * lobby for it.
 */
import { useState } from 'react';
import { countText } from '#shared/lib/texts';
import { ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { ALL_GAMES_OPTION, type CarouselValue } from '../../content/games/rails/carousel-items';
import { GameCarousel } from '../../content/games/rails/game-carousel';
import { usePolled } from '../../core/async/use-polled';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { LobbyList } from '../../play/lobbies/lobby-list';
import { fetchOpenLobbies } from '../../play/lobbies/public-lobbies';

const LOBBIES_POLL_MS = 10_000;

export function ActiveLobbies() {
  const { value: lobbies, hasFailed, retry } = usePolled(fetchOpenLobbies, LOBBIES_POLL_MS);
  const [chosen, setChosen] = useState<CarouselValue>(ALL_GAMES_OPTION);
  // Gives an empty list while nothing has been fetched yet. Whatever must tell loading from empty
  // therefore looks at `lobbies` itself, as the list below does.
  const ofGame = (game: CarouselValue) =>
    lobbies?.filter(({ gameType }) => game === ALL_GAMES_OPTION || gameType === game) ?? [];
  const shown = ofGame(chosen);
  // The chosen game stays in the carousel at a count of 0, or the selection would vanish while it
  // still filters the list.
  const games = ONLINE_GAME_TYPES.map((gameType) => ({ gameType, count: ofGame(gameType).length })).filter(
    ({ gameType, count }) => count > 0 || gameType === chosen,
  );

  return (
    <Panel
      accent="arena"
      eyebrow="Open now"
      title="Active Lobbies"
      actions={lobbies && countText(shown.length, 'lobby', 'lobbies')}
      contentClassName="qlmr-lfg__lobbies"
    >
      {lobbies && lobbies.length > 0 && (
        <GameCarousel
          ariaLabel="Filter by game"
          games={games}
          allOption={{ count: lobbies.length }}
          value={chosen}
          onSelect={setChosen}
        />
      )}
      <LoadedList
        items={lobbies && shown}
        hasFailed={hasFailed}
        loading={<Skeleton count={2} height="5rem" label="Loading lobbies…" />}
        failed={<FailedState onRetry={retry}>Could not load the lobbies.</FailedState>}
        empty={
          <EmptyState>
            {lobbies?.length === 0
              ? 'No open lobbies. Create one to get started.'
              : 'No open lobbies for that game.'}
          </EmptyState>
        }
      >
        {(open) => <LobbyList lobbies={open} />}
      </LoadedList>
    </Panel>
  );
}
