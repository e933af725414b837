import { useCallback } from 'react';
import type { GameType } from '#shared/games/game-types';
import { FormattedText } from '../../core/dom/formatted-text';
import { sectionHref } from './section-href';

/** Formatted text out of a game's rulebook, whose links to other sections open those. */
export function RulesText({ html, gameType }: { html: string; gameType: GameType }) {
  const hrefWithin = useCallback((href: string) => sectionHref(href, gameType), [gameType]);
  return <FormattedText className="qlmr-rules-text" html={html} hrefWithin={hrefWithin} />;
}
