/*
 * Edits one deck, or creates one if `deck` is null. The fields live in local state until `save`
 * checks them, `requestFor` builds the request and the service is called. An existing deck is
 * first combined with newer changes from elsewhere through `merged`. Failures are split by
 * `deckErrorsOf` into texts beside the fields and one text for the whole form, and the dialog
 * reports success through `onSaved`, leaving it to the parent to close it.
 */
import { useState } from 'react';
import { atOnce } from '#modules/kit/frame/at-once';
import type { Deck, DeckRequest } from '#shared/api/decks';
import {
  constructedFormatsOf,
  DECK_FACETS,
  DECK_GAMES,
  DECK_LIMITS,
  type DeckGame,
  deckStartKind,
  isDeckGame,
  validateDeck,
} from '#shared/cards/deck-rules';
import { identityLabel } from '#shared/cards/identities';
import { mergeChanges } from '#shared/lib/merging';
import { GAME_NAMES } from '../../../content/games/game-names';
import { useAnswer } from '../../../core/async/use-answer';
import { useTask } from '../../../core/async/use-task';
import { Field } from '../../../core/kit/fields/field';
import { SelectField } from '../../../core/kit/fields/select-field';
import { TextField } from '../../../core/kit/fields/text-field';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { FormDialog } from '../../../core/kit/overlays/form-dialog';
import { sessionPlayerId } from '../../../core/session/session';
import { createDeck, fetchDeckFacetValues, listDecks, updateDeck } from '../../../play/decks/deck-client';
import { CardSearchCombobox, type DeckAnchorSelection } from './card-search-combobox';
import { type DeckErrors, deckErrorsOf } from './deck-errors';
import './deck-editor.css';

interface DeckEditorDialogProps {
  /** Null to create one. */
  deck: Deck | null;
  initialGame: DeckGame;
  onClose: () => void;
  onSaved: (saved: Deck) => void;
}

const ANY_FORMAT = '';
const NO_ERRORS: NonNullable<DeckErrors['fields']> = {};

/**
 * A deck whose card has no known name still gets a selection, so the player can see that there is
 * a card and clear it.
 */
function anchorOf(deck: Deck | null): DeckAnchorSelection | null {
  if (!deck?.anchorCardId) return null;
  const { anchorCardId: id, anchorName, startValue } = deck;
  return { id, name: anchorName ?? 'Unknown card', value: startValue ?? null };
}

/** Merges the request with changes made on other devices since the editor was opened. */
async function merged(deck: Deck, request: DeckRequest): Promise<DeckRequest> {
  const list = await atOnce(listDecks(sessionPlayerId() ?? ''));
  // Only a version newer than the one opened here matters. If the list couldn't be had, or the
  // deck is unchanged or gone from it, the request is sent as it is.
  const newest = list?.decks.find(({ id, updatedAt }) => id === deck.id && updatedAt > deck.updatedAt);
  // Compares three versions: the deck as opened, the player's request and the newest one. If the
  // player edited only the description while the deck was renamed elsewhere, the new name is kept
  // along with the new description. The game and the card aren't part of `fieldsOf`, so they come
  // from the request.
  return newest
    ? { ...request, ...mergeChanges(fieldsOf(deck), fieldsOf(request), fieldsOf(newest)) }
    : request;
}

/**
 * The fields that can be merged. An empty description and a missing one both become null, so that
 * the difference between them doesn't look like a change.
 */
const fieldsOf = ({ name, identity, formatId, description }: Deck | DeckRequest) => ({
  name,
  identity,
  formatId,
  description: description || null,
});

/**
 * The state is filled from `deck` on mount and doesn't follow later props. The parent therefore
 * has to mount the dialog anew for each deck, as `DecksTab` does by rendering it only while a deck
 * is being edited.
 */
export function DeckEditorDialog({ deck, initialGame, onClose, onSaved }: DeckEditorDialogProps) {
  const [game, setGame] = useState<DeckGame>(isDeckGame(deck?.gameType) ? deck.gameType : initialGame);
  const [name, setName] = useState(deck?.name ?? '');
  const [description, setDescription] = useState(deck?.description ?? '');
  const [formatId, setFormatId] = useState(deck?.formatId ?? ANY_FORMAT);
  const [identity, setIdentity] = useState<readonly string[]>(deck?.identity ?? []);
  const [anchor, setAnchor] = useState(() => anchorOf(deck));
  // Needed besides `anchor`, because a null anchor can mean that the deck never had a card or that
  // the player has just cleared it.
  const [isAnchorChanged, setAnchorChanged] = useState(false);
  const [errors, setErrors] = useState(NO_ERRORS);
  const { isBusy, error, setError, run } = useTask('Failed to save deck. Please try again.');
  const facet = DECK_FACETS[game];
  // The game is the key, so choosing another game loads the values of its own facet.
  const values = useAnswer(game, () => fetchDeckFacetValues(facet.packId, facet.facetId));
  const kind = deckStartKind(game);

  // Identity, format and starting card belong to one game and would be invalid for another, so
  // they are cleared. Name and description stay. This happens only for new decks, as the game of
  // an existing one can't be changed.
  function chooseGame(next: DeckGame) {
    setGame(next);
    setIdentity([]);
    setFormatId(ANY_FORMAT);
    setAnchor(null);
    setAnchorChanged(false);
  }

  function requestFor({ name, description }: Pick<DeckRequest, 'name' | 'description'>): DeckRequest {
    // An unchanged card is left out, because the service would look it up again.
    const isAnchorSent = kind !== null && (deck ? isAnchorChanged : anchor !== null);
    // For an existing deck, a cleared card is sent as null, while an untouched one leaves the
    // property out. A new deck has the property only if a card was chosen.
    return {
      gameType: game,
      name,
      description,
      identity: [...identity],
      formatId: formatId || null,
      ...(isAnchorSent && { anchorCardId: anchor?.id ?? null }),
    };
  }

  async function save() {
    const checked = validateDeck({ name, description });
    // Set even when the check succeeds, which removes the messages of the previous attempt.
    setErrors(checked.errors);
    setError(null);
    if (!checked.ok) return;
    const request = requestFor(checked);
    await run(async () => {
      try {
        onSaved(await (deck ? updateDeck(deck.id, await merged(deck, request)) : createDeck(request)));
      } catch (failure) {
        // An error without field texts falls back to `NO_ERRORS`, so that old texts don't stay
        // beside the fields.
        const { form, fields = NO_ERRORS } = deckErrorsOf(failure, game);
        setErrors(fields);
        // Thrown again inside `run`, so that the task reports it as the error of the form. If
        // there are only field texts, nothing is thrown, and the dialog stays open because
        // `onSaved` wasn't reached.
        if (form) throw new Error(form);
      }
    });
  }

  return (
    <FormDialog
      title={deck ? 'Edit deck' : 'New deck'}
      heading={deck ? 'Edit Deck' : 'New Deck'}
      submitLabel="Save"
      busyLabel="Saving…"
      isBusy={isBusy}
      isReady={!values.hasFailed}
      error={error}
      errors={errors}
      onSubmit={() => void save()}
      className="qlmr-deck-editor"
      onClose={onClose}
    >
      <SelectField
        label="Game"
        options={DECK_GAMES.map((value) => ({ value, label: GAME_NAMES[value] }))}
        value={game}
        onChange={chooseGame}
        disabled={deck !== null}
      />
      <TextField
        label="Name"
        name="name"
        value={name}
        onChange={setName}
        maxLength={DECK_LIMITS.name}
        error={errors.name}
      />
      <fieldset>
        <legend className="qlmr-field__label">{facet.label}</legend>
        {!values.answer && !values.hasFailed && <LoadingLine>Loading types…</LoadingLine>}
        {values.hasFailed && (
          <FailedState onRetry={values.retry}>
            Card data for {GAME_NAMES[game]} isn’t available right now
          </FailedState>
        )}
        {values.answer?.map((value) => {
          const isChosen = identity.includes(value);
          return (
            <button
              key={value}
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              aria-pressed={isChosen}
              onClick={() =>
                setIdentity(isChosen ? identity.filter((one) => one !== value) : [...identity, value])
              }
            >
              {identityLabel(game, value)}
            </button>
          );
        })}
        {errors.identity && <p className="qlmr-field__error">{errors.identity}</p>}
      </fieldset>
      <SelectField
        label="Format"
        options={[
          { value: ANY_FORMAT, label: 'Any format' },
          ...constructedFormatsOf(game).map((format) => ({ value: format.id, label: format.name })),
        ]}
        value={formatId}
        onChange={setFormatId}
        error={errors.formatId}
      />
      {kind && (
        <CardSearchCombobox
          key={kind}
          kind={kind}
          selection={anchor}
          onChange={(next) => {
            // Choosing and clearing both count as a change, so that `requestFor` also sends the
            // removal of a card.
            setAnchor(next);
            setAnchorChanged(true);
          }}
          error={errors.anchorCardId}
        />
      )}
      <Field label="Description" error={errors.description}>
        {(control) => (
          <textarea
            {...control}
            rows={3}
            maxLength={DECK_LIMITS.description}
            value={description}
            onChange={({ target }) => setDescription(target.value)}
          />
        )}
      </Field>
    </FormDialog>
  );
}
