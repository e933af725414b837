import type { TcgCard } from '#shared/api/cards';
import { type CardBodyModel, cardBodyModel } from '#shared/cards/card-body';
import { cardFrame } from '#shared/cards/card-frame';
import { type CardLayout, cardLayout, layoutHasField } from '#shared/cards/card-layout';
import type { CardRegion } from '#shared/cards/card-layout-table';
import { inkForBackground } from '#shared/cards/ink';
import { type StatPill, statPills } from '#shared/cards/stat-pills';
import type { SwuFace } from '#shared/cards/swu-card';
import type { GameType } from '#shared/games/game-types';
import { clamp } from '#shared/lib/numbers';

/** "" for games that this version of the client doesn't know. */
export type CardGameType = GameType | '';

/** Only leader cards have a back. */
export type CardSide = 'front' | 'back';

/** Replaces missing fields with defaults. */
function sanitizeCardFields(card: TcgCard) {
  const { type = '', text = '', number = '', rarity = '', artist = '', attribute = '', subtypes = [] } = card;
  return { ...card, type, text, number: String(number), rarity, artist, attribute, subtypes };
}

type DrawnCard = ReturnType<typeof sanitizeCardFields>;

/** The data that the regions of a rendered card need. */
export interface CardDrawing {
  card: DrawnCard;
  gameType: CardGameType;
  layout: CardLayout;
  /** The colour of the frame, and of the text on it. */
  frameColor: string;
  ink: string;
  /** Data that only some games have. */
  body: CardBodyModel | null;
  /** The texts of the visible side. */
  face: SwuFace;
  /** The figures that aren't shown in a corner. */
  badges: readonly StatPill[];
  /** Whether the card has any figures. */
  hasPills: boolean;
  isFull: boolean;
}

export function cardDrawing(
  source: TcgCard,
  gameType: CardGameType,
  side: CardSide,
  isFull: boolean,
): CardDrawing {
  const card = sanitizeCardFields(source);
  const layout = cardLayout(card, gameType);
  const { frameColor } = cardFrame(card, gameType);
  const body = cardBodyModel(card, gameType);
  const pills = statPills(card, gameType);
  const isShownAbove = ({ kind }: StatPill) =>
    layoutHasField(layout, kind) || (kind === 'level' && layout.regions.includes('stars'));
  return {
    card,
    gameType,
    layout,
    frameColor,
    ink: inkForBackground(frameColor),
    body,
    face: faceOf(card, body, side),
    badges: pills.filter((pill) => !isShownAbove(pill)),
    hasPills: pills.length > 0,
    isFull,
  };
}

function faceOf(card: DrawnCard, body: CardBodyModel | null, side: CardSide): SwuFace {
  if (body?.kind === 'swu') return (side === 'back' && body.back) || body.front;
  const { name, type, text } = card;
  return { name, type, text, subtitle: '', power: '', hp: '', epicAction: '' };
}

/** The type of the card, as shown in the coloured bar. */
export function typeLine({ card, layout, face }: CardDrawing): string {
  // In this game subtypes are called traits and have their own place.
  const subtypes = layout.gameKey === 'swu' ? [] : card.subtypes;
  return [face.type || card.type, ...subtypes].filter(Boolean).join(' · ');
}

/** The label of the cost, if the game has a special word for it. */
export function costLabel({ card, layout }: CardDrawing): string {
  if (layout.gameKey !== 'onepiece') return '';
  return card.type.toLowerCase().includes('leader') ? 'Life' : 'DON!!';
}

const STARS_MAX = 13;

/** The number of stars, or null if the card has no level. */
export function starCount({ level = '' }: Pick<TcgCard, 'level'>): number | null {
  const stars = level === '' ? Number.NaN : Number(level);
  return Number.isFinite(stars) ? clamp(Math.floor(stars), 0, STARS_MAX) : null;
}

/** The figures of cards from games without a layout of their own. */
export function fallbackStatChips({
  power,
  toughness,
  attribute,
  level,
  atk,
  def,
}: Partial<TcgCard>): string[] {
  const isGiven = (value: string | number = '') => value !== '';
  const named = (name: string, value?: string | number) => (isGiven(value) ? `${name} ${value}` : '');
  const strength = isGiven(power) && isGiven(toughness) ? `${power}/${toughness}` : '';
  return [
    strength,
    [attribute ?? ''].flat().join('/'),
    named('Lv', level),
    named('ATK', atk),
    named('DEF', def),
  ].filter(Boolean);
}

/** The height of each region as a share of the card's height. */
const REGION_SHARES: Readonly<Partial<Record<CardRegion, number>>> = {
  top: 0.1,
  stars: 0.05,
  namebar: 0.1,
  typeblock: 0.07,
  stats: 0.07,
  strip: 0.06,
  foot: 0.06,
};

/** The share that is left for the text. Null for cards without art or text. */
function textBoxShare(regions: readonly CardRegion[], artShare: number): number | null {
  if (!regions.includes('art') || !regions.includes('text')) return null;
  const others = regions.reduce((sum, region) => sum + (REGION_SHARES[region] ?? 0), artShare);
  return clamp(1 - others, 0.12, 0.6);
}

/** The visible regions, each with its share of the height. */
export function regionShares({ layout, isFull }: CardDrawing): [CardRegion, number][] {
  const regions = layout.regions.filter((region) => isFull || region !== 'strip');
  const shares = {
    ...REGION_SHARES,
    art: layout.artShare,
    text: textBoxShare(regions, layout.artShare) ?? 1,
  };
  return regions.map((region) => [region, shares[region] ?? 0]);
}
