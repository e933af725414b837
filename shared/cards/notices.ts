/** The notice that a game belongs to its owner and this service does not. */
export function trademarkNotice(game: string, owner: string): string {
  const name = owner.replace(/\.+$/, '');
  return `${game} is a trademark of ${name}. Quillmoor is not affiliated with, endorsed or sponsored by ${name}.`;
}
