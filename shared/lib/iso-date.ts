const ISO_DATE = /^\d{4}-\d{2}-\d{2}$/;

/** Whether the value is text of the form YYYY-MM-DD that names a day of the calendar. */
export function isIsoDate(value: unknown): value is string {
  if (typeof value !== 'string' || !ISO_DATE.test(value)) return false;
  const day = new Date(`${value}T00:00:00Z`);
  // A day past the end of its month would otherwise be read as one of the next month.
  return !Number.isNaN(day.getTime()) && day.toISOString().startsWith(value);
}
