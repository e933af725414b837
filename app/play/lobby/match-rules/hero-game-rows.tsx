/*
 * Renders the form rows for a hero-game lobby: mode, character selection, starting HP and dice
 * input. The rows hold no state. Each reads its value from `settings`, with a default where one
 * may be absent, and reports a change as a partial settings object through `onChange`. The tier
 * derived from the settings decides whether character selection is a fixed label or a dropdown,
 * and `rules` decides whether the last two rows appear at all. The number of saved heroes in the
 * profile store limits the random option.
 */
import { DT_FORMAT_BRING3BAN1, DT_FORMAT_SELECT_HERO } from '#shared/formats/format-table';
import { DraftMode, RANDOM_DRAFT_MIN_HEROES } from '#shared/lobby/draft-modes';
import { lobbySettingsTier } from '#shared/lobby/lobby-defaults';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { TeamMode } from '#shared/lobby/team-modes';
import type { LobbyConstraints } from '#shared/lobby/tier-rules';
import type { LobbyTierId } from '#shared/lobby/tiers';
import { useProfileStore } from '../../../core/profile/profile-store';
import { savedHeroes } from '../../roster/heroes';
import { PresetOrLockedControl, StartValueControl, TierLockedValue } from '../../settings/setting-controls';
import { SettingRow } from './setting-row';
import type { SettingsRowsProps } from './settings-rows';
import { type LobbyShape, ShapeButtons } from './shape-buttons';

/**
 * An entry counts as chosen by its `mode` alone, so two entries with the same mode would both be
 * marked as chosen, even with different player limits.
 */
const LOBBY_MODE_OPTIONS: readonly LobbyShape[] = [
  { label: '1v1 Duel', mode: TeamMode.DUEL, maxPlayers: 2 },
  { label: '2v2 Teams', mode: TeamMode.TEAMS, maxPlayers: 4 },
  { label: 'Free For All', mode: TeamMode.FFA, maxPlayers: 6 },
  { label: '2v2v2', mode: TeamMode.THREE_TEAMS, maxPlayers: 6 },
];

/**
 * Serves both as the value shown when the settings have none and as the control's fallback.
 * `startValueFact` has its own 50 for the same case, so change both together or the form and the
 * rules card will disagree.
 */
const STARTING_HP = 50;

/** The selection modes, with the settings that each one changes. */
const SELECTION_OPTIONS: readonly { label: string; changes: LobbySettings & { selectionMode: DraftMode } }[] =
  [
    {
      label: 'Bring 3 Ban 1',
      changes: { selectionMode: DraftMode.DRAFT, format: DT_FORMAT_BRING3BAN1 },
    },
    {
      label: 'Select a Hero',
      changes: { selectionMode: DraftMode.PICK, format: DT_FORMAT_SELECT_HERO },
    },
    { label: 'Random Hero', changes: { selectionMode: DraftMode.RANDOM } },
  ];

/** Why random heroes aren't available, or null. */
function randomHeroBlock(tier: LobbyTierId, ownedHeroes: number): string | null {
  // The tier is tested before the collection, so a player with too few heroes in another tier
  // reads "Casual only" and not a hero count that wouldn't help.
  if (tier !== 'casual') return 'Casual only';
  // The comparison is strict: owning exactly the minimum is enough.
  return ownedHeroes < RANDOM_DRAFT_MIN_HEROES
    ? `Need ${RANDOM_DRAFT_MIN_HEROES} heroes in your collection`
    : null;
}

interface HeroGameRowsProps extends SettingsRowsProps {
  /**
   * With null, the rows for starting HP and dice input are left out; mode and character selection
   * don't depend on it.
   */
  rules: LobbyConstraints | null;
}

/** The settings of a Dice Throne lobby. */
export function HeroGameRows({ settings, rules, onChange }: HeroGameRowsProps) {
  const ownedHeroes = useProfileStore(savedHeroes).length;
  const tier = lobbySettingsTier(settings);
  // These defaults only fill in what the rows display. Rendering never writes them back, so an
  // absent setting stays absent until the host changes it.
  const { mode, startingHealth = STARTING_HP, diceInputMethod = 'manual' } = settings;
  const { selectionMode = DraftMode.DRAFT } = settings;
  // Stays undefined if no option has this mode, which is why the locked label reads
  // `chosen?.label`.
  const chosen = SELECTION_OPTIONS.find(({ changes }) => changes.selectionMode === selectionMode);
  // Covers a lobby that is already set to random. Disabling the option only prevents a new choice,
  // so the hint has to explain the existing one.
  const lacksHeroes = selectionMode === DraftMode.RANDOM && ownedHeroes < RANDOM_DRAFT_MIN_HEROES;

  // The dropdown yields a plain string. Looking it up again gives a typed mode together with the
  // format that belongs to it, so the two are sent in one change. A string that matches no option
  // is ignored. The random option carries no format.
  function choose(wanted: string): void {
    const option = SELECTION_OPTIONS.find(({ changes }) => changes.selectionMode === wanted);
    if (option) onChange(option.changes);
  }

  return (
    <>
      <SettingRow label="Mode">
        <ShapeButtons
          {...{ settings, onChange }}
          shapes={LOBBY_MODE_OPTIONS}
          isChosen={(shape) => shape.mode === mode}
        />
      </SettingRow>
      <SettingRow
        label="Character Select"
        hint={
          lacksHeroes &&
          `You need at least ${RANDOM_DRAFT_MIN_HEROES} heroes in your collection (${ownedHeroes} owned). Add more in your Profile.`
        }
      >
        {tier === 'ranked' ? (
          <TierLockedValue value={chosen?.label} tier={tier} />
        ) : (
          <select
            name="selectionMode"
            aria-label="Character Select"
            value={selectionMode}
            onChange={({ target }) => choose(target.value)}
          >
            {SELECTION_OPTIONS.map(({ label, changes }) => {
              // Only the random option can be blocked; for the others `block` is null, which keeps
              // them enabled.
              const isRandom = changes.selectionMode === DraftMode.RANDOM;
              const block = isRandom ? randomHeroBlock(tier, ownedHeroes) : null;
              // The reason becomes part of the option's text: outside the casual tier it reads
              // "Random Hero (Casual only)".
              return (
                <option key={label} value={changes.selectionMode} disabled={block !== null}>
                  {block ? `${label} (${block})` : label}
                </option>
              );
            })}
          </select>
        )}
      </SettingRow>
      {rules && (
        <SettingRow label="Starting HP">
          <StartValueControl
            tier={tier}
            policy={rules.startingHealth}
            label="Starting HP"
            value={startingHealth}
            fallback={STARTING_HP}
            onChange={(value) => onChange({ startingHealth: value })}
          />
        </SettingRow>
      )}
      {rules?.diceInputMethod && (
        <SettingRow label="Dice Input">
          <PresetOrLockedControl
            tier={tier}
            policy={rules.diceInputMethod}
            label="Dice Input"
            value={diceInputMethod}
            display={(value) => (value === 'cv' ? 'Camera (CV)' : 'Manual Entry')}
            onChange={(value) => onChange({ diceInputMethod: value })}
          />
        </SettingRow>
      )}
    </>
  );
}
