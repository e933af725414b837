/** One line in the summary of a format or match. Screens select lines by `key`. */
export interface SummaryRow {
  key: string;
  label: string;
  value: string;
  hint?: string;
}

/** Leave out `hint` instead of setting it to undefined: screens draw a second line wherever the property exists. */
export function summaryRow(key: string, label: string, value: string, hint?: string): SummaryRow {
  return hint ? { key, label, value, hint } : { key, label, value };
}
