/*
 * Renders the deck selection of quick match: a filterable list, a preview and a bar to go back,
 * draw at random or confirm. The chosen mode and decks belong to the parent, which also supplies
 * the loaded list. Kept here are only the deck in focus, which steers the preview, and the filters
 * inside DeckRows. Picks pass through choose, which applies the limit of the mode, while moving
 * the focus changes nothing but the preview.
 */
import { useState } from 'react';
import { Link } from 'react-router';
import type { Deck } from '#shared/api/decks';
import { DECK_FACETS, isDeckGame } from '#shared/cards/deck-rules';
import { identityLabel } from '#shared/cards/identities';
import { isRankedAllowed } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { DECK_MODES, type DeckModeId } from '#shared/lobby/deck-modes';
import { BRING_COUNT } from '#shared/lobby/draft-modes';
import { GAME_NAMES } from '../../content/games/game-names';
import { SearchField } from '../../core/kit/fields/search-field';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Panel } from '../../core/kit/layout/panel';
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { ChoiceBar } from '../match-setup/choice-bar';
import { NotedButton } from '../match-setup/noted-button';
import { type DeckChoice, deckChoiceReason, deckFormatName, minDecksFor } from './deck-choice';
import { type DeckFilters, decksNeeded, filterDecks, randomDeckChoice } from './deck-filters';
import { DeckIdentityChips } from './deck-identity-chips';
import { DECK_MODE_TEXTS } from './deck-mode-texts';
import type { LoadedDecks } from './use-deck-list';
import '../match-setup/match-setup.css';
import './deck-choice-control.css';
import './deck-chooser.css';

const NOTES: Readonly<Record<DeckModeId, (chosen: number) => string>> = {
  select: () => 'Select 1 deck, or play without one',
  bring3ban1: (chosen) => `Pick 3 decks (${chosen} of 3 selected)`,
  random: (chosen) => `Pick 2 or more decks (${chosen} selected)`,
};

interface DeckChooserProps {
  gameType: GameType;
  formatId: string;
  /**
   * Status and eligible decks come from the parent, so this component never starts loading by
   * itself; onRetry asks the parent to.
   */
  status: LoadedDecks['status'];
  eligible: readonly Deck[];
  onRetry: () => void;
  value: DeckChoice;
  onChange: (choice: DeckChoice) => void;
  onBack: () => void;
  onConfirm: () => void;
}

/** The deck selection of quick match, with a preview. */
export function DeckChooser(props: DeckChooserProps) {
  const { gameType, formatId, status, eligible, onRetry, value, onChange, onBack, onConfirm } = props;
  const { mode, deckIds } = value;
  // Null until a row is focused or picked, or decks are drawn. Until then the preview follows the
  // first chosen deck.
  const [focused, setFocused] = useState<string | null>(null);
  const game = GAME_NAMES[gameType];
  // Goes to the bar as the reason why the choice isn't complete. It is null for select even with
  // no deck, because playing without one is allowed.
  const reason = deckChoiceReason(mode, deckIds.length);
  // Concerns only the random draw, which has its own minimum in decksNeeded. The link to the deck
  // page goes by minDecksFor instead.
  const isShort = eligible.length < decksNeeded(mode);
  // The focused deck wins over the chosen one: with 'b' in focus and 'a' chosen, the preview shows
  // 'b'. An id that isn't in the eligible list gives null.
  const shownDeck = eligible.find(({ id }) => id === (focused ?? deckIds[0])) ?? null;

  // Picks a deck, or removes it if it was already chosen in a mode with several decks. The preview
  // moves to the deck even if the pick is refused because the limit is reached.
  function choose(id: string): void {
    setFocused(id);
    // Leaving the clicked deck out of the count lets a full choice still shrink. With a limit of 3
    // and a, b, c chosen, clicking c leaves 2 others, so c is removed; clicking d leaves 3, so d
    // is ignored.
    const others = deckIds.filter((one) => one !== id);
    const isFull = mode === 'bring3ban1' && others.length >= BRING_COUNT;
    if (mode === 'select') onChange({ mode, deckIds: [id] });
    else if (!isFull) onChange({ mode, deckIds: deckIds.includes(id) ? others : [...others, id] });
  }

  function drawDecks(): void {
    const drawn = randomDeckChoice(mode, eligible);
    if (!drawn) return;
    onChange(drawn);
    // Without this the preview would stay on a deck that was focused before the draw.
    setFocused(drawn.deckIds[0] ?? null);
  }

  // The bar is rendered in every status, so the player can go back while decks load or after a
  // failure. Until the list is ready it is told to wait.
  return (
    <Panel
      step={1}
      accent="arena"
      eyebrow={game}
      title="Choose your deck"
      helper={NOTES[mode](deckIds.length)}
    >
      <p className="qlmr-setup__note">
        Deck mode: {DECK_MODES.find(({ id }) => id === mode)?.name} · {DECK_MODE_TEXTS[mode]}{' '}
        {status === 'ready' && DECK_MODES.some(({ id }) => eligible.length < minDecksFor(id)) && (
          <Link to="/profile?tab=decks">Manage decks</Link>
        )}
      </p>
      {status === 'loading' && <Skeleton label="Loading your decks" />}
      {status === 'error' && (
        <FailedState onRetry={onRetry} retryLabel="Retry">
          Couldn’t load decks.
        </FailedState>
      )}
      {status === 'ready' && (
        <div className="qlmr-decks">
          <DeckRows {...{ gameType, eligible, value, onChange }} onChoose={choose} onFocus={setFocused} />
          <DeckPreview
            deck={shownDeck}
            gameType={gameType}
            isRanked={isRankedAllowed(gameType, formatId, '1v1')}
            isEmpty={mode === 'select' && deckIds.length === 0}
          />
        </div>
      )}
      <ChoiceBar
        name="Deck"
        backNote="Change Format"
        middle={
          <NotedButton
            name="Random Deck"
            note="Random valid choice"
            title={isShort ? `You need ${decksNeeded(mode)} ${game} decks for this` : undefined}
            disabled={isShort}
            onClick={drawDecks}
          />
        }
        isWaiting={status !== 'ready'}
        {...{ reason, onBack, onConfirm }}
      />
    </Panel>
  );
}

interface DeckRowsProps extends Pick<DeckChooserProps, 'gameType' | 'eligible' | 'value' | 'onChange'> {
  /**
   * Picks go this way so that the limit in choose applies. The inherited onChange serves only the
   * No deck row, which clears the choice.
   */
  onChoose: (id: string) => void;
  /**
   * Moves the preview without choosing, for example when the player tabs through checkboxes.
   */
  onFocus: (id: string) => void;
}

function DeckRows({ gameType, eligible, value, onChange, onChoose, onFocus }: DeckRowsProps) {
  // Filters only hide rows: a chosen deck stays chosen while it is filtered out. They start afresh
  // whenever the list reloads, because DeckRows is mounted only while the status is 'ready'.
  const [filters, setFilters] = useState<DeckFilters>({
    search: '',
    identity: 'all',
    format: 'all',
    sort: 'az',
  });
  // Builds on the filters of the current render, so combine changes into one call: a second call
  // in the same event would drop the first.
  const change = (changes: Partial<DeckFilters>) => setFilters({ ...filters, ...changes });
  const isSingle = value.mode === 'select';
  const decks = filterDecks(eligible, filters);
  // Options are built from all eligible decks, not the filtered ones, so they don't disappear as
  // the list narrows. Repeats collapse: decks with ['a', 'b'] and ['b'] give a and b.
  const identities = [...new Set(eligible.flatMap(({ identity }) => identity))];
  // Keyed by format, so several decks of one format give a single option. Decks without a format
  // share the key 'none', which then becomes the filter value.
  const formats = new Map(eligible.map((deck) => [deck.formatId ?? 'none', deckFormatName(gameType, deck)]));
  // The isDeckGame check narrows the type for the lookup in DECK_FACETS. Lower case, because the
  // name follows other words in the labels.
  const identityName = (isDeckGame(gameType) ? DECK_FACETS[gameType].label : 'Identity').toLowerCase();

  return (
    <div>
      <div className="qlmr-roster__filters">
        <SearchField
          label="Search your decks"
          placeholder="Search your decks..."
          value={filters.search}
          onChange={(search) => change({ search })}
        />
        {identities.length > 0 && (
          <select
            aria-label={`Filter by ${identityName}`}
            value={filters.identity}
            onChange={({ target }) => change({ identity: target.value })}
          >
            <option value="all">Any {identityName}</option>
            {identities.map((key) => (
              <option key={key} value={key}>
                {identityLabel(gameType, key)}
              </option>
            ))}
          </select>
        )}
        <select
          aria-label="Filter by format"
          value={filters.format}
          onChange={({ target }) => change({ format: target.value })}
        >
          <option value="all">All Formats</option>
          {[...formats].map(([id, name]) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
        </select>
        <select
          aria-label="Sort decks"
          value={filters.sort}
          onChange={({ target }) => change({ sort: SORTS.find((sort) => sort === target.value) ?? 'az' })}
        >
          <option value="az">Sort: A - Z</option>
          <option value="za">Sort: Z - A</option>
          <option value="recent">Sort: Recently Edited</option>
        </select>
      </div>
      <fieldset className="qlmr-deck-choice__decks" aria-label="Decks">
        {isSingle && (
          <label className="qlmr-deck-choice__deck">
            <input
              type="radio"
              name="deck"
              checked={value.deckIds.length === 0}
              onChange={() => onChange({ mode: value.mode, deckIds: [] })}
            />
            No deck
          </label>
        )}
        {decks.map((deck) => (
          <label key={deck.id} className="qlmr-deck-choice__deck">
            <input
              type={isSingle ? 'radio' : 'checkbox'}
              name="deck"
              checked={value.deckIds.includes(deck.id)}
              onFocus={() => onFocus(deck.id)}
              onChange={() => onChoose(deck.id)}
            />
            <GameGlyph gameType={gameType} layout="row" name="none" />
            <span>{deck.name}</span>
            <DeckIdentityChips gameType={gameType} identity={deck.identity} />
            <span className="qlmr-deck-choice__format">{deckFormatName(gameType, deck)}</span>
            {deck.description && <span className="qlmr-decks__about">{deck.description}</span>}
          </label>
        ))}
      </fieldset>
      {decks.length === 0 && (
        <p className="qlmr-setup__note">
          {eligible.length === 0
            ? `No ${GAME_NAMES[gameType]} decks for this format yet.`
            : 'No decks match your filters.'}
        </p>
      )}
    </div>
  );
}

/**
 * Must match the values of the sort options. A select yields a plain string, and searching this
 * list turns it back into a known sort, with 'az' as the fallback.
 */
const SORTS = ['az', 'za', 'recent'] as const;

interface DeckPreviewProps {
  deck: Deck | null;
  gameType: GameType;
  /**
   * Depends on the game and the format being played, not on the deck shown.
   */
  isRanked: boolean;
  /** The player has no deck and can continue without one. */
  isEmpty: boolean;
}

function DeckPreview({ deck, gameType, isRanked, isEmpty }: DeckPreviewProps) {
  return (
    <aside className="qlmr-decks__preview" aria-label="Deck Preview">
      {deck ? (
        <>
          <GameGlyph gameType={gameType} name="none" />
          <h3>{deck.name}</h3>
          <DeckIdentityChips gameType={gameType} identity={deck.identity} />
          {deck.description && <p>{deck.description}</p>}
          <p>
            Format <strong>{deckFormatName(gameType, deck)}</strong>
          </p>
          <p>
            Ranked queue <strong>{isRanked ? 'Yes' : 'No'}</strong>
          </p>
        </>
      ) : (
        <p className="qlmr-setup__note">
          {isEmpty ? 'No deck selected. Pick a deck to see its details.' : 'Pick a deck to see its details.'}
        </p>
      )}
    </aside>
  );
}
