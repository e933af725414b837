/*
 * Runs the deck part of quick match in two stages that share one choice. The choice starts from
 * what was stored for the game and format, is checked against the loaded decks once they are
 * ready, and is saved again on each change in the chooser. Stage 2 hands it to the chooser; stage
 * 3 lists the chosen decks and passes the same choice to the queue. The mode comes from outside
 * and decides whether a stored choice can be reused.
 */
import { useEffect, useRef, useState } from 'react';
import { formatOrDefault } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { DECK_MODES, type DeckModeId } from '#shared/lobby/deck-modes';
import type { LobbyTierId, RankedTier } from '#shared/lobby/tiers';
import { GAME_NAMES } from '../../content/games/game-names';
import { Panel } from '../../core/kit/layout/panel';
import { QueuePanel } from '../queue/queue-panel';
import { useMatchmakingStore } from '../quick-match/matchmaking-store';
import {
  type DeckChoice,
  deckChoiceReason,
  deckFormatName,
  readDeckChoice,
  saveDeckChoice,
} from './deck-choice';
import { DeckChooser } from './deck-chooser';
import { DeckIdentityChips } from './deck-identity-chips';
import { useDeckList } from './use-deck-list';

/**
 * Partial, because `select` has nothing left to decide after queueing; the note is then left out.
 */
const FATES: Readonly<Partial<Record<DeckModeId, string>>> = {
  bring3ban1: 'Your opponent bans 1 of these 3 decks.',
  random: 'One of these decks is drawn at random when the match starts.',
};

/**
 * Deck ids are only reused if they were stored under the same mode. With `random` and two decks
 * stored, a locked mode of `select` starts with no decks.
 */
function lastChoice(gameType: GameType, formatId: string, mode: DeckModeId): DeckChoice {
  const stored = readDeckChoice(gameType, formatId);
  return { mode, deckIds: stored?.mode === mode ? stored.deckIds : [] };
}

interface DeckStageProps {
  /** 2: choose decks. 3: search for a match. */
  stage: 2 | 3;
  tier: LobbyTierId;
  rankedReason: string | null;
  lockedMode: DeckModeId;
  onJoinQueue: (queueType: RankedTier, choice: DeckChoice) => void;
  onBack: () => void;
  onConfirm: () => void;
  onEditDeck: () => void;
}

/** The deck step of quick match. The choice is stored for the game and its format. */
export function DeckStage(props: DeckStageProps) {
  const { stage, tier, rankedReason, lockedMode, onJoinQueue, onBack, onConfirm, onEditDeck } = props;
  const gameType = useMatchmakingStore((store) => store.gameType);
  const format = useMatchmakingStore((store) => store.format);
  const formatId = formatOrDefault(gameType, format)?.id ?? '';
  const { status, eligible, reload } = useDeckList(gameType, formatId);
  const [choice, setChoice] = useState(() => lastChoice(gameType, formatId, lockedMode));

  // Remembers for which game, format and mode the choice was restored. A ref is enough, since
  // changing it needn't render anything.
  const restored = useRef('');
  useEffect(() => {
    const key = `${gameType} ${formatId} ${lockedMode}`;
    // Waits for the decks, as nothing could be matched before. The key check keeps a later reload
    // of the same list from replacing what the player has chosen since.
    if (status !== 'ready' || restored.current === key) return;
    restored.current = key;
    const { mode, deckIds } = lastChoice(gameType, formatId, lockedMode);
    // Drops stored ids that are no longer among the eligible decks. This only changes the state;
    // the stored choice stays as it is until the next change.
    setChoice({ mode, deckIds: deckIds.filter((id) => eligible.some((deck) => deck.id === id)) });
  }, [gameType, formatId, lockedMode, status, eligible]);

  // Saving along with the state lets a later mount, or a return to this format, restore the
  // choice.
  function change(next: DeckChoice): void {
    saveDeckChoice(gameType, formatId, next);
    setChoice(next);
  }

  if (stage === 2) {
    return (
      <DeckChooser
        {...{ gameType, formatId, status, eligible, onBack, onConfirm }}
        onRetry={reload}
        value={choice}
        onChange={change}
      />
    );
  }
  // Keeps the order in which the decks were chosen. An id without an eligible deck, as while the
  // list loads, becomes an empty array, which `flatMap` removes.
  const chosen = choice.deckIds.flatMap((id) => eligible.find((deck) => deck.id === id) ?? []);
  const fate = FATES[choice.mode];
  return (
    <>
      <Panel
        step={1}
        accent="arena"
        title="Deck Locked"
        eyebrow={`${GAME_NAMES[gameType]} · ${DECK_MODES.find(({ id }) => id === choice.mode)?.name}`}
        actions={
          <button type="button" className="qlmr-btn" onClick={() => onEditDeck()}>
            Edit Deck
          </button>
        }
      >
        {choice.deckIds.length === 0 && <p>No deck selected. You will queue without a deck.</p>}
        {chosen.map((deck, index) => (
          <p key={deck.id} className="qlmr-deck-choice__deck">
            <span className="qlmr-badge">{index + 1}</span>
            <strong>{deck.name}</strong>
            <DeckIdentityChips gameType={gameType} identity={deck.identity} />
            <span className="qlmr-deck-choice__format">{deckFormatName(gameType, deck)}</span>
          </p>
        ))}
        {fate && <p className="qlmr-setup__note">{fate}</p>}
      </Panel>
      <QueuePanel
        tier={tier}
        rankedReason={rankedReason}
        blockReason={deckChoiceReason(choice.mode, choice.deckIds.length)}
        onQueue={(queueType) => onJoinQueue(queueType, choice)}
      />
    </>
  );
}
