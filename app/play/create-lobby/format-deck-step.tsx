/*
 * Renders the step of lobby creation where the player picks a format and a deck mode. It keeps no
 * state: the current values come in as settings, and each pick goes out through onChange as a
 * complete settings object. A new format rebuilds the settings from defaults, while a new deck
 * mode replaces one field. formatBlock decides which format buttons can be pressed, and
 * FormatFacts sums up the rules that follow from the current settings.
 */
import { findFormat, matchLengthsOf } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { DECK_MODES } from '#shared/lobby/deck-modes';
import { quickMatchSummaryRows } from '#shared/lobby/format-summary';
import { defaultLobbySettings, formatOptions } from '#shared/lobby/lobby-defaults';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { isTierAllowed } from '#shared/lobby/open-lobbies';
import { startFromDeckLabel, timerValue, withStartFact } from '#shared/lobby/setting-texts';
import { lobbySettingsConstraints } from '#shared/lobby/tier-rules';
import { LOBBY_TIERS, type LobbyTierId } from '#shared/lobby/tiers';
import { GAME_NAMES } from '../../content/games/game-names';
import { OptionCard } from '../../core/kit/choices/option-card';
import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { FactTiles } from '../match-setup/fact-tiles';
import { TierLockedValue } from '../settings/setting-controls';
import { Setting } from './lobby-settings-step';

/**
 * The icon is only a name here; the render turns it into an element and spreads the rest into
 * OptionCard. The const assertion keeps the values as literal types, so a picked value fits
 * settings.deckMode without a cast.
 */
const DECK_MODE_CARDS = [
  {
    value: 'select',
    label: 'Select Deck',
    description: 'Each player brings one deck.',
    icon: 'cards',
    accent: 'gold',
  },
  {
    value: 'bring3ban1',
    label: 'Bring 3 Ban 1',
    description: 'Bring 3 decks, each player bans 1.',
    icon: 'shield',
    accent: 'cyan',
  },
  {
    value: 'random',
    label: 'Random Deck',
    description: 'Decks are drawn at random from those brought.',
    icon: 'dice',
    accent: 'magenta',
  },
] as const;

interface FormatDeckStepProps {
  tier: LobbyTierId;
  gameType: GameType;
  settings: LobbySettings;
  onChange: (settings: LobbySettings) => void;
}

export function FormatDeckStep({ tier, gameType, settings, onChange }: FormatDeckStepProps) {
  // Undefined if there are no constraints for this combination. Then, as with a rule that isn't
  // locked, the player gets the cards to choose from.
  const deckRule = lobbySettingsConstraints(tier, gameType, settings.format)?.deckMode;
  // For display only: an unset mode shows Select Deck as chosen, but this line writes nothing to
  // the settings.
  const deckMode = settings.deckMode ?? 'select';

  // Starts from the defaults of the new format, so a start value, timer or match length set for
  // the old one isn't passed on. Only the deck mode is. If there are no defaults for the format,
  // the click changes nothing.
  function chooseFormat(formatId: string): void {
    const kept = settings.deckMode ? { deckMode: settings.deckMode } : {};
    const next = defaultLobbySettings(tier, gameType, formatId, kept);
    if (next) onChange(next);
  }

  return (
    <Panel
      step={4}
      accent="arena"
      eyebrow={GAME_NAMES[gameType]}
      title="Format / Deck Setup"
      helper="Choose your format and deck rules"
    >
      <div className="qlmr-setup__rows qlmr-setup__rows--wide">
        <Setting title="Format">
          <RadioCardGroup label="Format" className="qlmr-setting__chips">
            {formatOptions(gameType).map(({ format, open }) => {
              // Null means that the format can be picked. A blocked format isn't shown as checked,
              // even if the settings still name it.
              const block = formatBlock(tier, gameType, format.id, open);
              return (
                // biome-ignore lint/a11y/useSemanticElements: a native radio button can't contain a badge.
                <button
                  key={format.id}
                  type="button"
                  role="radio"
                  className="qlmr-btn qlmr-btn--sm"
                  aria-checked={!block && format.id === settings.format}
                  disabled={block !== null}
                  title={block?.reason}
                  onClick={() => chooseFormat(format.id)}
                >
                  {format.name} {block && <span className="qlmr-badge">{block.tag}</span>}
                </button>
              );
            })}
          </RadioCardGroup>
        </Setting>
        <FormatFacts tier={tier} gameType={gameType} settings={settings} />
        <Setting title="Deck Mode">
          {deckRule?.kind === 'locked' ? (
            <TierLockedValue value={DECK_MODES.find(({ id }) => id === deckRule.value)?.name} tier={tier} />
          ) : (
            <RadioCardGroup label="Deck Mode" className="qlmr-setup__cards">
              {DECK_MODE_CARDS.map(({ icon, ...card }) => (
                <OptionCard
                  key={card.value}
                  {...card}
                  icon={<Icon name={icon} />}
                  selected={card.value === deckMode}
                  onSelect={(value) => onChange({ ...settings, deckMode: value })}
                />
              ))}
            </RadioCardGroup>
          )}
        </Setting>
      </div>
    </Panel>
  );
}

/**
 * Openness is tested first, so a closed format reads Coming Soon even where the tier would refuse
 * it too. An open format that the ranked tier refuses gets Not ranked-eligible; in another tier it
 * gets Unavailable.
 */
function formatBlock(tier: LobbyTierId, gameType: GameType, formatId: string, isOpen: boolean) {
  if (!isOpen) return { tag: 'Coming Soon', reason: 'Coming Soon: only 1v1 formats are open right now' };
  if (isTierAllowed(tier, gameType, formatId)) return null;
  const tag = tier === 'ranked' ? 'Not ranked-eligible' : 'Unavailable';
  return { tag, reason: `${LOBBY_TIERS[tier].label} cannot use this format` };
}

/**
 * Shows the format's own life total and first match length where the settings leave them unset. A
 * format id that the game doesn't know renders nothing.
 */
function FormatFacts({ tier, gameType, settings }: Omit<FormatDeckStepProps, 'onChange'>) {
  const format = findFormat(gameType, settings.format);
  if (!format) return null;
  // One number carries both facts: 30 gives an enabled timer of 30, and 0 gives a disabled one.
  const timer = timerValue(settings);
  const facts = quickMatchSummaryRows(gameType, {
    format: format.id,
    tier,
    startingHealth: settings.startingHealth ?? format.lifeDefault,
    timerEnabled: timer > 0,
    timerDuration: timer,
    matchLength: settings.matchLength ?? matchLengthsOf(format)[0],
  });
  return (
    <Setting title={`${format.name} format`}>
      <FactTiles facts={withStartFact(facts, startFromDeckLabel(tier, gameType, format.id))} />
    </Setting>
  );
}
