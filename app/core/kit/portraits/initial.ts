/** The letter that stands for a name; "" for a blank one. */
export function initialOf(name: string): string {
  const [first = ''] = name.trim();
  return first.toUpperCase();
}
