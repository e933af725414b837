/** One fact of a format or match, picked out by its key. */
export interface SummaryRow {
  key: string;
  label: string;
  value: string;
  hint?: string;
}

/** Rows without a hint have no such field, because screens draw a second line wherever there is one. */
export function summaryRow(key: string, label: string, value: string, hint?: string): SummaryRow {
  return hint ? { key, label, value, hint } : { key, label, value };
}
