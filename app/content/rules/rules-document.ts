import type { RulesDocument } from '#shared/api/rules';
import { dateKey } from '#shared/lib/dates';
import { isRecord } from '#shared/lib/records';
import { visibleRuleSections } from '#shared/rules/rule-sections';
import { cleanHtml } from '../../core/dom/clean-html';

export function isValidRulesDocument(value: unknown): value is RulesDocument {
  return isRecord(value) && value.schema === 2 && Array.isArray(value.sections) && value.sections.length > 0;
}

export function parseRulesDocument(text: string | null): RulesDocument | null {
  try {
    const value: unknown = JSON.parse(text ?? '');
    return isValidRulesDocument(value) ? value : null;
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
  const html: unknown = record[field];
  return typeof html === 'string' ? { ...record, [field]: cleanHtml(html) } : record;
}
