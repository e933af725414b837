import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { GAME_NAMES } from '../games/game-names';
import { TCG_GAME_SLUGS } from '../games/game-packs';
import { CardBrowser } from './cards/card-browser';
import type { CodexQuery } from './use-codex-query';

const CARD_VIEWS = [
  { value: 'cards', label: 'Cards' },
  { value: 'rules', label: 'Rules' },
] as const;

/** The cards of a card game, and its rules in short. */
export function CardCodex({ game, query }: { game: keyof typeof TCG_GAME_SLUGS; query: CodexQuery }) {
  const { cardView, setCardView } = query;
  return (
    <>
      <SegmentedControl
        className="qlmr-codex__views"
        options={CARD_VIEWS}
        value={cardView}
        onChange={setCardView}
      />
      <CardBrowser game={TCG_GAME_SLUGS[game]} gameLabel={GAME_NAMES[game]} view={cardView} />
    </>
  );
}
