import { textOf } from '#shared/lib/texts';
import { Refusal } from '../../core/refusal';

/** What was typed, without the space around it. */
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

/** Refuses one more than the shop has room for. */
export function requireRoom(records: readonly object[], most: number): void {
  if (records.length >= most) throw new Refusal(409, 'limit_reached');
}

export function findRecord<Item extends { id: string }>(records: readonly Item[], id: string): Item {
  const found = records.find((record) => record.id === id);
  if (!found) throw new Refusal(404, 'This was deleted.');
  return found;
}
