/*
 * Lets the host choose how heroes are selected, and which hero to play if the mode is to pick one.
 * The step keeps no settings of its own: each choice becomes a complete settings object for
 * onChange, and the card shown as selected follows from the settings passed in. heroModeBlock
 * decides whether a card is disabled and with what reason, while withHeroMode builds the settings
 * for a chosen mode. Mode and format have to move together, because two of the three modes have a
 * format of their own.
 */
import { useEffect } from 'react';
import { DT_FORMAT_BRING3BAN1, DT_FORMAT_SELECT_HERO } from '#shared/formats/format-table';
import { DraftMode, RANDOM_DRAFT_MIN_HEROES } from '#shared/lobby/draft-modes';
import { defaultLobbySettings } from '#shared/lobby/lobby-defaults';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { isTierAllowed } from '#shared/lobby/open-lobbies';
import { RANKED_BRING3BAN1_ONLY } from '#shared/lobby/quick-match';
import { lobbySettingsConstraints } from '#shared/lobby/tier-rules';
import type { LobbyTierId } from '#shared/lobby/tiers';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { GoButton } from '../../core/kit/buttons/go-button';
import { OptionCard } from '../../core/kit/choices/option-card';
import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';
import { SelectField } from '../../core/kit/fields/select-field';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';

/**
 * The cards appear in this order. Everything except the icon is spread into OptionCard, so the
 * field names must match its props.
 */
const MODES = [
  {
    value: DraftMode.DRAFT,
    label: 'Bring 3 Ban 1',
    description: 'Bring 3 heroes, each player bans 1, then pick.',
    icon: 'shield',
    accent: 'cyan',
  },
  {
    value: DraftMode.PICK,
    label: 'Select a Hero',
    description: 'Each player picks 1 hero. No bans.',
    icon: 'sword',
    accent: 'gold',
  },
  {
    value: DraftMode.RANDOM,
    label: 'Random Hero',
    description: '3 random heroes from your collection are offered.',
    icon: 'dice',
    accent: 'magenta',
  },
] as const;

/** Why this selection mode isn't available, or null. */
function heroModeBlock(
  mode: DraftMode,
  tier: LobbyTierId,
  formatId: string | undefined,
  ownedHeroes: number,
): string | null {
  // Picking a hero needs its own format, so the card is open only if the match type allows that
  // format.
  if (mode === DraftMode.PICK) {
    return isTierAllowed(tier, 'DICE_THRONE', DT_FORMAT_SELECT_HERO) ? null : RANKED_BRING3BAN1_ONLY;
  }
  // Bring 3 Ban 1 is never disabled here, though withHeroMode can still refuse it.
  if (mode !== DraftMode.RANDOM) return null;
  // Random has no format of its own and is judged by the constraints of the match type with the
  // current format.
  const rule = lobbySettingsConstraints(tier, 'DICE_THRONE', formatId)?.selectionMode;
  // Only a list of presets that contains Random opens the mode; absent constraints or another kind
  // of rule count as a refusal. This comes before the hero count, so players aren't told to
  // collect heroes for a mode that the match type forbids anyway.
  if (rule?.kind !== 'presets' || !rule.values.includes(DraftMode.RANDOM)) return 'Casual only';
  // Owning exactly the minimum is enough.
  if (ownedHeroes >= RANDOM_DRAFT_MIN_HEROES) return null;
  return `Needs ${RANDOM_DRAFT_MIN_HEROES}+ heroes in your collection (${ownedHeroes} owned)`;
}

/** The settings with another selection mode, or null if the match type doesn't allow it. */
function withHeroMode(tier: LobbyTierId, settings: LobbySettings, mode: DraftMode): LobbySettings | null {
  // Keeps the current format, so a lobby that was set to Select a Hero stays in that format and
  // only the mode changes.
  if (mode === DraftMode.RANDOM) return { ...settings, selectionMode: mode };
  const format = mode === DraftMode.DRAFT ? DT_FORMAT_BRING3BAN1 : DT_FORMAT_SELECT_HERO;
  // Checked before any settings are built, so a forbidden format never reaches onChange from here.
  if (!isTierAllowed(tier, 'DICE_THRONE', format)) return null;
  // The current settings are passed along, with mode and format written after the spread so that
  // they replace the old values.
  return defaultLobbySettings(tier, 'DICE_THRONE', format, { ...settings, selectionMode: mode, format });
}

interface CharacterSetupStepProps {
  tier: LobbyTierId;
  settings: LobbySettings;
  ownedHeroes: number;
  /**
   * Receives the complete settings and not just the changed field.
   */
  onChange: (settings: LobbySettings) => void;
}

export function CharacterSetupStep({ tier, settings, ownedHeroes, onChange }: CharacterSetupStepProps) {
  const roster = useHeroContentStore((store) => store.roster);
  // Runs once when the step appears. The action is taken through getState because the component
  // needs to subscribe only to the roster, not to the function that loads it.
  useEffect(() => {
    void useHeroContentStore.getState().loadRoster();
  }, []);
  // Settings without a mode are displayed as Bring 3 Ban 1; the settings themselves aren't changed
  // by this.
  const chosen = settings.selectionMode ?? DraftMode.DRAFT;

  function choose(mode: DraftMode): void {
    const next = withHeroMode(tier, settings, mode);
    // A null result means the match type refused the mode, and the previous choice stays.
    if (next) onChange(next);
  }

  // In the hero list, a missing slug is displayed as "-- Select --", and choosing that entry again
  // stores an empty string. The list contains just this entry while the roster is empty.
  return (
    <Panel
      step={4}
      accent="arena"
      eyebrow="Characters"
      title="Rules / Character Setup"
      helper="Choose how players pick their heroes"
    >
      <RadioCardGroup label="Character select" className="qlmr-setup__cards">
        {MODES.map(({ icon, ...mode }) => {
          // Evaluated on each render, so the cards follow a change of match type, format or number
          // of owned heroes.
          const block = heroModeBlock(mode.value, tier, settings.format, ownedHeroes);
          return (
            <OptionCard
              key={mode.value}
              {...mode}
              icon={<Icon name={icon} />}
              selected={mode.value === chosen}
              disabled={block !== null}
              disabledReason={block ?? undefined}
              onSelect={choose}
            />
          );
        })}
      </RadioCardGroup>
      {chosen === DraftMode.PICK && (
        <div className="qlmr-setup__hero">
          <SelectField
            label="Your Character"
            value={settings.characterSlug ?? ''}
            options={[
              { value: '', label: '-- Select --' },
              ...roster.map(({ slug, name, set }) => ({ value: slug, label: `${name} (${set})` })),
            ]}
            onChange={(characterSlug) => onChange({ ...settings, characterSlug })}
          />
          <GoButton className="qlmr-btn" to="/profile">
            + Add Owned
          </GoButton>
        </div>
      )}
    </Panel>
  );
}
