import { isOneOf } from '#shared/lib/records';

/** The place where a bracket is shown; it determines the size and density. */
const BRACKET_VARIANTS = ['phone', 'console', 'tv-landscape', 'tv-portrait'] as const;
export type BracketVariant = (typeof BRACKET_VARIANTS)[number];

export interface BracketOptions {
  variant?: BracketVariant;
}

export function variantOf(options: BracketOptions | null | undefined): BracketVariant {
  const variant = options?.variant;
  return isOneOf(BRACKET_VARIANTS, variant) ? variant : 'phone';
}
