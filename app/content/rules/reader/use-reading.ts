import { useCallback, useDeferredValue, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useLocation } from 'react-router';
import { today } from '#shared/lib/dates';
import { toggleInList } from '#shared/lib/lists';
import { redirectRuleSection, rulebookChapters, rulebookSections } from '#shared/rules/rule-sections';
import type { RulesLoadResult } from '../load-rules-document';
import { groupRuleSections, matchingSections } from './rule-groups';

export type Reading = ReturnType<typeof useReading>;

/** The state of the reader. The search and the open chapters are kept when another game is selected. */
export function useReading(rulebook: RulesLoadResult | null) {
  const [query, setQuery] = useState('');
  const [expanded, setExpanded] = useState<readonly string[]>([]);
  const [activeId, setActiveId] = useState('');
  /** The section to scroll to. A new object each time, so that the same section can be requested again. */
  const [wanted, setWanted] = useState<{ id: string } | null>(null);
  // Rendering the matches takes longer than typing, so it may lag behind.
  const shownQuery = useDeferredValue(query);

  const doc = rulebook?.doc ?? null;
  const book = useMemo(() => {
    const sections = rulebookSections(doc);
    return {
      doc,
      sections,
      titles: new Map(sections.map(({ id, title }) => [id, title])),
      chapters: rulebookChapters(doc),
      ...groupRuleSections(sections),
    };
  }, [doc]);
  const [bookInHand, setBookInHand] = useState(book);
  if (book !== bookInHand) {
    setBookInHand(book);
    setActiveId('');
    setWanted(null);
  }
  const found = useMemo(() => matchingSections(book.sections, shownQuery), [book, shownQuery]);
  const foundIds = useMemo(() => new Set(found.map(({ id }) => id)), [found]);

  const search = (next: string) => {
    setQuery(next);
    // After clearing the search, continue at the section that the user has found.
    setWanted(next === '' && activeId ? { id: activeId } : null);
  };

  const open = useCallback((id: string) => setWanted({ id }), []);

  const openLinked = useEffectEvent((linked: string) => {
    const id = redirectRuleSection(rulebook?.rawDoc, linked, today()) ?? linked;
    if (!foundIds.has(id) && book.titles.has(id)) setQuery('');
    open(id);
  });
  const location = useLocation();
  useEffect(() => {
    const linked = new URLSearchParams(location.search).get('section') || location.hash.slice(1);
    if (rulebook?.rawDoc && linked) openLinked(linked);
  }, [rulebook, location]);

  return {
    book,
    query,
    search,
    shownQuery,
    found,
    foundIds,
    expanded,
    toggleChapter: (id: string) => setExpanded(toggleInList(expanded, id)),
    expandAll: () => setExpanded(book.chapters.map(({ id }) => id)),
    collapseAll: () => setExpanded([]),
    activeId,
    setActiveId,
    wanted,
    open,
  };
}
