/*
 * Renders the step of lobby creation for the title, visibility, player count and match rules. The
 * draft belongs to the parent, and edits go back as partial drafts; a changed match rule is first
 * merged into the full settings. The constraints for the tier, game and format decide which rule
 * rows appear and are passed on to the controls as policies. Setting, the titled row used
 * throughout, also serves the format step.
 */
import type { ReactNode } from 'react';
import { findFormat, matchLengthsOf } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { cutText } from '#shared/lib/texts';
import { startValueFieldSpec } from '#shared/lobby/lobby-defaults';
import { LOBBY_NAME_MAX, type LobbySettings, type LobbyVisibility } from '#shared/lobby/lobby-settings';
import { startFromDeckLabel, timerPatch, timerValue } from '#shared/lobby/setting-texts';
import { lobbySettingsConstraints } from '#shared/lobby/tier-rules';
import type { LobbyTierId } from '#shared/lobby/tiers';
import { GAME_NAMES } from '../../content/games/game-names';
import { ChoiceChips } from '../../core/kit/choices/choice-chips';
import { TextField } from '../../core/kit/fields/text-field';
import { Panel } from '../../core/kit/layout/panel';
import { MATCH_LENGTH_LABELS } from '../lobbies/lobby-facts';
import {
  PresetOrLockedControl,
  StartValueControl,
  TierLockedValue,
  TimerControl,
} from '../settings/setting-controls';

/**
 * The title may be empty. The field then shows a suggested name as its placeholder, which isn't
 * written to the draft. Typed text is cut to LOBBY_NAME_MAX before it gets here.
 */
export interface LobbyDraft {
  tier: LobbyTierId;
  settings: LobbySettings;
  title: string;
  visibility: LobbyVisibility;
}

interface LobbySettingsStepProps {
  draft: LobbyDraft;
  gameType: GameType;
  /** Undefined if the player has no profile. */
  hostName: string | undefined;
  /**
   * Takes only the top-level fields that changed. For settings that means the whole merged object,
   * not just the edited rule.
   */
  onChange: (changes: Partial<LobbyDraft>) => void;
}

/**
 * Looked up by the draft's visibility, so the keys must match the values in VISIBILITIES.
 */
const VISIBILITY_NOTES = {
  public: 'Visible in Browse Lobbies',
  private: 'Join by code only',
} as const;

const VISIBILITIES = [
  { value: 'public', label: 'Public' },
  { value: 'private', label: 'Private' },
] as const;

/**
 * The value offered when the timer is switched on, in the unit given by rules.timerUnit. Hero
 * games get it regardless of format; other games get it only if the format has no
 * timerDefaultMins. A format with 50 there offers 50 in a game without heroes, but 30 in a hero
 * game.
 */
const DEFAULT_TIMER = 30;

export function LobbySettingsStep({ draft, gameType, hostName, onChange }: LobbySettingsStepProps) {
  const { tier, settings, title, visibility } = draft;
  // Merges before reporting, so that editing one rule keeps the others: with matchLength 'bo3'
  // already set, a new startingHealth goes out together with 'bo3'. It also takes patches that
  // touch several fields, such as the one from timerPatch.
  const change = (changes: LobbySettings) => onChange({ settings: { ...settings, ...changes } });
  const isHeroGame = hasHeroes(gameType);
  const format = findFormat(gameType, settings.format);
  // Without constraints the rows for start value, timer, dice and match length are all left out.
  // Title, visibility and players stay.
  const rules = lobbySettingsConstraints(tier, gameType, settings.format);
  // Its label names the row, and its fallback is shown as long as the settings hold no
  // startingHealth.
  const start = startValueFieldSpec(gameType, settings.format);
  // If there is a text here, the start value comes from the deck, so the row shows that text as
  // locked and offers no input.
  const fromDeck = startFromDeckLabel(tier, gameType, settings.format);
  const timerName = isHeroGame ? 'Turn Timer' : 'Match Timer';
  // The Best Of row needs more than one length, since a single one leaves nothing to choose. An
  // unknown format gives an empty list and hides the row as well.
  const lengths = format ? matchLengthsOf(format) : [];

  return (
    <Panel
      step={3}
      accent="arena"
      eyebrow={GAME_NAMES[gameType]}
      title="Lobby Settings"
      helper={`Configure the basic settings for your ${GAME_NAMES[gameType]} match`}
    >
      <div className="qlmr-setup__rows">
        <TextField
          label="Lobby Title"
          placeholder={hostName ? `${hostName}'s Lobby` : 'Your Lobby'}
          note={`${title.length}/${LOBBY_NAME_MAX}`}
          value={title}
          onChange={(text) => onChange({ title: cutText(text, LOBBY_NAME_MAX) })}
        />
        <Setting title="Lobby Visibility">
          {tier === 'ranked' ? (
            <TierLockedValue value="Public" tier={tier} />
          ) : (
            <>
              <ChoiceChips
                options={VISIBILITIES}
                value={visibility}
                onChange={(visibility) => onChange({ visibility })}
              />
              <p className="qlmr-setup__note">{VISIBILITY_NOTES[visibility]}</p>
            </>
          )}
        </Setting>
        <Setting title="Players">
          <PlayerCountPicker />
          <p className="qlmr-setup__note">Head-to-head. Larger lobbies are coming.</p>
        </Setting>
        {rules && (
          <>
            <Setting title={start.label}>
              {fromDeck ? (
                <TierLockedValue value={fromDeck} tier={tier} />
              ) : (
                <StartValueControl
                  tier={tier}
                  policy={rules.startingHealth}
                  label={start.label}
                  value={settings.startingHealth ?? start.fallback}
                  fallback={start.fallback}
                  inputId="lobby-start"
                  onChange={(startingHealth) => change({ startingHealth })}
                />
              )}
            </Setting>
            <Setting title={timerName}>
              <TimerControl
                tier={tier}
                policy={rules.timer}
                unit={rules.timerUnit}
                label={timerName}
                durationLabel="Timer duration"
                value={timerValue(settings)}
                defaultOn={(!isHeroGame && format?.timerDefaultMins) || DEFAULT_TIMER}
                onChange={(value) => change(timerPatch(value, settings))}
              />
            </Setting>
            {rules.diceInputMethod && (
              <Setting title="Dice Input">
                <PresetOrLockedControl
                  tier={tier}
                  policy={rules.diceInputMethod}
                  label="Dice Input"
                  value={settings.diceInputMethod ?? 'cv'}
                  display={(value) => (value === 'cv' ? 'Camera (CV)' : 'Manual')}
                  onChange={(diceInputMethod) => change({ diceInputMethod })}
                />
              </Setting>
            )}
            {lengths.length > 1 && (
              <Setting title="Best Of">
                <PresetOrLockedControl
                  tier={tier}
                  policy={rules.matchLength}
                  label="Best Of"
                  value={settings.matchLength ?? lengths[0] ?? 'bo1'}
                  display={(length) => MATCH_LENGTH_LABELS[length]}
                  onChange={(matchLength) => change({ matchLength })}
                />
              </Setting>
            )}
          </>
        )}
      </div>
    </Panel>
  );
}

/**
 * The heading has no link to the control below it, so controls such as TimerControl receive the
 * same text again as their own label.
 */
export function Setting({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className="qlmr-setup__row">
      <h3>{title}</h3>
      {children}
    </div>
  );
}

const COMING_SOON = 'Coming Soon: only 1v1 lobbies are open right now';

/**
 * A fixed display: 2 is checked, while 3 and 4 are disabled. It takes no props and has no click
 * handler, and LobbyDraft has no player count. Opening a larger size therefore takes a draft field
 * and a callback, not just an enabled button.
 */
function PlayerCountPicker() {
  return (
    <div role="radiogroup" aria-label="Players" className="qlmr-setting__chips">
      {[2, 3, 4].map((count) => (
        // biome-ignore lint/a11y/useSemanticElements: a native radio button can't contain a badge.
        <button
          key={count}
          type="button"
          role="radio"
          className="qlmr-btn qlmr-btn--sm"
          aria-checked={count === 2}
          disabled={count > 2}
          title={count > 2 ? COMING_SOON : undefined}
        >
          {count} Players {count > 2 && <span className="qlmr-badge">Coming Soon</span>}
        </button>
      ))}
    </div>
  );
}
