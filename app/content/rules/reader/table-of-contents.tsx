/*
 * Shows the chapters of the rulebook as buttons that unfold into lists of sections, below a search
 * field. The state lives in the `Reading` object, so clicks here call its functions and the result
 * returns through the props. During a search all chapters are open, and sections that don't match
 * are disabled but stay in place. When the active section changes, an effect scrolls its entry
 * into view within the list.
 */
import { useEffect, useRef } from 'react';
import type { RuleChapter, RuleSection } from '#shared/api/rules';
import { classNames } from '#shared/lib/class-names';
import { chunksOf } from '#shared/lib/lists';
import { countText } from '#shared/lib/texts';
import { DrawnNearby } from '../../../core/dom/drawn-nearby';
import { SearchField } from '../../../core/kit/fields/search-field';
import { Panel } from '../../../core/kit/layout/panel';
import { chapterTone } from './chapter-tone';
import { scrollIntoArea } from './scroll-area';
import type { Reading } from './use-reading';
import './table-of-contents.css';

export function TableOfContents({ reading }: { reading: Reading }) {
  // The field shows `query`, so typing appears at once. The count uses `shownQuery`, which may lag
  // behind but belongs to the same search as `found`.
  const { book, query, search, shownQuery, found, activeId } = reading;
  const area = useRef<HTMLDivElement>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs after the new active entry is marked.
  useEffect(() => {
    // Entries of closed chapters aren't rendered, so there may be nothing to scroll to.
    const entry = area.current?.querySelector('[aria-current]');
    if (area.current && entry) scrollIntoArea(area.current, entry);
  }, [activeId]);

  return (
    <Panel
      accent="library"
      eyebrow="Table of Contents"
      className="qlmr-rules-toc"
      contentClassName="qlmr-rules-toc__body"
      padding="none"
    >
      <div className="qlmr-rules-toc__search">
        <SearchField label="Search rules" placeholder="Search rules..." value={query} onChange={search} />
        {shownQuery !== '' && <p role="status">{countText(found.length, 'section')} found</p>}
      </div>
      <nav aria-label="Table of contents">
        <div ref={area} className="qlmr-rules-toc__chapters">
          {book.chapters.map((chapter, index) => (
            <RulesTocChapter
              key={chapter.id}
              chapter={chapter}
              isInFront={index < CHAPTERS_IN_FRONT}
              reading={reading}
            />
          ))}
        </div>
      </nav>
    </Panel>
  );
}

/** The number of chapters and entries that are visible at once when a search opens all chapters. */
const CHAPTERS_IN_FRONT = 3;
/**
 * Long chapters are split into pieces that are drawn separately: 70 entries become pieces of 30,
 * 30 and 10. The first piece is wanted at once in the front chapters and in chapters opened by
 * hand. So is the piece with the active section, because the effect above can scroll only to an
 * entry that exists.
 */
const ENTRIES_AT_ONCE = 30;

interface RulesTocChapterProps {
  chapter: RuleChapter;
  isInFront: boolean;
  reading: Reading;
}

function RulesTocChapter({ chapter, isInFront, reading }: RulesTocChapterProps) {
  const { book, shownQuery, expanded, toggleChapter, activeId } = reading;
  // The badge shows the length of this list, so it counts neither deeper sections nor matches of
  // the search.
  const top = book.topSectionsByChapter.get(chapter.id) ?? [];
  const isExpanded = expanded.includes(chapter.id);
  // A search opens the chapter without changing `expanded`, so the user's own choice is back once
  // the search is cleared.
  const isOpen = shownQuery !== '' || isExpanded;
  // Each top section is followed directly by its children: "hands" with the child "mulligan" gives
  // the entries hands, mulligan. A child appears under its parent, whatever chapter it names
  // itself.
  const entries = isOpen
    ? top.flatMap((section) => [section, ...(book.childrenByParent.get(section.id) ?? [])])
    : [];
  return (
    <div style={chapterTone(chapter)}>
      <button
        type="button"
        className="qlmr-rules-toc__chapter"
        aria-expanded={isOpen}
        onClick={() => toggleChapter(chapter.id)}
      >
        <span>{chapter.title}</span>
        <span className="qlmr-badge">{top.length}</span>
      </button>
      {chunksOf(entries, ENTRIES_AT_ONCE).map((sections, index) => (
        <DrawnNearby
          key={sections[0]?.id}
          height={`calc(${sections.length} * var(--entry))`}
          isWanted={(index === 0 && (isInFront || isExpanded)) || sections.some(({ id }) => id === activeId)}
        >
          <ul>
            {sections.map((section) => (
              <TocEntry key={section.id} section={section} reading={reading} />
            ))}
          </ul>
        </DrawnNearby>
      ))}
    </div>
  );
}

/**
 * An inactive entry gets undefined for `aria-current` and not false, because React would write
 * false as an attribute value, and the selector `[aria-current]` would then match each entry.
 */
function TocEntry({ section: { id, title, depth }, reading }: { section: RuleSection; reading: Reading }) {
  const { foundIds, activeId, open } = reading;
  return (
    <li>
      <button
        type="button"
        className={classNames('qlmr-rules-toc__entry', depth === 1 && 'qlmr-rules-toc__entry--deeper')}
        title={title}
        aria-current={id === activeId || undefined}
        disabled={!foundIds.has(id)}
        onClick={() => open(id)}
      >
        {title}
      </button>
    </li>
  );
}
