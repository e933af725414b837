import type { CSSProperties } from 'react';
import type { RuleChapter } from '#shared/api/rules';
import { ownValue } from '#shared/lib/records';
import { styleVariables } from '../../../core/kit/style-variables';

const CHAPTER_TONES: Readonly<Record<string, string>> = {
  cyan: 'var(--cyan)',
  magenta: 'var(--magenta)',
  orange: 'var(--orange)',
  gold: 'var(--gold)',
  green: 'var(--green)',
  chrome: 'var(--chrome)',
};

/** Sets `--tone` to the chapter's colour. Without one, the colour of the text is used. */
export function chapterTone({ tone }: RuleChapter): CSSProperties {
  return styleVariables({ '--tone': ownValue(CHAPTER_TONES, tone) });
}
