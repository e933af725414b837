/*
 * Draws the part of the founding form that covers games, type, access, region, play style and
 * recruiting. It holds no state: values come from `form`, and each field reports only its own key
 * through `change`, so the owner of the form has to merge the changes. The option lists are built
 * once from the shared choices, which keeps the fields in step with them.
 */
import {
  HOUSE_JOIN_POLICIES,
  HOUSE_TYPES,
  HOUSE_VISIBILITIES,
  MAX_PICKED_GAMES,
  PLAY_STYLES,
  REGIONS,
} from '#shared/houses/house-choices';
import { ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { GameTilePicker } from '../../content/games/rails/game-tile-picker';
import { SelectField } from '../../core/kit/fields/select-field';
import { Panel } from '../../core/kit/layout/panel';
import { ChoiceField } from './choice-field';
import { type FoundPanelProps, JOIN_POLICY_TEXTS, toggleCapped } from './found-form';
import './found-house.css';

/**
 * Uses each value as its own label. The type parameter keeps the exact values, so the onChange of
 * a field yields a valid choice instead of any string.
 */
const asOptions = <Value extends string>(values: readonly Value[]) =>
  values.map((value) => ({ value, label: value }));

/**
 * Renames `id` to `value`, the shape that the choice fields expect.
 */
const PLAY_STYLE_OPTIONS = PLAY_STYLES.map(({ id, label }) => ({ value: id, label }));
/**
 * The empty string stands for no region, because the form holds the region as a string.
 * buildCreateHousePayload leaves it out of the request.
 */
const REGION_OPTIONS = [
  { value: '', label: 'No region' },
  ...REGIONS.map(({ id, label }) => ({ value: id, label })),
];

/** The fields for the games of a House and for who can join it. */
export function AccessPanel({ form, errors, change }: FoundPanelProps) {
  // The game picker offers every online game as available and leaves the limit to toggleCapped:
  // with a full list a new game is ignored, while a picked one can still be removed. The hint
  // below the join policy follows the current value, so it explains the chosen policy.
  return (
    <Panel title="Games, type & access" contentClassName="qlmr-found__fields">
      <fieldset className="qlmr-field" aria-label="Games">
        <span className="qlmr-field__label">Games * (up to {MAX_PICKED_GAMES})</span>
        <GameTilePicker
          games={ONLINE_GAME_TYPES}
          activeGames={form.games}
          isAvailable={() => true}
          onSelect={(game) => change({ games: toggleCapped(form.games, game) })}
        />
        {errors.games && (
          <p className="qlmr-field__error" role="alert">
            {errors.games}
          </p>
        )}
      </fieldset>
      <ChoiceField
        label="House Type"
        options={asOptions(HOUSE_TYPES)}
        value={form.type}
        onChange={(type) => change({ type })}
      />
      <ChoiceField
        label="Visibility"
        options={asOptions(HOUSE_VISIBILITIES)}
        value={form.visibility}
        onChange={(visibility) => change({ visibility })}
      />
      <ChoiceField
        label="Join Policy"
        options={asOptions(HOUSE_JOIN_POLICIES)}
        value={form.joinPolicy}
        onChange={(joinPolicy) => change({ joinPolicy })}
        hint={JOIN_POLICY_TEXTS[form.joinPolicy]}
      />
      <SelectField
        label="Region (optional)"
        name="region"
        options={REGION_OPTIONS}
        value={form.region}
        onChange={(region) => change({ region })}
      />
      <ChoiceField
        label="Play style"
        options={PLAY_STYLE_OPTIONS}
        value={form.playstyle}
        onChange={(playstyle) => change({ playstyle })}
      />
      <div className="qlmr-field">
        <span className="qlmr-field__label">Recruiting</span>
        <div className="qlmr-found__chips">
          <button
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-pressed={form.recruiting}
            onClick={() => change({ recruiting: !form.recruiting })}
          >
            {form.recruiting ? 'Recruiting new members' : 'Not recruiting'}
          </button>
        </div>
      </div>
    </Panel>
  );
}
