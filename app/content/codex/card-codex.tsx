import { TicketButton } from '../../core/kit/buttons/ticket-button';
import { GAME_NAMES } from '../games/game-names';
import { TCG_GAME_SLUGS } from '../games/game-packs';
import { CardBrowser } from './cards/card-browser';
import type { CodexQuery } from './use-codex-query';

const CARD_VIEWS = [
  { view: 'cards', label: 'Cards' },
  { view: 'rules', label: 'Rules' },
] as const;

/** The cards of a card game, and its rules in short. */
export function CardCodex({ game, query }: { game: keyof typeof TCG_GAME_SLUGS; query: CodexQuery }) {
  const { cardView, setCardView } = query;
  return (
    <>
      <div className="qlmr-codex__tickets">
        {CARD_VIEWS.map(({ view, label }) => (
          <TicketButton
            key={view}
            size="lg"
            variant={view === cardView ? 'solid' : 'outline'}
            active={view === cardView}
            onClick={() => setCardView(view)}
          >
            {label}
          </TicketButton>
        ))}
      </div>
      <CardBrowser game={TCG_GAME_SLUGS[game]} gameLabel={GAME_NAMES[game]} view={cardView} />
    </>
  );
}
