import {
  either,
  filledText,
  id,
  list,
  longText,
  map,
  number,
  openRecord,
  optional,
  type Read,
  record,
  text,
  where,
} from '#shared/lib/reading';

export const RuleChapter = openRecord({
  id,
  title: text,
  /** The accent colour of the chapter. */
  tone: optional(text),
});
export type RuleChapter = Read<typeof RuleChapter>;

export const RuleSection = openRecord({
  id,
  chapterId: text,
  title: text,
  /** 0 for a top-level section, 1 for one below another. */
  depth: number,
  /** The section above this one. */
  parentId: optional(id),
  /** The section that this one replaces. */
  supersedes: optional(id),
  /** The first day (YYYY-MM-DD) on which the section applies. */
  activeFrom: optional(text),
  /** The first day on which it no longer applies. */
  activeUntil: optional(text),
  /** The text that the search looks through. */
  searchText: optional(longText),
  bodyHtml: optional(longText),
});
export type RuleSection = Read<typeof RuleSection>;

/** The introduction before the chapters. */
export const RulesMeta = openRecord({
  tagline: optional(text),
  summaryHtml: optional(longText),
  facts: optional(list(record({ value: either(text, number), label: filledText, icon: text }))),
  /** The steps of a turn, in order. */
  coreLoop: optional(list(record({ title: filledText, desc: text }))),
  /** The contents of the game's box. */
  contents: optional(list(record({ label: filledText, detail: text }))),
});
export type RulesMeta = Read<typeof RulesMeta>;

/** The rulebook of a game: GET `/api/rules/<game type>`, or the file "rules.json" of the game's pack. */
export const RulesDocument = openRecord({
  /** The version of this format. */
  schema: where(number, (schema) => schema === 2),
  name: optional(text),
  version: optional(text),
  meta: optional(RulesMeta),
  /** Slugs of heroes that have a page of their own. */
  heroIndex: optional(map(text)),
  chapters: optional(list(RuleChapter)),
  sections: where(list(RuleSection), (sections) => sections.length > 0),
});
export type RulesDocument = Read<typeof RulesDocument>;
