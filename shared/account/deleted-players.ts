export const DELETED_PLAYER_NAME = 'Deleted player';

/** Erasing an account leaves a name of this form in the records of others. */
export const DELETED_PLAYER_ID_PATTERN = /^deleted_[0-9a-f]{8}$/;

export function isDeletedPlayerName(value: unknown): boolean {
  return typeof value === 'string' && DELETED_PLAYER_ID_PATTERN.test(value);
}

/** The name to show for a player, wherever one is shown. */
export function displayPlayerName(name: unknown): string {
  if (typeof name !== 'string') return '';
  return isDeletedPlayerName(name) ? DELETED_PLAYER_NAME : name;
}
