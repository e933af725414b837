/*
 * Splits a card's text into plain text and symbols with one scanner for all games. The game only
 * chooses the function that turns the content of braces into a pip, or into null if it must stay
 * text. The text is truncated before the scan, so all positions refer to the truncated text.
 */
import { cutCardText } from './card-fields';
import { type CardGameKey, cardGameKey } from './game-keys';
import { type EnergyPip, energyPip, manaPip } from './pips';

export type TextToken = { kind: 'text'; value: string } | { kind: 'energy'; pip: EnergyPip };

/**
 * The content can't include braces, so in `{{L}` the match starts at the second brace and the
 * first stays text.
 */
const BRACED = /\{([^{}]{1,12})\}/g;

/** Splits a text at symbols in braces. Braces with other content remain text. */
function readSymbols(value: unknown, pipOf: (symbol: string) => EnergyPip | null): TextToken[] {
  const text = cutCardText(value);
  const tokens: TextToken[] = [];
  let read = 0;
  const addTextUpTo = (end: number) => {
    if (end > read) tokens.push({ kind: 'text', value: text.slice(read, end) });
  };
  for (const match of text.matchAll(BRACED)) {
    const [braced, symbol = ''] = match;
    const pip = pipOf(symbol);
    // `read` doesn't move, so the rejected braces join the next run of text instead of forming
    // their own token.
    if (!pip) continue;
    addTextUpTo(match.index);
    tokens.push({ kind: 'energy', pip });
    read = match.index + braced.length;
  }
  addTextUpTo(text.length);
  return tokens;
}

export function pokemonTextTokens(text: unknown): TextToken[] {
  return readSymbols(text, (symbol) => {
    const pip = energyPip(symbol);
    // An unknown name also yields a pip, so `known` has to be tested to keep `{basic}` as text.
    return pip.known ? pip : null;
  });
}

export function manaTextTokens(text: unknown): TextToken[] {
  return readSymbols(text, manaPip);
}

const TOKENS_BY_GAME: Partial<Record<CardGameKey, (text: unknown) => TextToken[]>> = {
  pokemon: pokemonTextTokens,
  mtg: manaTextTokens,
};

export function cardTextTokens(text: unknown, game: unknown): TextToken[] {
  // Finding no pips still truncates the text and gives an empty list for an empty text.
  return TOKENS_BY_GAME[cardGameKey(game)]?.(text) ?? readSymbols(text, () => null);
}
