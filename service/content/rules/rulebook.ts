/*
 * Turns rulebooks written as nested chapters and sections into the flat document that clients
 * read. Each written section goes through ruleSection, which renders its text to HTML and gathers
 * the same text for searching, while rulebook settles its place: chapter, depth and parent.
 */
import type { RuleChapter, RuleSection, RulesDocument } from '#shared/api/rules';
import { html } from '#shared/lib/markup';

/**
 * The three picked fields reach the finished section unchanged, through the rest spread in
 * ruleSection.
 */
interface WrittenSection extends Pick<RuleSection, 'activeFrom' | 'activeUntil' | 'supersedes'> {
  id: string;
  title: string;
  paragraphs: readonly string[];
  /** A list shown below the paragraphs. */
  points?: readonly string[];
  /** Rows of cells; the first row holds the headings. */
  table?: readonly (readonly string[])[];
  /** Subsections. */
  more?: readonly WrittenSection[];
}

interface WrittenChapter extends RuleChapter {
  sections: readonly WrittenSection[];
}

interface WrittenRulebook extends Pick<RulesDocument, 'name' | 'version' | 'meta' | 'heroIndex'> {
  chapters: readonly WrittenChapter[];
}

/**
 * Each section is followed directly by its subsections, so the order of the list is the reading
 * order. A section "phases" holding "first-turn" gives "phases" at depth 0, then "first-turn" at
 * depth 1 with parentId "phases".
 */
export function rulebook({ chapters, ...book }: WrittenRulebook): RulesDocument {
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

/**
 * The first table row becomes the headings. A table of headings alone draws nothing, yet its words
 * still reach searchText.
 */
function ruleSection(
  { paragraphs, points = [], table: [headings = [], ...rows] = [], ...section }: WrittenSection,
  place: Pick<RuleSection, 'chapterId' | 'depth' | 'parentId'>,
): RuleSection {
  const body = [
    ...paragraphs.map((text) => html`<p>${text}</p>`),
    points.length > 0 && html`<ul>${points.map((text) => html`<li>${text}</li>`)}</ul>`,
    rows.length > 0 &&
      html`<table>
        <thead><tr>${headings.map((text) => html`<th>${text}</th>`)}</tr></thead>
        <tbody>${rows.map((cells) => html`<tr>${cells.map((text) => html`<td>${text}</td>`)}</tr>`)}</tbody>
      </table>`,
  ];
  return {
    ...section,
    ...place,
    searchText: [...paragraphs, ...points, ...headings, ...rows.flat()].join(' '),
    bodyHtml: html`${body}`.toString(),
  };
}
