export interface RuleChapter {
  id: string;
  title: string;
  /** The colour that it is shown in. */
  tone?: string;
}

export interface RuleSection {
  id: string;
  chapterId: string;
  title: string;
  /** 1 directly under a heading, larger for deeper sections. */
  depth: number;
  /** The heading that the section sits under. */
  parentId?: string;
  /** The section that this one replaces. */
  supersedes?: string;
  /** The first day (YYYY-MM-DD) on which the section is in force. */
  activeFrom?: string;
  /** The first day on which it no longer is. */
  activeUntil?: string;
  /** What the search looks through. */
  searchText?: string;
  bodyHtml?: string;
}

/** What stands before the chapters. */
export interface RulesMeta {
  tagline?: string;
  summaryHtml?: string;
  facts?: { value: string | number; label: string; icon: string }[];
  /** The steps of a turn, in order. */
  coreLoop?: { title: string; desc: string }[];
  /** What lies in the box. */
  contents?: { label: string; detail: string }[];
}

/** A game's rulebook: GET `/api/rules/<game type>`, and the file "rules.json" of the game's pack. */
export interface RulesDocument {
  schema: 2;
  name?: string;
  version?: string;
  meta?: RulesMeta;
  /** The slugs of the heroes that have a page of their own. */
  heroIndex?: Record<string, string>;
  chapters?: RuleChapter[];
  sections: RuleSection[];
}
