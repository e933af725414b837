/*
 * Reads an untyped record into a fixed set of display fields. The front comes from the record
 * itself and the back from its nested `back`, through the same reader, so both faces have the same
 * fields.
 */
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { cardFieldText, cardTexts } from './card-fields';

export interface SwuFace {
  name: string;
  type: string;
  subtitle: string;
  power: string;
  hp: string;
  text: string;
  epicAction: string;
}

export interface SwuCardModel {
  kind: 'swu';
  unique: boolean;
  cost: string;
  arena: string[];
  traits: string[];
  front: SwuFace;
  /** The back of a leader card. */
  back: SwuFace | null;
  /** Shown on small tiles. */
  tileStats: string[];
}

function faceOf(record: UnknownRecord): SwuFace {
  return {
    name: cardFieldText(record.name),
    type: cardFieldText(record.type),
    subtitle: cardFieldText(record.subtitle),
    power: cardFieldText(record.power),
    hp: cardFieldText(record.hp),
    text: cardFieldText(record.text),
    epicAction: cardFieldText(record.epicAction),
  };
}

function backOf(card: UnknownRecord): SwuFace | null {
  const back = isRecord(card.back) ? faceOf(card.back) : null;
  // A back with only hp or a subtitle filled in doesn't count and gives null.
  return back && (back.name || back.text || back.power) ? back : null;
}

/** The content of a card without an image, or null if the record has none. */
export function swuCardModel(card: UnknownRecord): SwuCardModel | null {
  const front = faceOf(card);
  const back = backOf(card);
  const unique = card.unique === true;
  const traits = cardTexts(card.traits);
  // "Ground / Space" becomes ["Ground", "Space"]. An empty field splits into one empty string,
  // which the filter removes so that the length test below sees an empty list.
  const arena = cardFieldText(card.arena)
    .split('/')
    .map((name) => name.trim())
    .filter(Boolean);
  const { subtitle, epicAction, power, hp } = front;
  // Strings and arrays both have a length, so one test covers them. Name, type, text and cost are
  // left out: a record with only those still gives null.
  const isBlank = [subtitle, epicAction, power, hp, traits, arena].every(({ length }) => length === 0);
  if (isBlank && !unique && !back) return null;

  // With power 3 and no hp the tile shows "3/-". With neither, the filter drops the entry.
  return {
    kind: 'swu',
    unique,
    cost: cardFieldText(card.cost),
    arena,
    traits,
    front,
    back,
    tileStats: [arena.join('/'), (power || hp) && `${power || '-'}/${hp || '-'}`].filter(Boolean),
  };
}
