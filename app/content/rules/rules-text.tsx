import { type MouseEvent, useCallback } from 'react';
import { useNavigate } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { FormattedText } from '../../core/dom/formatted-text';
import { sectionHref } from './section-href';

/** HTML from a rulebook. Links to other sections open them in the client. */
export function RulesText({ html, gameType }: { html: string; gameType: GameType }) {
  const hrefWithin = useCallback((href: string) => sectionHref(href, gameType), [gameType]);
  const navigate = useNavigate();
  const follow = (event: MouseEvent) => {
    const link = event.target instanceof Element && event.target.closest('a[href^="#/"]');
    if (!link) return;
    // Navigate even if the address stays the same: the user may have scrolled away and click on the same link again.
    event.preventDefault();
    void navigate(link.getAttribute('href')?.slice(1) ?? '');
  };
  return <FormattedText html={html} hrefWithin={hrefWithin} onClick={follow} />;
}
