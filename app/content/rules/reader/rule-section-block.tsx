/*
 * Draws one section of a rulebook: a heading that links to the section, the title of its parent if
 * given, and the body with the matches of the search marked. The heading's address comes from the
 * game and the section id, and a click on it copies that address and reports the id through
 * `onOpen`.
 */
import { type MouseEvent, memo } from 'react';
import type { RuleSection } from '#shared/api/rules';
import type { GameType } from '#shared/games/game-types';
import { classNames } from '#shared/lib/class-names';
import { copyPlaceLink } from '../../../core/clipboard/copy-with-toast';
import { RulesText } from '../rules-text';
import { sectionRoute } from '../section-href';
import { highlightRulesHtml } from './highlight';
import './rule-section-block.css';

interface RuleSectionBlockProps {
  section: RuleSection;
  parentTitle?: string;
  gameType: GameType;
  /** The search, to mark its matches. */
  query: string;
  onOpen: (id: string) => void;
}

/**
 * `memo` skips rendering while the props stay identical, so a parent that passes a new `onOpen`
 * function at each render loses the benefit.
 */
export const RuleSectionBlock = memo(function RuleSectionBlock({
  section: { id, title, depth, bodyHtml },
  parentTitle,
  gameType,
  query,
  onOpen,
}: RuleSectionBlockProps) {
  const isDeeper = depth === 1;
  const Heading = isDeeper ? 'h5' : 'h4';
  const route = sectionRoute(gameType, id);
  const copy = (event: MouseEvent) => {
    // Without this the browser would follow the href. The click copies the link instead, and
    // `onOpen` runs without waiting for the copying to finish.
    event.preventDefault();
    void copyPlaceLink(route);
    onOpen(id);
  };
  return (
    <section id={id} className={classNames('qlmr-rule', isDeeper && 'qlmr-rule--deeper')}>
      <Heading>
        <a className="qlmr-rule__link" href={route} title="Copy link to this section" onClick={copy}>
          {title}
        </a>
      </Heading>
      {parentTitle && <p className="qlmr-rule__parent">{parentTitle}</p>}
      {bodyHtml && <RulesText html={highlightRulesHtml(bodyHtml, query)} gameType={gameType} />}
    </section>
  );
});
