/*
 * Lets the player pick a deck mode, unless it is fixed, and the decks to bring. The parent owns
 * the current choice. Once the deck list is ready, an effect restores an earlier choice for the
 * game and format, checked against the decks that are eligible now. From then on each edit by the
 * player passes through choose, which stores it and reports it to the parent.
 */
import { useEffect, useRef } from 'react';
import { Link } from 'react-router';
import type { Deck } from '#shared/api/decks';
import type { GameType } from '#shared/games/game-types';
import { DECK_MODES, DECKS_TO_BRING, type DeckModeId } from '#shared/lobby/deck-modes';
import { BRING_COUNT } from '#shared/lobby/draft-modes';
import { GAME_NAMES } from '../../content/games/game-names';
import { OptionCard } from '../../core/kit/choices/option-card';
import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { type DeckChoice, deckFormatName, minDecksFor, readDeckChoice, saveDeckChoice } from './deck-choice';
import { DeckIdentityChips } from './deck-identity-chips';
import { DECK_MODE_TEXTS } from './deck-mode-texts';
import { useDeckList } from './use-deck-list';
import '../match-setup/match-setup.css';
import './deck-choice-control.css';

/**
 * Functions, because two of the headings count the decks chosen so far.
 */
const HEADINGS: Readonly<Record<DeckModeId, (chosen: number) => string>> = {
  select: () => 'Pick 1 deck',
  bring3ban1: (chosen) => `Pick 3 decks (${chosen} of 3 selected)`,
  random: (chosen) => `Pick 2 or more decks (${chosen} selected)`,
};

interface DeckChoiceControlProps {
  gameType: GameType;
  formatId: string;
  value: DeckChoice;
  /**
   * Also called without a click, when an earlier choice is restored.
   */
  onChange: (choice: DeckChoice) => void;
  /** The deck mode, if the player can't choose it here. */
  fixedMode?: DeckModeId;
  /**
   * Takes precedence over the stored choice. It is read only during the restore, so changing it
   * later has no effect until the game or format changes.
   */
  initialChoice?: DeckChoice;
}

/** Lets the player choose their decks, and stores the choice for this game and format. */
export function DeckChoiceControl(props: DeckChoiceControlProps) {
  const { gameType, formatId, value, onChange, fixedMode, initialChoice } = props;
  const { status, eligible, reload } = useDeckList(gameType, formatId);
  // Use this rather than value.mode below: the parent's value can still hold another mode when
  // fixedMode is set.
  const mode = fixedMode ?? value.mode;

  // The game and format restored last. A ref, because changing it must not cause a render.
  const restored = useRef('');
  // Without a dependency list this runs after every render, and the key check limits it to one
  // restore per game and format. While the list is loading, nothing is marked, so the restore
  // still happens later. Only the last key is kept: going from one format to another and back
  // restores the first one again.
  useEffect(() => {
    const key = `${gameType} ${formatId}`;
    if (status !== 'ready' || restored.current === key) return;
    // Must come before onChange. Otherwise the render that follows would restore again and
    // overwrite what the player has picked since. Set before the null check, it also spares
    // repeated lookups when nothing is stored.
    restored.current = key;
    const choice = initialChoice ?? readDeckChoice(gameType, formatId);
    if (!choice) return;
    const wantedMode = fixedMode ?? choice.mode;
    // Drops decks that were deleted or don't fit this format, so a restored choice can hold fewer
    // decks than the mode asks for.
    const isThere = (id: string) => eligible.some((deck) => deck.id === id);
    // The stored choice may contain more decks than this mode allows.
    const deckIds = choice.deckIds.filter(isThere).slice(0, DECKS_TO_BRING[wantedMode].max);
    // Bypasses choose, so a restore that drops decks leaves the stored choice as it was until the
    // player edits it.
    onChange({ mode: wantedMode, deckIds });
  });

  function choose(choice: DeckChoice): void {
    saveDeckChoice(gameType, formatId, choice);
    onChange(choice);
  }

  // For the modes with checkboxes. Removing a deck works at any count, but in bring3ban1 a further
  // deck is ignored once BRING_COUNT are chosen. Random has no upper limit here.
  function toggle({ id }: Deck): void {
    const { deckIds } = value;
    if (deckIds.includes(id)) choose({ mode, deckIds: deckIds.filter((chosen) => chosen !== id) });
    else if (mode !== 'bring3ban1' || deckIds.length < BRING_COUNT)
      choose({ mode, deckIds: [...deckIds, id] });
  }

  const isShort = (id: DeckModeId) => eligible.length < minDecksFor(id);
  // Shows the link to the deck page. With a fixed mode only that mode counts; otherwise a single
  // mode that is out of reach is enough. Waiting for 'ready' avoids reporting a shortage before
  // the list has loaded.
  const lacksDecks =
    status === 'ready' && (fixedMode ? isShort(fixedMode) : DECK_MODES.some(({ id }) => isShort(id)));
  const needed = (id: DeckModeId) => `You need ${minDecksFor(id)} ${GAME_NAMES[gameType]} decks for this`;

  // These early returns must stay below the hooks, which React needs to run in the same order on
  // every render.
  if (status === 'loading') return <Skeleton label="Loading your decks" />;
  if (status === 'error')
    return (
      <FailedState retryLabel="Retry" onRetry={reload}>
        Couldn’t load decks.
      </FailedState>
    );
  // Picking a mode empties the deck list, so decks chosen under one mode don't count towards
  // another.
  return (
    <div className="qlmr-deck-choice">
      {!fixedMode && (
        <RadioCardGroup label="Deck mode" className="qlmr-deck-choice__modes">
          {DECK_MODES.map(({ id, name }) => (
            <OptionCard
              key={id}
              value={id}
              label={name}
              description={DECK_MODE_TEXTS[id]}
              selected={id === mode}
              disabled={isShort(id)}
              disabledReason={needed(id)}
              onSelect={() => choose({ mode: id, deckIds: [] })}
            />
          ))}
        </RadioCardGroup>
      )}
      {lacksDecks && (
        <p className="qlmr-setup__note">
          {fixedMode && `${needed(fixedMode)}. `}
          <Link className="qlmr-btn qlmr-btn--sm" to="/profile?tab=decks">
            Manage decks
          </Link>
        </p>
      )}
      <fieldset className="qlmr-deck-choice__decks" aria-label="Decks">
        <legend>{HEADINGS[mode](value.deckIds.length)}</legend>
        {mode === 'select' && (
          <label className="qlmr-deck-choice__deck">
            <input
              type="radio"
              name="deck"
              checked={value.deckIds.length === 0}
              onChange={() => choose({ mode, deckIds: [] })}
            />
            No deck
          </label>
        )}
        {eligible.map((deck) => (
          <label key={deck.id} className="qlmr-deck-choice__deck">
            <input
              type={mode === 'select' ? 'radio' : 'checkbox'}
              name="deck"
              checked={value.deckIds.includes(deck.id)}
              onChange={() => (mode === 'select' ? choose({ mode, deckIds: [deck.id] }) : toggle(deck))}
            />
            <span>{deck.name}</span>
            <DeckIdentityChips gameType={gameType} identity={deck.identity} />
            <span className="qlmr-deck-choice__format">{deckFormatName(gameType, deck)}</span>
          </label>
        ))}
      </fieldset>
    </div>
  );
}
