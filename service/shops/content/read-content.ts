import { textOf } from '#shared/lib/texts';
import { Refusal } from '../../core/refusal';

/** The trimmed text. Refuses texts that are too long. */
export function readText(value: unknown, most: number): string {
  const text = textOf(value).trim();
  if (text.length > most) throw new Refusal(400, `This can be up to ${most} characters long.`);
  return text;
}

export function readTitle(value: unknown, most: number): string {
  const title = readText(value, most);
  if (title === '') throw new Refusal(400, 'Give it a name.');
  return title;
}

/** Refuses another record when the shop has reached the limit. */
export function requireRoom(records: readonly object[], most: number): void {
  if (records.length >= most) throw new Refusal(409, 'limit_reached');
}

export function findRecord<Item extends { id: string }>(records: readonly Item[], id: string): Item {
  const found = records.find((record) => record.id === id);
  if (!found) throw new Refusal(404, 'This was deleted.');
  return found;
}
