/*
 * Reads a rulebook from JSON text and narrows a rulebook to the sections in force today, with null
 * standing for no rulebook.
 */
import { RulesDocument } from '#shared/api/rules';
import { today } from '#shared/lib/dates';
import { readOr } from '#shared/lib/reading';
import { visibleRuleSections } from '#shared/rules/rule-sections';

export function parseRulesDocument(text: string | null): RulesDocument | null {
  try {
    // `JSON.parse` throws on malformed text, which the catch turns into null, so callers needn't
    // handle exceptions.
    return readOr(RulesDocument, JSON.parse(text ?? ''), null);
  } catch {
    return null;
  }
}

export function rulesDocForToday(doc: RulesDocument | null): RulesDocument | null {
  return visibleRuleSections(doc, today());
}
