/*
 * Renders the rulebook, or the matches of a search, as one scrollable text and reports which
 * section is being read. All data and actions come in through `reading`. A followed link arrives
 * as `wanted`: its section is scrolled to the top and made active, and scroll events are then
 * ignored until the user scrolls by hand. From then on the section at the reading line becomes the
 * active one.
 */
import { useEffect, useMemo, useRef } from 'react';
import type { GameType } from '#shared/games/game-types';
import { DrawnNearby } from '../../../core/dom/drawn-nearby';
import { onScrollByHand } from '../../../core/dom/scroll-by-hand';
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { chapterTone } from './chapter-tone';
import { HeroQuickReference } from './hero-quick-reference';
import { rulebookPages } from './rule-groups';
import { RuleSectionBlock } from './rule-section-block';
import { RulesDocSection } from './rules-doc-section';
import { scrollToTop } from './scroll-area';
import type { Reading } from './use-reading';
import './reading-pane.css';

interface ReadingPaneProps {
  gameType: GameType;
  reading: Reading;
}

export function ReadingPane({ gameType, reading }: ReadingPaneProps) {
  const { book, shownQuery, expandAll, collapseAll } = reading;
  return (
    <Panel
      accent="library"
      eyebrow="Rulebook"
      title={book.chapters.map(({ title }) => title).join(' • ') || 'Rules'}
      actions={
        <>
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={expandAll}>
            Expand menu
          </button>
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={collapseAll}>
            Collapse menu
          </button>
        </>
      }
      className="qlmr-rules-pane"
      contentClassName="qlmr-rules-pane__body"
      padding="none"
    >
      {/* The key scrolls to the top for each new search. */}
      <RulebookText key={shownQuery} gameType={gameType} reading={reading} />
    </Panel>
  );
}

/** The first sections are rendered immediately, because they fill the pane. */
const SECTIONS_IN_FRONT = 6;

/** The section at this height, as a share of the pane's height, counts as the one being read. */
const READING_LINE = 0.15;

/**
 * Holds the scrolling area and what belongs to one search. The key in ReadingPane remounts it for
 * a new query, which also resets isPlaced.
 */
function RulebookText({ gameType, reading }: ReadingPaneProps) {
  const { book, found, shownQuery, search, wanted, open, setActiveId } = reading;
  const area = useRef<HTMLDivElement>(null);
  const pages = useMemo(() => rulebookPages(book.chapters, found), [book, found]);
  /**
   * True after following a link, until the user scrolls: if the linked section is short, the next one would be at the
   * reading line.
   */
  const isPlaced = useRef(false);

  // The section must already be in the document, which is why isWanted below is true for the page
  // that contains it. The effect compares `wanted` by identity, so a new object with the same id
  // scrolls again.
  useEffect(() => {
    // An id may hold characters with a meaning in selectors or begin with a digit, so it is
    // escaped.
    const section = wanted && area.current?.querySelector(`#${CSS.escape(wanted.id)}`);
    if (!area.current || !section) return;
    // Set before scrolling, because the scroll events would otherwise let noticeSection replace
    // the linked section.
    isPlaced.current = true;
    scrollToTop(area.current, section);
    // The first scroll moves the text inside the pane. This one moves the surrounding page, and
    // only if the pane isn't fully in view.
    area.current.scrollIntoView({ block: 'nearest' });
    setActiveId(section.id);
  }, [wanted, setActiveId]);

  useEffect(() => {
    if (!area.current) return;
    return onScrollByHand(area.current, () => {
      isPlaced.current = false;
    });
  }, []);

  const noticeSection = () => {
    // While a link holds its place, the active section remains the linked one.
    if (!area.current || isPlaced.current) return;
    const { left, top, width, height } = area.current.getBoundingClientRect();
    // Probes the middle of the pane: with a top of 100 and a height of 600, the point is at 100 +
    // 600 * 0.15 = 190 pixels.
    const read = document.elementFromPoint(left + width / 2, top + height * READING_LINE);
    const section = read?.closest('section[id]');
    // Where no section with an id encloses the point, the previous one stays active.
    if (section) setActiveId(section.id);
  };

  // Until a page is drawn, its height is estimated at 8rem per section, so three sections reserve
  // 24rem and the scrollbar stays roughly right. The introduction and the hero links are left out
  // during a search, so that only matches or the empty notice remain.
  return (
    <div ref={area} className="qlmr-rules-pane__text" onScroll={noticeSection}>
      {shownQuery === '' && book.doc?.meta && <RulesDocSection meta={book.doc.meta} gameType={gameType} />}
      {pages.map(({ chapter, sections, beginsChapter, position }) => (
        <DrawnNearby
          key={sections[0]?.id}
          height={`${sections.length * 8}rem`}
          isWanted={position < SECTIONS_IN_FRONT || sections.some(({ id }) => id === wanted?.id)}
        >
          {beginsChapter && (
            <h3 className="qlmr-rules-pane__chapter" style={chapterTone(chapter)}>
              {chapter.title}
            </h3>
          )}
          {sections.map((section) => (
            <RuleSectionBlock
              key={section.id}
              section={section}
              parentTitle={section.depth === 1 ? book.titles.get(section.parentId ?? '') : undefined}
              gameType={gameType}
              query={shownQuery}
              onOpen={open}
            />
          ))}
        </DrawnNearby>
      ))}
      {shownQuery === '' && <HeroQuickReference heroIndex={book.doc?.heroIndex} />}
      {shownQuery !== '' && found.length === 0 && (
        <EmptyState
          action={
            <button type="button" className="qlmr-btn" onClick={() => search('')}>
              Clear search
            </button>
          }
        >
          No rules match "{shownQuery}"
        </EmptyState>
      )}
    </div>
  );
}
