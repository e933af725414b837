import { DELETED_PLAYER_NAME } from '#shared/account/deleted-players';
import type { PlayerRecord } from '#shared/api/players';
import { foldText } from '#shared/lib/search';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { players } from '../players/players';
import { accounts } from './accounts';

/** Greek and Cyrillic letters, each with the Latin one that looks like it. */
const LOOKALIKES = new Map(
  ['αa', 'βb', 'εe', 'ηh', 'ιi', 'κk', 'μm', 'νn', 'οo', 'ρp', 'τt', 'υy', 'χx']
    .concat(['аa', 'вb', 'еe', 'ѕs', 'іi', 'јj', 'кk', 'мm', 'нh', 'оo', 'рp', 'сc', 'тt', 'уy', 'хx'])
    .map(([other = '', latin = '']) => [other, latin]),
);

/** What can be seen of a name, whichever way it is written. The braille pattern has no dots. */
const visible = (name: string) =>
  // Among small letters a capital "I" is read as an "l".
  foldText(name.replace(/(?<=\p{Ll}I*)I/gu, 'l'))
    .replace(/[\p{Default_Ignorable_Code_Point}\p{Z}\p{C}\u2800]/gu, '')
    .replace(/[\p{Script=Greek}\p{Script=Cyrillic}]/gu, (letter) => LOOKALIKES.get(letter) ?? letter);

/** Who says something in the name of the service. */
const SERVICE_NAMES = [
  ...['System', 'Quillmoor', 'Admin', 'Administrator', 'Moderator'],
  DELETED_PLAYER_NAME,
].map(visible);

/** Keeps players from passing for somebody else. */
export function playerNames({ use }: Ground) {
  const { present } = use(players);
  const { named } = use(accounts);

  return {
    /** Refuses a name that isn't the player's own, or nobody's. Null for somebody new. */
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
