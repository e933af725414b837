import { isOneOf } from '#shared/lib/records';

/** Where brackets and groups are shown, which decides how large and how dense they are. */
const BRACKET_VARIANTS = ['phone', 'console', 'tv-landscape', 'tv-portrait'] as const;
export type BracketVariant = (typeof BRACKET_VARIANTS)[number];

export interface BracketOptions {
  variant?: BracketVariant;
}

export function variantOf(options: BracketOptions | null | undefined): BracketVariant {
  const variant = options?.variant;
  return isOneOf(BRACKET_VARIANTS, variant) ? variant : 'phone';
}
