/*
 * Shows the form in which a host chooses the settings of a new live tournament. A single draft
 * holds the choices, with numbers as typed strings, and the controls send their changes through
 * `changeDraft`, which also adjusts dependent defaults. On creation, `settingsOf` turns the draft
 * into the final settings, and the profile supplies the host's id and name. The store of the live
 * tournament takes the request and also tells whether the button may be used.
 */
import { useEffect, useState } from 'react';
import { Link } from 'react-router';
import { formatsFor, trackersFor } from '#shared/formats/formats';
import { TRACKER_LABELS } from '#shared/formats/trackers';
import { usesExtraTurnsNumber } from '#shared/tournament/clock/extra-turns';
import { WEBCAM_GAME_TYPES } from '../../../content/games/game-lists';
import { GAME_NAMES } from '../../../content/games/game-names';
import { useIsGameAvailable } from '../../../content/games/installed-games';
import { GameTilePicker } from '../../../content/games/rails/game-tile-picker';
import { usePackStore } from '../../../content/packs/pack-store';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { OptionCard } from '../../../core/kit/choices/option-card';
import { RadioCardGroup } from '../../../core/kit/choices/radio-card-group';
import { SelectField } from '../../../core/kit/fields/select-field';
import { TextField } from '../../../core/kit/fields/text-field';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useLiveTournamentStore } from '../live-tournament-store';
import {
  changeDraft,
  DRAFT_BOUNDS,
  type DraftNumber,
  draftNumber,
  FIRST_DRAFT,
  settingsOf,
  TOP_CUT_SIZES,
  type TournamentDraft,
} from './tournament-draft';

/**
 * The values are those of the draft's `format`. `as const` keeps them as literal types, so a
 * selected value can go straight into `change`.
 */
const BRACKETS = [
  { value: 'SINGLE_ELIM', label: 'Single Elimination', description: '4 or 6 players. Win or go home.' },
  { value: 'SWISS_TOPCUT', label: 'Swiss + Top Cut', description: 'Paired by record, then a bracket.' },
] as const;

/**
 * The values are those of the draft's `timerMode`. Only 'builtin' reveals the number fields of the
 * round timer.
 */
const TIMERS = [
  { value: 'builtin', label: 'Built-in', description: 'Countdown per round. Time is called at 0:00.' },
  { value: 'external', label: 'External', description: 'No countdown. You advance rounds yourself.' },
] as const;

/** The settings of a new tournament. */
export function CreateTournamentForm({ onBack }: { onBack: () => void }) {
  // The draft lives only in this component, so going back to the menu discards it.
  const [draft, setDraft] = useState(FIRST_DRAFT);
  const profile = useProfileStore((store) => store.profile);
  // Without a connection the form can still be filled in, but the button is disabled.
  const canCreate = useLiveTournamentStore((store) => store.connected);
  const isAvailable = useIsGameAvailable();
  // `void` makes the effect return undefined, because React would take a returned promise for a
  // cleanup function. The empty list runs it once per mount.
  useEffect(() => void usePackStore.getState().loadInstalled(), []);

  const { gameType, tcgFormat, format, timerMode } = draft;
  // Works on the latest draft, not on the one of this render, so two changes in one event don't
  // overwrite each other.
  const change = (changes: Partial<TournamentDraft>) => setDraft((before) => changeDraft(before, changes));
  // Both lists are derived from the draft on each render, so they follow a change of game at once.
  // An empty list hides its part of the form.
  const formats = formatsFor(gameType);
  const trackers = trackersFor(gameType, tcgFormat);

  // A plain function and not a component: a component defined here would be a new type on each
  // render, and React would remount the input and lose the focus while typing. On blur, '99' Swiss
  // rounds become '10', the upper limit.
  const numberField = (field: DraftNumber, label: string) => (
    <TextField
      type="number"
      label={label}
      {...DRAFT_BOUNDS[field]}
      value={draft[field]}
      onChange={(typed) => change({ [field]: typed })}
      // Correct invalid numbers only when the field loses the focus, not while the user is typing.
      onBlur={() => change({ [field]: `${draftNumber(draft, field)}` })}
    />
  );

  // Reads the store at the time of the click and doesn't need a subscription for it. `settingsOf`
  // limits the numbers again, so a value that was never corrected by a blur is still sent within
  // its bounds.
  function create(): void {
    if (!profile) return;
    const { id: hostId, displayName: hostName } = profile;
    useLiveTournamentStore.getState().createTournament({ hostId, hostName, settings: settingsOf(draft) });
  }

  // Hidden fields keep their draft values. With the external timer the round length is out of
  // sight but still part of the settings, whereas Swiss rounds and top cut are sent only for the
  // Swiss format. The extra turns appear under the same `usesExtraTurnsNumber` test that decides
  // whether they are sent, plus the built-in timer.
  return (
    <div className="qlmr-tourney-entry__form">
      <section>
        <h2>Game</h2>
        <GameTilePicker
          games={WEBCAM_GAME_TYPES}
          activeGame={gameType}
          onSelect={(game) => change({ gameType: game })}
          isAvailable={isAvailable}
          installAction={
            <Link className="qlmr-btn" to="/game-library">
              Install pack
            </Link>
          }
        />
      </section>
      {formats.length > 0 && (
        <section>
          <h2>{GAME_NAMES[gameType]} Format</h2>
          <RadioCardGroup label={`${GAME_NAMES[gameType]} Format`} className="qlmr-tourney-entry__chips">
            {formats.map(({ id, name }) => (
              // biome-ignore lint/a11y/useSemanticElements: a native radio button can't look like the other buttons.
              <button
                key={id}
                type="button"
                role="radio"
                className="qlmr-btn qlmr-btn--sm"
                aria-checked={id === tcgFormat}
                onClick={() => change({ tcgFormat: id })}
              >
                {name}
              </button>
            ))}
          </RadioCardGroup>
          {trackers.length > 0 && (
            <p className="qlmr-tourney-entry__note">
              Tracks: {trackers.map((tracker) => TRACKER_LABELS[tracker]).join(', ')}
            </p>
          )}
        </section>
      )}
      <section>
        <h2>Format</h2>
        <RadioCardGroup label="Format" className="qlmr-tourney-entry__cards">
          {BRACKETS.map((option) => (
            <OptionCard
              key={option.value}
              {...option}
              selected={option.value === format}
              onSelect={(value) => change({ format: value })}
            />
          ))}
        </RadioCardGroup>
      </section>
      <section>
        <h2>Round timer</h2>
        <RadioCardGroup label="Round timer" className="qlmr-tourney-entry__cards">
          {TIMERS.map((option) => (
            <OptionCard
              key={option.value}
              {...option}
              selected={option.value === timerMode}
              onSelect={(value) => change({ timerMode: value })}
            />
          ))}
        </RadioCardGroup>
        {timerMode === 'builtin' && (
          <div className="qlmr-tourney-entry__numbers">
            {numberField('roundMinutes', 'Round length (minutes)')}
            {usesExtraTurnsNumber(gameType) && numberField('extraTurns', 'Extra turns')}
          </div>
        )}
      </section>
      {format === 'SWISS_TOPCUT' && (
        <div className="qlmr-tourney-entry__numbers">
          {numberField('maxPlayers', 'Max Players')}
          {numberField('swissRounds', 'Swiss Rounds')}
          <SelectField
            label="Top Cut"
            options={TOP_CUT_SIZES.map((value) => ({ value, label: `Top ${value}` }))}
            value={draft.topCutSize}
            onChange={(topCutSize) => change({ topCutSize })}
          />
        </div>
      )}
      <p className="qlmr-tourney-entry__note">
        As host, you will not play. You control the bracket, spectate matches, and ensure fair play.
      </p>
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={onBack}>
          Back
        </button>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary"
          disabled={!canCreate}
          onClick={onFirstClick(create)}
        >
          Create Tournament
        </button>
      </div>
    </div>
  );
}
