import { type MouseEvent, useCallback } from 'react';
import { useNavigate } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { FormattedText } from '../../core/dom/formatted-text';
import { sectionHref } from './section-href';

/** Formatted text out of a game's rulebook, whose links to other sections open those. */
export function RulesText({ html, gameType }: { html: string; gameType: GameType }) {
  const hrefWithin = useCallback((href: string) => sectionHref(href, gameType), [gameType]);
  const navigate = useNavigate();
  const follow = (event: MouseEvent) => {
    const link = event.target instanceof Element && event.target.closest('a[href^="#/"]');
    if (!link) return;
    // By itself a link leads nowhere when it was the last to be followed, although the player has scrolled on.
    event.preventDefault();
    void navigate(link.getAttribute('href')?.slice(1) ?? '');
  };
  return <FormattedText html={html} hrefWithin={hrefWithin} onClick={follow} />;
}
