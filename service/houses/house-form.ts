/*
 * Checks what players enter about a House and refuses bad values with 400; `readIdentity` returns
 * tidied values that must replace the raw ones, while `requireSound` only checks.
 */
import { HOUSE_TEXT_LIMITS, MAX_PICKED_GAMES, REGIONS } from '#shared/houses/house-choices';
import { isHexColor } from '#shared/tokens/hex-color';
import { Refusal } from '../core/refusal';
import type { House } from './house';

/**
 * The limit applies after trimming: with a limit of 4, ' ABCD ' passes as 'ABCD'. A text of spaces
 * alone is refused like an empty one.
 */
function textWithin(value: string, max: number, what: string): string {
  const text = value.trim();
  if (text === '' || text.length > max) {
    throw new Refusal(400, `${what} takes 1 to ${max} characters.`);
  }
  return text;
}

/** Reads the name and the tag, which can't be changed after the House is founded. */
export function readIdentity({ name, tag }: Pick<House, 'name' | 'tag'>): Pick<House, 'name' | 'tag'> {
  return {
    name: textWithin(name, HOUSE_TEXT_LIMITS.name, 'The name'),
    tag: textWithin(tag, HOUSE_TEXT_LIMITS.tag, 'The tag').toUpperCase(),
  };
}

/** Refuses invalid values. Fields that are missing aren't checked. */
export function requireSound({ description, games, region, emblemColor }: Partial<House>): void {
  if ((description?.length ?? 0) > HOUSE_TEXT_LIMITS.description) {
    throw new Refusal(400, `The description takes up to ${HOUSE_TEXT_LIMITS.description} characters.`);
  }
  if ((games?.length ?? 0) > MAX_PICKED_GAMES) {
    throw new Refusal(400, `A House lists up to ${MAX_PICKED_GAMES} games.`);
  }
  // An empty or null region passes as none chosen, whereas a colour is skipped only when it is
  // undefined.
  if (region && !REGIONS.some(({ id }) => id === region)) throw new Refusal(400, 'There is no such region.');
  if (emblemColor !== undefined && !isHexColor(emblemColor)) throw new Refusal(400, 'That is no colour.');
}
