import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { identityColor, identityLabel } from './identities';

/** The look of a card without an image. */
export interface CardFrameInfo {
  frameColor: string;
  label: string;
  lines: string[];
}

/** Card types that determine the colour of the frame if the card has no identity. */
export const CARD_KIND_KEYWORDS = ['trainer', 'energy', 'spell', 'trap', 'item'] as const;

type CardKindKeyword = (typeof CARD_KIND_KEYWORDS)[number];

export const CARD_KIND_FRAME_COLORS: Readonly<Record<CardKindKeyword | 'default', string>> = {
  trainer: '#7FA6C9',
  energy: '#B8B08A',
  spell: '#2FA39A',
  trap: '#B5558C',
  item: '#A89070',
  default: '#5C677A',
};

/** The fields that hold the identities of a card. Each game uses another name. */
export const CARD_IDENTITY_FIELDS = ['colors', 'ink', 'color', 'aspects', 'attribute', 'domain'] as const;

export function cardFrame(card: unknown, gameType: unknown): CardFrameInfo {
  const fields = isRecord(card) ? card : {};
  const type = textOf(fields.type).trim();
  const identity = hasIdentity(type, gameType) ? firstColouredIdentity(fields, gameType) : undefined;
  const identityName = identity ? identityLabel(gameType, identity) : '';
  const typeLine = [identityName === type ? '' : identityName, type].filter(Boolean).join(' · ');
  return {
    frameColor: identityColor(gameType, identity) ?? kindFrameColor(type),
    label: type || identityName,
    lines: [textOf(fields.name).trim(), typeLine, textOf(fields.text).trim()].filter(Boolean),
  };
}

/** In Yu-Gi-Oh! data, spells and traps have their type as "attribute", which is not an identity. */
function hasIdentity(type: string, gameType: unknown): boolean {
  return gameType !== 'YU_GI_OH' || !/spell|trap/i.test(type);
}

function firstColouredIdentity(card: UnknownRecord, gameType: unknown): string | undefined {
  return CARD_IDENTITY_FIELDS.flatMap((field) => splitIdentities(card[field])).find((identity) =>
    identityColor(gameType, identity),
  );
}

function splitIdentities(value: unknown): string[] {
  return [value]
    .flat()
    .flatMap((text) => textOf(text).split('/'))
    .map((part) => part.trim())
    .filter(Boolean);
}

function kindFrameColor(type: string): string {
  const lowerType = type.toLowerCase();
  const kind = CARD_KIND_KEYWORDS.find((keyword) => lowerType.includes(keyword));
  return CARD_KIND_FRAME_COLORS[kind ?? 'default'];
}
