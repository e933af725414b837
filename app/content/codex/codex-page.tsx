import { useSearchParams } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { hasOwnKey } from '#shared/lib/records';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { TicketButton } from '../../core/kit/buttons/ticket-button';
import { GameTilePicker } from '../../core/kit/games/game-tile-picker';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { ONLINE_GAME_TYPES } from '../games/game-lists';
import { GAME_NAMES } from '../games/game-names';
import { TCG_GAME_SLUGS } from '../games/game-packs';
import { CardBrowser } from './cards/card-browser';

const CARD_VIEWS = [
  { view: 'cards', label: 'Cards' },
  { view: 'rules', label: 'Rules' },
] as const;

/** The cards of every card game. The heroes of Dice Throne are still to come. */
export function CodexPage() {
  const [query, setQuery] = useSearchParams();
  const game = ONLINE_GAME_TYPES.find((type) => type === query.get('game')) ?? 'DICE_THRONE';
  const shownView = query.get('view') === 'rules' ? 'rules' : 'cards';
  const selectGame = (chosen: GameType) => setQuery({ game: chosen });
  const selectView = (view: string) => setQuery(view === 'cards' ? { game } : { game, view });
  return (
    <div className="qlmr-page" data-pillar="library">
      <PageBanner
        pillar="library"
        eyebrow="THE LIBRARY"
        title="CODEX"
        subtitle="Every hero, ability, and matchup for every game."
      />
      <GameTilePicker
        games={ONLINE_GAME_TYPES}
        activeGame={game}
        onSelect={selectGame}
        isAvailable={() => true}
      />
      {hasOwnKey(TCG_GAME_SLUGS, game) ? (
        <>
          <div className="qlmr-actions">
            {CARD_VIEWS.map(({ view, label }) => (
              <TicketButton
                key={view}
                size="lg"
                variant={view === shownView ? 'solid' : 'outline'}
                active={view === shownView}
                onClick={() => selectView(view)}
              >
                {label}
              </TicketButton>
            ))}
          </div>
          <CardBrowser game={TCG_GAME_SLUGS[game]} gameLabel={GAME_NAMES[game]} view={shownView} />
        </>
      ) : (
        <EmptyState>The heroes of Dice Throne will open here in a later version.</EmptyState>
      )}
    </div>
  );
}
