/*
 * Renders the settings of a lobby for card games: players, starting value, deck mode and match
 * length. `CardGameRows` picks the rows by format and hands a lobby without one to
 * `OlderCardGameRows`. The constraints in `rules` decide whether a value can be edited or is shown
 * as locked by the tier. Nothing is stored here: a control reports its change through `onChange`,
 * and the new value comes back in `settings`.
 */
import type { GameFormat } from '#shared/formats/format-table';
import { matchLengthsOf } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { isOneOf } from '#shared/lib/records';
import { DECK_MODES } from '#shared/lobby/deck-modes';
import { lobbySettingsTier } from '#shared/lobby/lobby-defaults';
import { deckStartSourceText, START_VALUE_LABELS, startValueField } from '#shared/lobby/start-values';
import { TeamMode } from '#shared/lobby/team-modes';
import type { LobbyConstraints } from '#shared/lobby/tier-rules';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { MATCH_LENGTH_LABELS } from '../../lobbies/lobby-facts';
import { PresetOrLockedControl, StartValueControl, TierLockedValue } from '../../settings/setting-controls';
import { CommanderDamageRow, OlderCardGameRows } from './older-card-game-rows';
import { SettingRow } from './setting-row';
import type { SettingsRowsProps } from './settings-rows';
import { type LobbyShape, ShapeButtons } from './shape-buttons';

/** The possible numbers of players. `key` is the mode that the format must support. */
const TCG_POD_OPTIONS: readonly (LobbyShape & { key: GameFormat['modes'][number] })[] = [
  { key: '1v1', label: '2 players', mode: TeamMode.DUEL, maxPlayers: 2 },
  { key: 'pod3', label: '3 players', mode: TeamMode.FFA, maxPlayers: 3 },
  { key: 'pod4', label: '4 players', mode: TeamMode.FFA, maxPlayers: 4 },
];

interface CardGameRowsProps extends SettingsRowsProps {
  gameType: GameType;
  /** Null for old lobbies without a format. */
  format: GameFormat | null;
  /**
   * If null, the rows for the starting value and the match length are left out, and the deck mode
   * can be chosen freely.
   */
  rules: LobbyConstraints | null;
}

/**
 * The match length appears just for formats that offer more than one, since a single option leaves
 * nothing to choose. Until the lobby has a value, the first length of the format is shown.
 */
export function CardGameRows({ gameType, format, rules, settings, onChange }: CardGameRowsProps) {
  const tier = lobbySettingsTier(settings);
  // Undefined without rules, in which case the check for "locked" below fails and the control for
  // choosing is shown.
  const deckRule = rules?.deckMode;
  return (
    <>
      {format ? (
        <FormatRows {...{ gameType, format, rules, settings, onChange }} />
      ) : (
        <OlderCardGameRows {...{ gameType, settings, onChange }} />
      )}
      <SettingRow label="Deck Mode">
        {deckRule?.kind === 'locked' ? (
          <TierLockedValue value={DECK_MODES.find(({ id }) => id === deckRule.value)?.name} tier={tier} />
        ) : (
          <SegmentedControl
            options={DECK_MODES.map(({ id, name }) => ({ value: id, label: name }))}
            value={settings.deckMode ?? 'select'}
            onChange={(deckMode) => onChange({ deckMode })}
          />
        )}
      </SettingRow>
      {format && rules && format.matchLengths.length > 1 && (
        <SettingRow label="Match Length">
          <PresetOrLockedControl
            tier={tier}
            policy={rules.matchLength}
            label="Match Length"
            value={settings.matchLength ?? matchLengthsOf(format)[0]}
            display={(length) => MATCH_LENGTH_LABELS[length]}
            onChange={(matchLength) => onChange({ matchLength })}
          />
        </SettingRow>
      )}
    </>
  );
}

/**
 * The buttons for the number of players are limited to the modes of the format: one with "1v1" and
 * "pod4" offers 2 and 4 players but not 3. The chosen one is found by `maxPlayers` alone, which
 * works because the three options differ in it.
 */
function FormatRows(props: CardGameRowsProps & { format: GameFormat }) {
  const { gameType, format, rules, settings, onChange } = props;
  const tier = lobbySettingsTier(settings);
  const start = START_VALUE_LABELS[gameType];
  // Games that count up play towards a goal, the others start from a value. With a label "Life"
  // this gives "Life goal" or "Starting Life".
  const name = format.countUp ? `${start} goal` : `Starting ${start}`;
  // A format that counts down may have its own label for the row, and falls back to `name` if it
  // has none. The control inside the row is given `name` in both cases.
  const label = format.countUp ? name : (startValueField(gameType, format.id)?.label ?? name);
  return (
    <>
      <SettingRow label="Players">
        <ShapeButtons
          {...{ settings, onChange }}
          shapes={TCG_POD_OPTIONS.filter(({ key }) => isOneOf(format.modes, key))}
          isChosen={({ maxPlayers }) => maxPlayers === settings.maxPlayers}
        />
      </SettingRow>
      {rules && (
        <SettingRow label={label}>
          {rules.startFromDeck ? (
            <TierLockedValue value={deckStartSourceText(rules.startFromDeck)} tier={tier} />
          ) : (
            <StartValueControl
              tier={tier}
              policy={rules.startingHealth}
              label={name}
              value={settings.startingHealth ?? format.lifeDefault}
              fallback={format.lifeDefault}
              onChange={(startingHealth) => onChange({ startingHealth })}
            />
          )}
        </SettingRow>
      )}
      {gameType === 'MTG' && format.id === 'commander' && <CommanderDamageRow {...{ settings, onChange }} />}
    </>
  );
}
