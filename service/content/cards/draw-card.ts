/*
 * Draws a card as an SVG text: frame, name, type line, artwork, rules text and footer. The text is
 * first wrapped into lines, and each line is then split into words and mana symbols. The artwork's
 * random values come from a source named after the card's id, and the layout hangs on the height
 * left for the artwork.
 */
import type { TcgCard } from '#shared/api/cards';
import { identityColor } from '#shared/cards/identities';
import { inkForBackground } from '#shared/cards/ink';
import { manaTextTokens } from '#shared/cards/text-tokens';
import { html, type Markup } from '#shared/lib/markup';
import { type Chance, chanceOf } from '../../core/chance';

const COLORLESS = '#A8A29A';
/** How many characters fit on a line. */
const LINE_LENGTH = 40;

/** A row of hills with crests at random heights, at least `height` above the ground. */
function hills(chance: Chance, height: number, opacity: number): Markup {
  // Five crests at x = 0, 110, 220, 330 and 440 span the whole view box. With a height of 90 their
  // y lies between 130 and 200, as y grows downwards from the top to the ground at 290. The
  // negative height of the front row lets crests sink to 310, below the ground.
  const crests = Array.from(
    { length: 5 },
    (_, index) => `${index * 110} ${290 - height - chance.number(0, 70)}`,
  );
  return html`<path d="M0 290L${crests.join('L')}V290z" stroke-linejoin="round" opacity="${opacity}"/>`;
}

function balloon(chance: Chance): Markup {
  // The path is drawn around the origin, so scaling by 0.6 to 1.4 doesn't shift the balloon from
  // its place.
  const place = `translate(${chance.number(50, 390)} ${chance.number(45, 140)}) scale(${chance.number(6, 14) / 10})`;
  return html`<path d="M-9 24a26 26 0 1 1 18 0l-4 14h-10zM-6 42h12v9h-12z" transform="${place}" opacity="0.8"/>`;
}

/**
 * Keeps the text's own line breaks and fills each line with as many words as fit. Symbols count as
 * written, so `{W}` takes three characters. Empty text gives one empty line.
 */
function wrapped(text: string): string[] {
  return text.split('\n').flatMap((paragraph) => {
    const lines = [''];
    for (const word of paragraph.split(' ')) {
      const line = `${lines.at(-1)} ${word}`.trim();
      // Exactly 40 characters still fit: 35 plus a space and a word of 4 stay together, while a
      // word of 5 starts a new line. Words are never split.
      if (line.length > LINE_LENGTH) lines.push(word);
      else lines[lines.length - 1] = line;
    }
    return lines;
  });
}

/** A line of the card's text, with mana symbols drawn as coloured letters. */
function printed(line: string): (Markup | string)[] {
  return manaTextTokens(line).map((token) =>
    token.kind === 'text'
      ? token.value
      : html`<tspan fill="${token.pip.color}" stroke="#1b1f2a" stroke-width="3" paint-order="stroke" font-weight="bold" letter-spacing="3">${token.pip.letter}</tspan>`,
  );
}

/** The card as an SVG picture, with a simple landscape as its artwork. */
export function drawCard(card: TcgCard): string {
  // The values are drawn from left to right through the template below, so another draw in between
  // changes the artwork after it.
  const chance = chanceOf(`art of ${card.id}`);
  // Only the first colour counts; a card with none, such as a land, gets the grey.
  const color = identityColor('MTG', card.colors?.[0]) ?? COLORLESS;
  const ink = inkForBackground(color);
  const [width, height] = card.orientation === 'landscape' ? [680, 488] : [488, 680];
  // The other parts take 390 of the height, which leaves 290 upright and 98 in landscape. The type
  // line, text box and text are placed relative to this, so they move up together on a landscape
  // card.
  const artHeight = height - 390;
  const lines = wrapped(card.text ?? '');
  const typeLine = [card.type, ...(card.subtypes ?? [])].filter(Boolean).join(' — ');
  // The artwork fills its frame and is cropped from the top, which keeps the ground in view. In
  // the text box, baselines start 32 below its top and are 26 apart, so seven lines fit into its
  // 210.
  return html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" font-family="sans-serif" font-size="19">
    <rect width="${width}" height="${height}" rx="24" fill="#15171c"/>
    <rect x="16" y="16" width="${width - 32}" height="${height - 32}" rx="14" fill="${color}"/>
    <g fill="${ink}" font-weight="bold">
      <text x="32" y="50" font-size="24">${card.name}</text>
      <text x="32" y="${artHeight + 104}">${typeLine}</text>
      <text x="${width - 32}" y="${height - 30}" text-anchor="end" font-size="26">
        ${card.power !== undefined && `${card.power}/${card.toughness}`}
      </text>
    </g>
    <svg x="32" y="68" width="${width - 64}" height="${artHeight + 8}" viewBox="0 0 440 290" preserveAspectRatio="xMidYMax slice">
      <rect width="440" height="290" fill="hsl(${chance.number(0, 359)} 45% 78%)"/>
      <circle cx="${chance.number(60, 380)}" cy="80" r="34" fill="#fff6d8"/>
      <g fill="hsl(${chance.number(0, 359)} 50% 32%)">
        ${hills(chance, 90, 0.45)}${balloon(chance)}${balloon(chance)}${hills(chance, 30, 0.75)}${hills(chance, -20, 1)}
      </g>
    </svg>
    <rect x="32" y="${artHeight + 120}" width="${width - 64}" height="210" rx="6" fill="#fdfaf1"/>
    ${lines.map((line, index) => html`<text x="46" y="${artHeight + 152 + index * 26}" fill="#1b1f2a">${printed(line)}</text>`)}
    <text x="32" y="${height - 32}" font-size="15" fill="${ink}">${card.set} ${card.number} · ${card.artist}</text>
  </svg>`.toString();
}
