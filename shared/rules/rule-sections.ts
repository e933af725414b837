import type { RuleChapter, RuleSection, RulesDocument } from '#shared/api/rules';
import { isIsoDate } from '#shared/lib/dates';

type MaybeDocument = RulesDocument | null | undefined;

export function rulebookSections(doc: MaybeDocument): readonly RuleSection[] {
  return Array.isArray(doc?.sections) ? doc.sections : [];
}

export function rulebookChapters(doc: MaybeDocument): (RuleChapter & { count: number })[] {
  const chapters = Array.isArray(doc?.chapters) ? doc.chapters : [];
  const sections = rulebookSections(doc);
  return chapters.map((chapter) => ({
    ...chapter,
    count: sections.filter(({ chapterId }) => chapterId === chapter.id).length,
  }));
}

/** Without a valid date, hides all sections that have a start date. */
export function isSectionActive(section: RuleSection, date: string, isValidDate: boolean): boolean {
  const { activeFrom, activeUntil } = section;
  if (activeFrom && (!isValidDate || date < activeFrom)) return false;
  return !(activeUntil && isValidDate && date >= activeUntil);
}

/** The document with the sections that apply on a date. */
export function visibleRuleSections(doc: MaybeDocument, date: string): RulesDocument | null {
  if (!doc) return null;
  if (!Array.isArray(doc.sections)) return { ...doc };
  const isValidDate = isIsoDate(date);
  const active = rulebookSections(doc).filter((section) => isSectionActive(section, date, isValidDate));
  return { ...doc, sections: moveUnderSuccessors(active, rulebookSections(doc)) };
}

/**
 * Moves the subsections of a replaced section to the new one. They are dropped if there is no replacement, or if the
 * replacement has its own subsections.
 */
function moveUnderSuccessors(active: readonly RuleSection[], all: readonly RuleSection[]): RuleSection[] {
  const activeIds = new Set(active.map(({ id }) => id));
  const hiddenIds = new Set(all.map(({ id }) => id).filter((id) => !activeIds.has(id)));
  const headingsWithChildren = new Set(active.filter(isSubsection).map(({ parentId }) => parentId));

  return active.flatMap((section) => {
    const { parentId } = section;
    if (!isSubsection(section) || !parentId || !hiddenIds.has(parentId)) return [section];
    const successor = successorOf(parentId, active);
    return successor && !headingsWithChildren.has(successor) ? [{ ...section, parentId: successor }] : [];
  });
}

function isSubsection({ depth }: RuleSection): boolean {
  return depth === 1;
}

function successorOf(id: string | undefined, sections: readonly RuleSection[]): string | undefined {
  return id ? sections.find(({ supersedes }) => supersedes === id)?.id : undefined;
}

/** The section to open for a link on a date: the linked one, or its replacement or parent. Null if there is none. */
export function redirectRuleSection(doc: MaybeDocument, id: unknown, date: string): string | null {
  const visible = rulebookSections(visibleRuleSections(doc, date));
  const ifVisible = (wanted?: string) => visible.find((section) => section.id === wanted)?.id;

  const section = rulebookSections(doc).find((candidate) => candidate.id === id);
  if (!section) return null;
  const { supersedes, parentId } = section;
  return (
    ifVisible(section.id) ??
    successorOf(section.id, visible) ??
    ifVisible(supersedes) ??
    ifVisible(parentId) ??
    successorOf(parentId, visible) ??
    null
  );
}
