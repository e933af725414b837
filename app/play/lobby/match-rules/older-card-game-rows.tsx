/*
 * Renders number fields and a format dropdown for card-game lobbies that use the older,
 * game-specific settings. The table `OLDER_SETTINGS` describes the fields of each game, and the
 * component turns its entries into rows, so a new field needs only a table entry. Edits go
 * straight to `onChange` as a change of one field. `NumberInput` alone keeps local state, to hold
 * the text while the host is typing.
 */
import { useState } from 'react';
import type { GameType } from '#shared/games/game-types';
import { capitalize } from '#shared/lib/texts';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { isCommander } from './lobby-room-facts';
import { SettingRow } from './setting-row';
import type { SettingsRowsProps } from './settings-rows';

/**
 * `field` is limited to numeric settings, so that its value can go directly into a number input.
 */
interface NumberSetting {
  label: string;
  field: 'startingPrizes' | 'benchSize' | 'startingHealth' | 'loreGoal' | 'startingLP';
  min: number;
  max: number;
  /**
   * Without it, the browser steps by 1.
   */
  step?: number;
  /**
   * Shown while the setting is absent, and also sent when the typed text gives no usable number.
   */
  fallback: number;
}

/** A format setting of one game, from before formats were the same for all games. */
interface FormatSetting {
  field: 'mtgFormat' | 'yugiohFormat';
  /** The first one is the default. */
  formats: readonly [string, ...string[]];
}

/**
 * The fallbacks and the first format of each list repeat the defaults in `lobby-room-facts.ts`,
 * such as 6 prize cards or 8000 LP. If they drift apart, this form and the rules card show
 * different values for the same lobby.
 */
const OLDER_SETTINGS: Partial<
  Record<GameType, { numbers: readonly NumberSetting[]; format?: FormatSetting }>
> = {
  POKEMON_TCG: {
    numbers: [
      { label: 'Prize Cards', field: 'startingPrizes', min: 1, max: 12, fallback: 6 },
      { label: 'Bench Size', field: 'benchSize', min: 1, max: 8, fallback: 5 },
    ],
  },
  MTG: {
    numbers: [{ label: 'Starting Life', field: 'startingHealth', min: 1, max: 100, fallback: 20 }],
    format: { field: 'mtgFormat', formats: ['standard', 'commander', 'modern', 'legacy'] },
  },
  LORCANA: { numbers: [{ label: 'Lore Goal', field: 'loreGoal', min: 5, max: 40, fallback: 20 }] },
  YU_GI_OH: {
    numbers: [
      { label: 'Starting LP', field: 'startingLP', min: 1000, max: 16_000, step: 1000, fallback: 8000 },
    ],
    format: { field: 'yugiohFormat', formats: ['advanced', 'traditional'] },
  },
};

/** The settings of old card-game lobbies without a common format. */
export function OlderCardGameRows({
  gameType,
  settings,
  onChange,
}: SettingsRowsProps & { gameType: GameType }) {
  // A game without an entry gets no number rows and no format row.
  const { numbers = [], format } = OLDER_SETTINGS[gameType] ?? {};
  // The computed key means that the compiler doesn't tie the value to the field: callers must pass
  // a number for numeric fields and a name for format fields.
  const change = (field: keyof LobbySettings, value: string | number) => onChange({ [field]: value });
  return (
    <>
      {numbers.map(({ label, field, fallback, ...bounds }) => (
        <SettingRow key={field} label={label}>
          <NumberInput
            label={label}
            value={settings[field] ?? fallback}
            {...bounds}
            onType={(text) => change(field, Number.parseInt(text, 10) || fallback)}
          />
        </SettingRow>
      ))}
      {format && (
        <SettingRow label="Format">
          <select
            aria-label="Format"
            value={settings[format.field] ?? format.formats[0]}
            onChange={({ target }) => change(format.field, target.value)}
          >
            {format.formats.map((name) => (
              <option key={name} value={name}>
                {capitalize(name)}
              </option>
            ))}
          </select>
        </SettingRow>
      )}
      {gameType === 'MTG' && isCommander(settings) && <CommanderDamageRow {...{ settings, onChange }} />}
    </>
  );
}

interface NumberInputProps extends Pick<NumberSetting, 'label' | 'min' | 'max' | 'step'> {
  value: number;
  /**
   * Gets the raw text, including an empty one. `OlderCardGameRows` parses it: "15" is sent as 15,
   * while an empty text (NaN) and "0" are both falsy and send the fallback.
   */
  onType: (text: string) => void;
}

/** Calls `onType` with every typed number. The limits only apply to the arrows of the field. */
function NumberInput({ label, value, onType, ...bounds }: NumberInputProps) {
  // Keep the typed text: `value` is only updated after the service has answered.
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <input
      type="number"
      className="qlmr-number"
      aria-label={label}
      {...bounds}
      value={typed ?? value}
      onChange={({ target }) => {
        // An empty string counts as typed text because the input uses `??`. The host can therefore
        // clear the field and type a new number without the fallback jumping in. Leaving the field
        // resets this to null, and the confirmed value shows again.
        setTyped(target.value);
        onType(target.value);
      }}
      onBlur={() => setTyped(null)}
    />
  );
}

/**
 * An unset value counts as enabled; only an explicit false unticks the box. `lobbyFacts` and the
 * commander rule text read the setting the same way, so keep the three in step.
 */
export function CommanderDamageRow({ settings, onChange }: SettingsRowsProps) {
  const label = 'Commander Damage (21)';
  return (
    <SettingRow label={label}>
      <input
        type="checkbox"
        aria-label={label}
        checked={settings.commanderDamage !== false}
        onChange={({ target }) => onChange({ commanderDamage: target.checked })}
      />
    </SettingRow>
  );
}
