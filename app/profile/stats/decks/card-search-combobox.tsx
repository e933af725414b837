/*
 * Lets the player pick the starting card of a deck by searching, and shows the picked card with a
 * button to clear it. The parent owns the selection: `CardSearchCombobox` switches between the two
 * views depending on whether there is one. `CardSearch` holds the typed text, the open state and
 * the highlighted option. Typed text passes through a debounce and then becomes part of the key of
 * the search, and a chosen card goes back to the parent as a `DeckAnchorSelection`.
 */
import { type KeyboardEvent, useId, useRef, useState } from 'react';
import { type TcgCard, TcgCardPage } from '#shared/api/cards';
import { anchorCardName, anchorCardValue } from '#shared/cards/deck-anchors';
import { DECK_FACETS, type DeckStartKind, deckStartLabel } from '#shared/cards/deck-rules';
import { callService } from '../../../core/api/call-service';
import { useAnswer } from '../../../core/async/use-answer';
import { useQuietValue } from '../../../core/async/use-quiet-value';
import { useEscape } from '../../../core/dom/use-escape';
import { Field } from '../../../core/kit/fields/field';
import { anchorValueText } from './deck-anchor';
import './card-search-combobox.css';

const CARD_SEARCH_DEBOUNCE_MS = 250;
const CARD_SEARCH_PAGE_SIZE = 20;

/** The pack and card type to search for each kind of starting card. */
const ANCHOR_SEARCH: Readonly<Record<DeckStartKind, { pack: string; type: string }>> = {
  base: { pack: DECK_FACETS.STAR_WARS_UNLIMITED.packId, type: 'Base' },
  leader: { pack: DECK_FACETS.ONE_PIECE_TCG.packId, type: 'Leader' },
};

/**
 * An empty query is left out of the address, so the list then offers cards of the right type
 * without a search text. For the kind `base` and the query "har" the parameters are
 * `type=Base&pageSize=20&q=har`.
 */
async function searchCards(kind: DeckStartKind, query: string, signal: AbortSignal): Promise<TcgCard[]> {
  const { pack, type } = ANCHOR_SEARCH[kind];
  const params = new URLSearchParams({
    type,
    pageSize: String(CARD_SEARCH_PAGE_SIZE),
    ...(query && { q: query }),
  });
  const { cards } = await callService(`/api/tcg/${pack}/cards?${params}`, TcgCardPage, { signal });
  return cards;
}

/** The starting card of a deck, e.g. its leader. */
export interface DeckAnchorSelection {
  id: string;
  name: string;
  value: number | null;
}

interface CardSearchComboboxProps {
  kind: DeckStartKind;
  selection: DeckAnchorSelection | null;
  onChange: (selection: DeckAnchorSelection | null) => void;
  error?: string | undefined;
}

export function CardSearchCombobox({ kind, selection, onChange, error }: CardSearchComboboxProps) {
  const caption = deckStartLabel(kind);
  // Remembers that the player pressed Clear. This component stays mounted while its content
  // switches to the search, so the ref survives, and the search field takes the focus only then,
  // not when the form first opens without a card.
  const isCleared = useRef(false);
  if (!selection) {
    return <CardSearch kind={kind} error={error} hasFocus={isCleared.current} onChoose={onChange} />;
  }
  const value = anchorValueText(kind, selection.value);
  return (
    <Field label={caption} error={error}>
      {(control) => (
        <div className="qlmr-card-choice">
          <output id={control.id}>
            {selection.name}
            {value && ` · ${value}`}
          </output>
          <button
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-label={`Clear ${caption}`}
            onClick={() => {
              // Set before `onChange`, so that the render caused by the removed selection already
              // reads it. Changing a ref causes no render by itself.
              isCleared.current = true;
              onChange(null);
            }}
          >
            Clear
          </button>
        </div>
      )}
    </Field>
  );
}

/**
 * Scrolls only as far as needed to reveal the option. It is a constant outside the component,
 * because React calls a ref callback again whenever its identity changes: an inline function would
 * scroll on every render instead of just when the highlight moves. React passes null when the
 * option loses the ref.
 */
const show = (option: HTMLElement | null) => option?.scrollIntoView({ block: 'nearest' });

interface CardSearchProps {
  kind: DeckStartKind;
  error: string | undefined;
  /** True after the selected card was removed, to choose another one. */
  hasFocus: boolean;
  onChoose: (selection: DeckAnchorSelection) => void;
}

function CardSearch({ kind, error, hasFocus, onChoose }: CardSearchProps) {
  const [query, setQuery] = useState('');
  const [isOpen, setOpen] = useState(false);
  /** The index of the highlighted option and the results to which it belongs. It is reset with new results. */
  const [marked, setMarked] = useState<{ index: number; of: readonly TcgCard[] | null }>({
    index: -1,
    of: null,
  });
  const listId = useId();
  const wanted = query.trim();
  // Null while the list is closed, so no search is wanted before the player enters the field.
  const quiet = useQuietValue(isOpen ? wanted : null, CARD_SEARCH_DEBOUNCE_MS);
  const search = useAnswer(
    isOpen && quiet !== null ? `${kind} ${quiet}` : null,
    (signal) => searchCards(kind, quiet ?? '', signal),
    { keepsLast: true },
  );
  const cards = search.hasFailed ? [] : (search.answer ?? []);
  // The highlight counts only for the very array it was set for. If index 3 was marked and new
  // results arrive, this gives -1 in the same render, so Enter can't choose whichever card has
  // moved to that place.
  const active = marked.of === search.answer ? marked.index : -1;
  const setActive = (index: number) => setMarked({ index, of: search.answer });
  // Text that hasn't passed the debounce counts as searching too. With "lu" searched and "luf"
  // typed, an empty list says "Searching…" rather than "No matches" for a query that wasn't sent
  // yet.
  const isSearching = !search.hasFailed && (search.answer === null || quiet !== wanted);
  useEscape(isOpen, () => setOpen(false));

  function type(text: string) {
    setQuery(text);
    setActive(-1);
    setOpen(true);
  }
  const choose = (card: TcgCard) =>
    onChoose({ id: card.id, name: anchorCardName(kind, card), value: anchorCardValue(kind, card) });

  // Moves the highlight without wrapping around. With three results, the down arrow goes from -1
  // to 0, 1 and 2 and then stays at 2; with none it stays at -1. Enter is handled only when an
  // option is highlighted in the open list. Other keys return early, so they keep their normal
  // effect in the text field.
  function onKeyDown(event: KeyboardEvent) {
    const card = cards[active];
    if (event.key === 'ArrowDown') {
      setOpen(true);
      setActive(Math.min(active + 1, cards.length - 1));
    } else if (event.key === 'ArrowUp') setActive(Math.max(active - 1, 0));
    else if (event.key === 'Enter' && isOpen && card) choose(card);
    else return;
    event.preventDefault();
  }

  // The focus stays in the input, so `aria-activedescendant` has to name the highlighted option by
  // the same ID that the option carries.
  const optionId = (index: number) => `${listId}-${index}`;
  return (
    <Field label={deckStartLabel(kind)} error={error}>
      {(control) => (
        <div className="qlmr-card-search">
          <input
            {...control}
            type="text"
            name="anchor"
            role="combobox"
            autoComplete="off"
            // biome-ignore lint/a11y/noAutofocus: after removing the card, the user wants to choose another one.
            autoFocus={hasFocus}
            aria-expanded={isOpen}
            aria-controls={listId}
            aria-activedescendant={isOpen && cards[active] ? optionId(active) : undefined}
            placeholder={`Search ${deckStartLabel(kind).toLowerCase()}s (optional)`}
            value={query}
            onChange={({ target }) => type(target.value)}
            onFocus={() => setOpen(true)}
            onBlur={() => setOpen(false)}
            onKeyDown={onKeyDown}
          />
          {isOpen && (
            <div className="qlmr-card-search__list">
              {search.hasFailed && <p role="status">Card data isn’t available right now</p>}
              {cards.length === 0 && !search.hasFailed && (
                <p role="status">{isSearching ? 'Searching…' : 'No matches'}</p>
              )}
              <div id={listId} role="listbox" aria-label={deckStartLabel(kind)}>
                {cards.map((card, index) => (
                  <div
                    key={card.id}
                    id={optionId(index)}
                    role="option"
                    tabIndex={-1}
                    aria-selected={index === active}
                    ref={index === active ? show : undefined}
                    // Not `onClick`: the field would lose the focus first, which closes the list.
                    onMouseDown={(event) => {
                      // Keeps the focus in the input. Its blur handler would otherwise close the
                      // list during the press.
                      event.preventDefault();
                      choose(card);
                    }}
                  >
                    {anchorCardName(kind, card)}
                    <small>
                      {[`${card.set} ${card.number}`, anchorValueText(kind, anchorCardValue(kind, card))]
                        .filter(Boolean)
                        .join(' · ')}
                    </small>
                  </div>
                ))}
              </div>
            </div>
          )}
        </div>
      )}
    </Field>
  );
}
