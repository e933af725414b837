/*
 * Turns the status of a load into a notice with a tone, a title and a text. The wording sits in a
 * table keyed by status, and the component adds a button for trying again where the load failed.
 */
import type { GameType } from '#shared/games/game-types';
import { SparkleField } from '../../../core/kit/banner/sparkle-field';
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { GAME_NAMES } from '../../games/game-names';
import type { RulesLoadResult } from '../load-rules-document';

const MISSING = {
  tone: 'teal',
  // Titles are functions so that this one can name the game, as in "No rules document for Magic:
  // The Gathering yet." The others ignore the argument.
  title: (game: string) => `No rules document for ${game} yet.`,
  text: 'This game’s rulebook has not been added to the Codex.',
} as const;

/**
 * `satisfies` makes a new load status fail to compile until it has an entry here, and `as const`
 * keeps the tones as literal types.
 */
const NOTICES = {
  // The rulebook was loaded, but none of its sections is in force today.
  ready: MISSING,
  missing: MISSING,
  unauthorized: {
    tone: 'gold',
    title: () => 'Sign in to read the rules.',
    text: 'The Codex is available to signed-in players.',
  },
  error: {
    tone: 'magenta',
    title: () => 'Could not load the rules.',
    text: 'Check your connection and try again in a moment.',
  },
} as const satisfies Record<RulesLoadResult['status'], unknown>;

interface RulesStatusNoticeProps {
  status: RulesLoadResult['status'];
  gameType: GameType;
  onRetry: () => void;
}

/** Explains why there are no rules. */
export function RulesStatusNotice({ status, gameType, onRetry }: RulesStatusNoticeProps) {
  // Only the "error" status gets the button, since `onRetry` repeats the same request.
  const { tone, title, text } = NOTICES[status];
  return (
    <Panel accent="library">
      <SparkleField tone={tone} count={8} />
      <EmptyState
        title={title(GAME_NAMES[gameType])}
        action={
          status === 'error' && (
            <button type="button" className="qlmr-btn" onClick={onRetry}>
              Try again
            </button>
          )
        }
      >
        {text}
      </EmptyState>
    </Panel>
  );
}
