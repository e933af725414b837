import { RulesDocument } from '#shared/api/rules';
import { today } from '#shared/lib/dates';
import { read } from '#shared/lib/reading';
import { visibleRuleSections } from '#shared/rules/rule-sections';

export function parseRulesDocument(text: string | null): RulesDocument | null {
  try {
    const { success, output } = read(RulesDocument, JSON.parse(text ?? ''));
    return success ? output : null;
  } catch {
    return null;
  }
}

export function rulesDocForToday(doc: RulesDocument | null): RulesDocument | null {
  return visibleRuleSections(doc, today());
}
