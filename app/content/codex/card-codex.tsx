/*
 * Switches a card game's codex between its cards and its rules. The chosen view lives in the
 * `CodexQuery` passed in: a button only calls `setCardView`, and `cardView` then decides both
 * which button is active and what `CardBrowser` shows.
 */
import { TicketButton } from '../../core/kit/buttons/ticket-button';
import { GAME_NAMES } from '../games/game-names';
import { TCG_GAME_SLUGS } from '../games/game-packs';
import { CardBrowser } from './cards/card-browser';
import type { CodexQuery } from './use-codex-query';

/**
 * Without `as const`, `value` would be a plain `string` and no longer one of two known views.
 */
const CARD_VIEWS = [
  { value: 'cards', label: 'Cards' },
  { value: 'rules', label: 'Rules' },
] as const;

/** The cards of a card game and a summary of its rules. */
export function CardCodex({ game, query }: { game: keyof typeof TCG_GAME_SLUGS; query: CodexQuery }) {
  const { cardView, setCardView } = query;
  return (
    <>
      <div className="qlmr-codex__views">
        {CARD_VIEWS.map(({ value, label }) => (
          <TicketButton
            key={value}
            size="md"
            variant={value === cardView ? 'solid' : 'outline'}
            active={value === cardView}
            aria-pressed={value === cardView}
            onClick={() => setCardView(value)}
          >
            {label}
          </TicketButton>
        ))}
      </div>
      <CardBrowser game={TCG_GAME_SLUGS[game]} gameLabel={GAME_NAMES[game]} view={cardView} />
    </>
  );
}
