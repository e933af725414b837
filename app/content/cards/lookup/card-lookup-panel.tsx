/*
 * Combines the collapsible sections of one side's lookup with a dialog for the card that was
 * opened. Pins, recent cards and recent queries come from a store that both sides share, while the
 * typed text, the page numbers and the shown card belong to this panel. Typing opens the search
 * section, and opening a tile records the card as recent before showing it. The search and set
 * hooks are told whether their section is open, so a closed one requests no cards.
 */
import { type ReactNode, useEffect, useState } from 'react';
import type { TcgCard } from '#shared/api/cards';
import { gameTypeForTcgSlug } from '../catalog/tcg-slugs';
import { cardFaceFor } from '../faces/card-picture';
import { CardDetailFace } from './card-detail-face';
import { CardGrid, type LookupAccent } from './card-grid';
import { NO_LOOKUPS, useCardLookupStore } from './card-lookup-store';
import { CatalogCards, KeptCards } from './found-cards';
import { LookupDetail } from './lookup-detail';
import { useListPage } from './lookup-pages';
import { LookupSearch } from './lookup-search';
import { LookupSectionHeader } from './lookup-section-header';
import { LOOKUP_SECTIONS, type LookupSection, type LookupSide, useOpenSections } from './lookup-sections';
import { useCardSearch } from './use-card-search';
import { useSetBrowsing } from './use-set-browsing';
import './card-lookup-panel.css';

interface CardLookupPanelProps {
  /** The game's name in the card catalog. */
  game: string;
  side: LookupSide;
  accent: LookupAccent;
  /**
   * If left out, the dialog offers no sharing.
   */
  onShare?: (card: TcgCard) => void;
}

const NAMES: Readonly<Record<LookupSide, string>> = {
  me: 'Your card lookup',
  opp: 'Card lookup for your opponent',
};

interface SectionContent {
  /**
   * Counts as true if left out; false removes the header as well as the content.
   */
  isPresent?: boolean;
  /**
   * If left out, the header has no badge; 0 is still shown.
   */
  count?: number;
  content: ReactNode;
}

/** Lets a player look up cards during a match. */
export function CardLookupPanel({ game, side, accent, onShare }: CardLookupPanelProps) {
  // A game has no entry before its lists are loaded, so the first render may show empty lists.
  const { pins, recentCards, recentQueries } =
    useCardLookupStore((store) => store.bySlug[game]) ?? NO_LOOKUPS;
  // Runs again when the game changes, and does nothing for a game that is already loaded.
  useEffect(() => useCardLookupStore.getState().ensureLoaded(game), [game]);

  const { isOpen, open, toggle } = useOpenSections(side);
  // The page numbers are held here and not in the section content, which is unmounted when its
  // section closes. Reopening a section therefore returns to the same page.
  const pinPage = useListPage(pins.length);
  const recentPage = useListPage(recentCards.length);
  const [text, setText] = useState('');
  const search = useCardSearch(game, text, isOpen('search'));
  const browsing = useSetBrowsing(game, isOpen('all'));
  const [shown, setShown] = useState<TcgCard | null>(null);

  const gameType = gameTypeForTcgSlug(game);
  const type = (typed: string) => {
    setText(typed);
    // Blank text opens nothing. Otherwise each input asks for the section to be open, so one that
    // the player closed opens again with the next letter.
    if (typed.trim()) open('search');
  };
  // Every opened card passes through here, including one from the recent list, which then moves to
  // the front of that list.
  const show = (card: TcgCard) => {
    useCardLookupStore.getState().addRecentCard(game, card);
    setShown(card);
  };
  const draw = (cards: readonly TcgCard[]) => (
    <CardGrid
      {...{ cards, gameType, accent, pins }}
      faceFor={(card) => cardFaceFor(game, card)}
      onOpen={show}
    />
  );

  // Keyed by the section ids, so a section added to LOOKUP_SECTIONS does not compile until it has
  // content here. The order on screen comes from that list, not from this object.
  const contents: Readonly<Record<LookupSection['id'], SectionContent>> = {
    pinned: {
      isPresent: side === 'me',
      count: pins.length,
      content: (
        <KeptCards {...pinPage} cards={pins} draw={draw} empty="Open a card and pin it to keep it here." />
      ),
    },
    recent: {
      count: recentCards.length,
      content: (
        <KeptCards
          {...recentPage}
          cards={recentCards}
          draw={draw}
          empty="Cards that you open are listed here."
        />
      ),
    },
    search: {
      isPresent: text.trim() !== '',
      count: search.answer?.total ?? 0,
      content: <CatalogCards {...search} draw={draw} />,
    },
    all: {
      content: (
        <>
          {!browsing.hasFailed && browsing.sets && browsing.sets.length > 0 && (
            <select
              aria-label="Set"
              value={browsing.code}
              onChange={({ target }) => browsing.choose(target.value)}
            >
              {browsing.sets.map(({ code, name }) => (
                <option key={code} value={code}>
                  {name}
                </option>
              ))}
            </select>
          )}
          <CatalogCards {...browsing} draw={draw} />
        </>
      ),
    },
  };

  // While a card is shown, the body is inert, so neither clicks nor the focus reach the lists
  // under the dialog. The dialog is a sibling of the body and stays usable.
  return (
    <section className="qlmr-lookup" data-accent={accent} aria-label={NAMES[side]}>
      <div className="qlmr-lookup__body" inert={shown !== null}>
        <LookupSearch text={text} onChange={type} recentQueries={recentQueries} />
        {LOOKUP_SECTIONS.map(({ id, label, icon }) => {
          const { isPresent = true, count, content } = contents[id];
          if (!isPresent) return null;
          return (
            <section key={id} className="qlmr-lookup__section">
              <LookupSectionHeader
                {...{ label, icon, count }}
                isOpen={isOpen(id)}
                onToggle={() => toggle(id)}
              />
              {isOpen(id) && content}
            </section>
          );
        })}
      </div>
      {shown && (
        <LookupDetail
          card={shown}
          isPinned={pins.some(({ id }) => id === shown.id)}
          onPin={() => useCardLookupStore.getState().togglePin(game, shown)}
          onShare={onShare && (() => onShare(shown))}
          onClose={() => setShown(null)}
        >
          <CardDetailFace card={shown} face={cardFaceFor(game, shown)} gameType={gameType} />
        </LookupDetail>
      )}
    </section>
  );
}
