/*
 * Draws the host's settings form and picks the rows that fit the game. It derives the tier, the
 * format and the tier's constraints from `settings` on each render and hands them to the hero or
 * card-game rows. Changes travel up as partial settings through `onChange`, and the form shows
 * them once new `settings` come down. Changing the game also replaces the format, because formats
 * belong to a game.
 */
import { useEffect } from 'react';
import { defaultFormat, findFormat } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { firstAllowedFormat, lobbySettingsTier } from '#shared/lobby/lobby-defaults';
import { timerPatch, timerValue } from '#shared/lobby/setting-texts';
import { lobbySettingsConstraints } from '#shared/lobby/tier-rules';
import { STANDBY_TIMER_DURATION } from '#shared/lobby/timers';
import { WEBCAM_GAME_TYPES } from '../../../content/games/game-lists';
import { GAME_NAMES } from '../../../content/games/game-names';
import { useIsGameAvailable } from '../../../content/games/installed-games';
import { usePackStore } from '../../../content/packs/pack-store';
import { Panel } from '../../../core/kit/layout/panel';
import { MatchTypeBadge } from '../../lobbies/match-type-badge';
import { TimerControl } from '../../settings/setting-controls';
import { CardGameRows } from './card-game-rows';
import { HeroGameRows } from './hero-game-rows';
import { SettingRow } from './setting-row';
import type { SettingsRowsProps } from './settings-rows';
import './lobby-settings-editor.css';

/** The form to change the settings that the match type allows. It shows the values confirmed by the service. */
export function LobbySettingsEditor({ settings, onChange }: SettingsRowsProps) {
  const { gameType = 'DICE_THRONE' } = settings;
  const isHeroGame = hasHeroes(gameType);
  const tier = lobbySettingsTier(settings);
  // Only the card-game rows and the timer's default use this. It is empty when the stored format
  // isn't a known one of the game.
  const format = findFormat(gameType, settings.format);
  // An absent format is replaced by the game's default one for this lookup only; the settings
  // themselves aren't changed. If the result is null, the timer row is left out.
  const rules = lobbySettingsConstraints(
    tier,
    gameType,
    settings.format ?? defaultFormat(gameType)?.id ?? null,
  );
  // For the timer row, `defaultOn` takes the minutes of a card-game format if it has any. Hero
  // games skip that, and a missing or zero value leads to the standby duration.
  return (
    <Panel accent="arena" eyebrow="Host only" title="Edit Settings" padding="sm">
      <div className="qlmr-lobby-settings">
        <SettingRow label="Match type">
          <MatchTypeBadge tier={tier} />
        </SettingRow>
        <SettingRow label="Game">
          <GameSelect
            value={gameType}
            onChange={(wanted) => {
              // The old format wouldn't fit the new game, so the first one allowed in the current
              // tier is sent in the same change. If there is none, the `format` key is left out
              // entirely rather than sent as undefined.
              const allowed = firstAllowedFormat(tier, wanted);
              onChange({ gameType: wanted, ...(allowed && { format: allowed }) });
            }}
          />
        </SettingRow>
        {isHeroGame ? (
          <HeroGameRows {...{ settings, rules, onChange }} />
        ) : (
          <CardGameRows {...{ gameType, format, rules, settings, onChange }} />
        )}
        {rules && (
          <SettingRow label="Turn Timer">
            <TimerControl
              tier={tier}
              policy={rules.timer}
              unit={rules.timerUnit}
              label="Turn Timer"
              durationLabel="Timer duration"
              value={timerValue(settings)}
              defaultOn={(!isHeroGame && format?.timerDefaultMins) || STANDBY_TIMER_DURATION}
              onChange={(value) => onChange(timerPatch(value, settings))}
            />
          </SettingRow>
        )}
      </div>
    </Panel>
  );
}

function GameSelect({ value, onChange }: { value: GameType; onChange: (gameType: GameType) => void }) {
  const isAvailable = useIsGameAvailable();
  // Runs once after mounting, so that availability can be judged. `getState()` calls the action
  // without subscribing this component to the store, and `void` marks the promise as deliberately
  // not awaited.
  useEffect(() => {
    void usePackStore.getState().loadInstalled();
  }, []);

  function choose(name: string): void {
    // Searching the list turns the dropdown's plain string back into a `GameType`; a name outside
    // the list changes nothing.
    const wanted = WEBCAM_GAME_TYPES.find((gameType) => gameType === name);
    if (wanted) onChange(wanted);
  }

  return (
    <select name="gameType" aria-label="Game" value={value} onChange={({ target }) => choose(target.value)}>
      {WEBCAM_GAME_TYPES.map((gameType) => {
        // A game that isn't installed stays in the list but disabled. The lobby's current game can
        // therefore still be displayed as the selected option.
        const isMissing = !isAvailable(gameType);
        return (
          <option key={gameType} value={gameType} disabled={isMissing}>
            {GAME_NAMES[gameType]}
            {isMissing && ' (not installed)'}
          </option>
        );
      })}
    </select>
  );
}
