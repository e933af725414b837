/*
 * Turns a rulebook written as nested chapters into a document with two flat lists, chapters and
 * sections. Each section is given its chapter, its depth and, if it goes deeper, its parent, so
 * the nesting can be rebuilt from the flat list.
 */
import type { RuleChapter, RuleSection, RulesDocument } from '#shared/api/rules';
import { html } from '#shared/lib/markup';

interface WrittenSection extends Pick<RuleSection, 'activeFrom' | 'activeUntil' | 'supersedes'> {
  id: string;
  title: string;
  paragraphs: readonly string[];
  /** Sections that go further into it. */
  more?: readonly WrittenSection[];
}

interface WrittenChapter extends RuleChapter {
  sections: readonly WrittenSection[];
}

interface WrittenRulebook extends Pick<RulesDocument, 'name' | 'version' | 'meta' | 'heroIndex'> {
  chapters: readonly WrittenChapter[];
}

export function rulebook({ chapters, ...book }: WrittenRulebook): RulesDocument {
  // A section is followed directly by the ones under its more, and chapters keep their order, so
  // reading the list from top to bottom gives the book as written.
  return {
    schema: 2,
    ...book,
    chapters: chapters.map(({ id, title, tone }) => ({ id, title, tone })),
    sections: chapters.flatMap(({ id, sections }) =>
      sections.flatMap(({ more = [], ...section }) => [
        ruleSection(section, { chapterId: id, depth: 0 }),
        ...more.map((deeper) => ruleSection(deeper, { chapterId: id, depth: 1, parentId: section.id })),
      ]),
    ),
  };
}

function ruleSection(
  { paragraphs, ...section }: WrittenSection,
  place: Pick<RuleSection, 'chapterId' | 'depth' | 'parentId'>,
): RuleSection {
  // The same paragraphs serve twice, as plain text for searching and as markup for showing. The
  // space in the join keeps the last word of one paragraph apart from the first of the next.
  return {
    ...section,
    ...place,
    searchText: paragraphs.join(' '),
    bodyHtml: paragraphs.map((paragraph) => html`<p>${paragraph}</p>`).join(''),
  };
}
