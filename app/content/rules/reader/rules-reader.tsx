/*
 * Chooses what to show for the selected game: a pointer to the rules site, a loading line, a
 * notice that explains why there are no rules, or the rulebook itself. One `Reading` object from
 * `useReading` is handed to both the table of contents and the reading pane, so a search or a
 * click in one is reflected in the other.
 */
import type { GameType } from '#shared/games/game-types';
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useOpenRulesPanel } from '../panel/rules-panel-store';
import { GAME_WITH_RULES_SITE, type useRulebook } from '../use-rulebook';
import { ReadingPane } from './reading-pane';
import { RulesStatusNotice } from './rules-status-notice';
import { TableOfContents } from './table-of-contents';
import { useReading } from './use-reading';
import './rules-reader.css';

/**
 * The props are the result of `useRulebook` plus the game, which lets the page spread that result
 * into the reader.
 */
interface RulesReaderProps extends ReturnType<typeof useRulebook> {
  gameType: GameType;
}

/** Shows a rulebook loaded by `useRulebook`, with a table of contents and a search. */
export function RulesReader({ gameType, rulebook, reload }: RulesReaderProps) {
  // This hook has to run before the early returns, because React needs the same hooks in the same
  // order at each render. It accepts null while the rulebook is loading.
  const reading = useReading(rulebook);
  if (gameType === GAME_WITH_RULES_SITE) return <RulesSiteNotice />;
  // This comes after the check for the rules site because `useRulebook` requests nothing for that
  // game, and the loading line could otherwise stay.
  if (!rulebook) {
    return (
      <Panel accent="library">
        <LoadingLine>Loading rules...</LoadingLine>
      </Panel>
    );
  }
  // Covers failed loads as well as a loaded rulebook with no sections in force.
  if (reading.book.sections.length === 0) {
    return <RulesStatusNotice status={rulebook.status} gameType={gameType} onRetry={reload} />;
  }
  return (
    <div className="qlmr-rulebook">
      <TableOfContents reading={reading} />
      <ReadingPane gameType={gameType} reading={reading} />
    </div>
  );
}

/**
 * `RulesPage` opens the panel when this game is selected. The button brings it back if it has been
 * closed since.
 */
function RulesSiteNotice() {
  const openRulesPanel = useOpenRulesPanel();
  return (
    <Panel accent="library">
      <EmptyState
        title="Dice Throne rules are on Scrollwick"
        action={
          <button
            type="button"
            className="qlmr-btn qlmr-btn--primary"
            onClick={() => openRulesPanel({ kind: 'home' })}
          >
            Open Scrollwick
          </button>
        }
      >
        The official rules, hero pages and status effects open in the Scrollwick panel on the left side of the
        app.
      </EmptyState>
    </Panel>
  );
}
