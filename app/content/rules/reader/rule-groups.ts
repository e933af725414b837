import type { RuleChapter, RuleSection } from '#shared/api/rules';
import { chunksOf, groupBy } from '#shared/lib/lists';

/** The sections grouped for the table of contents, in the order of the book. */
export function groupRuleSections(sections: readonly RuleSection[]) {
  return {
    topSectionsByChapter: groupBy(
      sections.filter(({ depth }) => depth === 0),
      ({ chapterId }) => chapterId,
    ),
    childrenByParent: groupBy(
      sections.filter(({ depth, parentId }) => depth === 1 && parentId),
      ({ parentId }) => parentId,
    ),
  };
}

/** The sections whose title or text contains the query. A blank query matches all. */
export function matchingSections(sections: readonly RuleSection[], query: string): readonly RuleSection[] {
  if (query.trim() === '') return sections;
  const wanted = query.toLowerCase();
  return sections.filter(({ title, searchText = '' }) =>
    [title, searchText].some((text) => text.toLowerCase().includes(wanted)),
  );
}

/** Some sections of a chapter that are rendered together. */
export interface RulebookPage {
  chapter: RuleChapter;
  sections: readonly RuleSection[];
  beginsChapter: boolean;
  /** The number of sections before this page. */
  position: number;
}

const PAGE_LENGTH = 8;

/** Splits the sections into pages. Chapters without sections are left out. */
export function rulebookPages(
  chapters: readonly RuleChapter[],
  sections: readonly RuleSection[],
): RulebookPage[] {
  const byChapter = groupBy(sections, ({ chapterId }) => chapterId);
  let position = 0;
  return chapters.flatMap((chapter) =>
    chunksOf(byChapter.get(chapter.id) ?? [], PAGE_LENGTH).map((onPage, index) => {
      const page = { chapter, sections: onPage, beginsChapter: index === 0, position };
      position += onPage.length;
      return page;
    }),
  );
}
