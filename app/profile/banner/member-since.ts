import { epochMsOrNull } from '#shared/lib/dates';

/** Formats the date as "Member since Jan 2027". Null if it is unknown. */
export function memberSinceText(createdAt: string | null): string | null {
  const time = epochMsOrNull(createdAt);
  if (time === null) return null;
  const month = new Date(time).toLocaleDateString('en-US', { month: 'short', year: 'numeric' });
  return `Member since ${month}`;
}
