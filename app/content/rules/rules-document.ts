import { RulesDocument } from '#shared/api/rules';
import { dateKey } from '#shared/lib/dates';
import { read } from '#shared/lib/reading';
import { visibleRuleSections } from '#shared/rules/rule-sections';
import { cleanHtml } from '../../core/dom/clean-html';

export function parseRulesDocument(text: string | null): RulesDocument | null {
  try {
    const { success, output } = read(RulesDocument, JSON.parse(text ?? ''));
    return success ? output : null;
  } catch {
    return null;
  }
}

/** The document as it reads today, fit to be drawn. */
export function rulesDocForToday(doc: RulesDocument | null): RulesDocument | null {
  const today = visibleRuleSections(doc, dateKey(new Date()));
  return (
    today && {
      ...today,
      meta: today.meta && cleanField(today.meta, 'summaryHtml'),
      sections: today.sections.map((section) => cleanField(section, 'bodyHtml')),
    }
  );
}

function cleanField<F extends string, R extends { [field in F]?: string }>(record: R, field: F): R {
  const html = record[field];
  return html === undefined ? record : { ...record, [field]: cleanHtml(html) };
}
