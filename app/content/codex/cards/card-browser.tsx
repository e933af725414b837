import { useEffect, useEffectEvent } from 'react';
import { useSearchParams } from 'react-router';
import { gameTypeForTcgSlug } from '../../cards/catalog/tcg-slugs';
import { useCardBrowserStore } from './card-browser-store';
import { CardBrowserToolbar } from './card-browser-toolbar';
import { CardDataAttribution } from './card-data-attribution';
import { CardDetailOverlay } from './card-detail-overlay';
import { CardList } from './card-list';
import { QuickReference } from './quick-reference';
import { useCardInAddress } from './use-card-in-address';
import { useQuickRef } from './use-quick-ref';
import './card-browser.css';

interface CardBrowserProps {
  /** The game's name in the card catalog. */
  game: string;
  gameLabel: string;
  view: 'cards' | 'rules';
}

/** The cards of a game and a summary of its rules. */
export function CardBrowser({ game, gameLabel, view }: CardBrowserProps) {
  useLinkedCard(game);
  const quickRef = useQuickRef(game, view === 'rules');
  const openCard = useCardBrowserStore((store) => store.selectedCard);
  return (
    <>
      {/* Hidden and not unmounted, to keep the scroll position. */}
      <div className="qlmr-cardbrowser" hidden={view !== 'cards'}>
        <CardBrowserToolbar />
        <CardList />
        <CardDataAttribution gameType={gameTypeForTcgSlug(game)} />
      </div>
      {view === 'rules' && <QuickReference {...{ game, gameLabel, quickRef }} />}
      {openCard && <CardDetailOverlay card={openCard} {...{ game, gameLabel }} />}
    </>
  );
}

/** Opens the game and the card named in the address. Afterwards the address follows the open card. */
function useLinkedCard(game: string): void {
  const [query] = useSearchParams();
  const named = useCardBrowserStore((store) => store.namedCard);

  const show = useEffectEvent(() => useCardBrowserStore.getState().show(game, query.get('card')));
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the game changes, not the address.
  useEffect(() => show(), [game]);
  useEffect(() => () => useCardBrowserStore.getState().leave(), []);

  useCardInAddress(named);
}
