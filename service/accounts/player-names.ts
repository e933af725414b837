import { DELETED_PLAYER_NAME } from '#shared/account/deleted-players';
import type { PlayerRecord } from '#shared/api/players';
import { foldText } from '#shared/lib/search';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';
import { accounts } from './accounts';

/** Greek and Cyrillic letters → the Latin letter that looks the same. */
const LOOKALIKES = new Map(
  ['αa', 'βb', 'εe', 'ηh', 'ιi', 'κk', 'μm', 'νn', 'οo', 'ρp', 'τt', 'υy', 'χx']
    .concat(['аa', 'вb', 'еe', 'ѕs', 'іi', 'јj', 'кk', 'мm', 'нh', 'оo', 'рp', 'сc', 'тt', 'уy', 'хx'])
    .map(([other = '', latin = '']) => [other, latin]),
);

/**
 * Reduces a name to what a reader sees, so that look-alikes compare equal. U+2800 is a braille pattern without dots.
 */
const visible = (name: string) =>
  // After lower-case letters a capital "I" looks like an "l".
  foldText(name.replace(/(?<=\p{Ll}I*)I/gu, 'l'))
    .replace(/[\p{Default_Ignorable_Code_Point}\p{Z}\p{C}\u2800]/gu, '')
    .replace(/[\p{Script=Greek}\p{Script=Cyrillic}]/gu, (letter) => LOOKALIKES.get(letter) ?? letter);

/** Names that would make a player look like the service or its staff. */
const SERVICE_NAMES = [
  ...['System', 'Quillmoor', 'Admin', 'Administrator', 'Moderator'],
  DELETED_PLAYER_NAME,
].map(visible);

/** Keeps players from impersonating others by a name that looks the same. */
export function playerNames({ use }: Ground) {
  const { present } = use(players);
  const { named } = use(accounts);

  return {
    /** Refuses a name that another player or the service uses. `own` is the player who wants it, or null at sign-up. */
    requireFree(name: string, own: PlayerRecord | null): void {
      const shown = visible(name);
      if (shown === '') throw new Refusal(400, 'Choose a name that can be seen.');
      const isTaken =
        SERVICE_NAMES.includes(shown) ||
        (named(name)?.player ?? own) !== own ||
        present().some((player) => player !== own && visible(player.displayName) === shown);
      if (isTaken) throw new Refusal(409, 'That name is taken.');
    },
  };
}
