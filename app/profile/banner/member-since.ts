import { epochMsOrNull } from '#shared/lib/dates';

/** "Member since Jan 2027", or null when nobody knows. */
export function memberSinceText(createdAt: string | null): string | null {
  const time = epochMsOrNull(createdAt);
  if (time === null) return null;
  const month = new Date(time).toLocaleDateString('en-US', { month: 'short', year: 'numeric' });
  return `Member since ${month}`;
}
