export const DELETED_PLAYER_NAME = 'Deleted player';

/** When an account is erased, its name in other players' records is replaced by one of this form. */
export const DELETED_PLAYER_ID_PATTERN = /^deleted_[0-9a-f]{8}$/;

export function isDeletedPlayerName(value: unknown): boolean {
  return typeof value === 'string' && DELETED_PLAYER_ID_PATTERN.test(value);
}

/** The name to show for a player. Always use it, because deleted players have a placeholder as their name. */
export function displayPlayerName(name: unknown): string {
  if (typeof name !== 'string') return '';
  return isDeletedPlayerName(name) ? DELETED_PLAYER_NAME : name;
}
