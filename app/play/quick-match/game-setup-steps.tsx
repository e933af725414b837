/*
 * Leads the player through the choice of game, format and style and shows the rules that result.
 * The game and format live in the matchmaking store, whereas the tier and both styles belong to
 * the parent and come back through callbacks. Hero games have one style step, other games a format
 * step and a style step. The tier limits what can be chosen: options that don't fit stay visible
 * but are disabled with a reason.
 */
import type { GameFormat } from '#shared/formats/format-table';
import { formatOrDefault, formatsFor } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { RANDOM_DRAFT_MIN_HEROES } from '#shared/lobby/draft-modes';
import { formatSummaryRows, quickMatchSummaryRows } from '#shared/lobby/format-summary';
import { isDuelFormatOpen } from '#shared/lobby/lobby-defaults';
import { isTierAllowed } from '#shared/lobby/open-lobbies';
import {
  DT_SELECTION_STYLE_LABELS,
  DT_SELECTION_STYLES,
  type DtSelectionStyle,
  isStyleAllowedForTier,
  RANKED_BRING3BAN1_ONLY,
} from '#shared/lobby/quick-match';
import { startFromDeckLabel } from '#shared/lobby/setting-texts';
import { LOBBY_TIERS, type LobbyTierId } from '#shared/lobby/tiers';
import { GAME_NAMES } from '../../content/games/game-names';
import { OptionCard } from '../../core/kit/choices/option-card';
import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { useProfileStore } from '../../core/profile/profile-store';
import { SelectGameStep } from '../match-setup/select-game-step';
import { savedHeroes } from '../roster/heroes';
import type { DtStyle } from '../roster/roster-rules';
import { MatchInfoPanel } from './match-info-panel';
import { useMatchmakingStore } from './matchmaking-store';
import { DT_STYLE_TIER_STYLES, matchConfig } from './quick-match-rules';
import { DT_STYLE_OPTIONS, TCG_STYLE_TEXTS } from './style-options';

/**
 * The styles for hero games and for card games are separate values, so switching between the two
 * kinds of game doesn't overwrite the other choice.
 */
interface GameSetupStepsProps {
  tier: LobbyTierId;
  dtStyle: DtStyle;
  onDtStyleChange: (style: DtStyle) => void;
  cardStyle: DtSelectionStyle;
  onCardStyleChange: (style: DtSelectionStyle) => void;
}

/** The steps to choose the game, format and style, with the resulting rules. */
export function GameSetupSteps(props: GameSetupStepsProps) {
  const { tier, dtStyle, onDtStyleChange, cardStyle, onCardStyleChange } = props;
  const gameType = useMatchmakingStore((store) => store.gameType);
  const format = useMatchmakingStore((store) => store.format);
  const { setGameType } = useMatchmakingStore.getState();
  const isHeroGame = hasHeroes(gameType);
  // The format that is in effect for this game, which can differ from the stored one. Undefined
  // leaves out the panel with the rules.
  const current = formatOrDefault(gameType, format);
  // The game is step 2. Hero games continue with style 3 and rules 4, card games with format 3,
  // style 4 and rules 5. The numbers are fixed in the steps, so adding one means changing those
  // after it.
  return (
    <>
      <SelectGameStep
        title="Game"
        eyebrow="Choose a game"
        helper="Pick the game you want to play"
        dash="—"
        value={gameType}
        onSelect={setGameType}
      />
      {isHeroGame ? (
        <HeroStyleStep {...{ tier, dtStyle }} onChange={onDtStyleChange} />
      ) : (
        <>
          <FormatStep {...{ tier, gameType, cardStyle }} current={current?.id} />
          <CardStyleStep {...{ tier, cardStyle }} onChange={onCardStyleChange} />
        </>
      )}
      {current && (
        <MatchInfoPanel
          step={isHeroGame ? 4 : 5}
          gameType={gameType}
          formatId={current.id}
          dtStyle={isHeroGame ? dtStyle : undefined}
          tier={tier}
        />
      )}
    </>
  );
}

interface HeroStyleStepProps extends Pick<GameSetupStepsProps, 'tier' | 'dtStyle'> {
  onChange: (style: DtStyle) => void;
}

function HeroStyleStep({ tier, dtStyle, onChange }: HeroStyleStepProps) {
  // Counts the heroes saved in the profile, which the random style needs in sufficient number.
  const owned = useProfileStore(savedHeroes).length;
  // Returns why a style can't be chosen, or undefined if it can. The tier is checked first, so a
  // style that the tier forbids doesn't ask the player to collect more heroes.
  const blockOf = (style: DtStyle): string | undefined => {
    if (!isStyleAllowedForTier(tier, DT_STYLE_TIER_STYLES[style])) return RANKED_BRING3BAN1_ONLY;
    // Exactly the minimum is enough. With one hero fewer, the card is disabled and its reason
    // names both numbers.
    const isShort = style === 'random' && owned < RANDOM_DRAFT_MIN_HEROES;
    return isShort
      ? `Needs ${RANDOM_DRAFT_MIN_HEROES}+ heroes in your collection (${owned} owned)`
      : undefined;
  };
  // The icon is taken out of the option because the table holds its name, while the card expects
  // an element. The remaining fields are passed on as they are.
  return (
    <Panel step={3} accent="arena" eyebrow="Pick a play style" title="Style" helper="How heroes are chosen">
      <RadioCardGroup label="Dice Throne style" className="qlmr-setup__cards">
        {DT_STYLE_OPTIONS.map(({ icon, ...option }) => (
          <OptionCard
            key={option.value}
            {...option}
            icon={<Icon name={icon} />}
            selected={option.value === dtStyle}
            disabled={blockOf(option.value) !== undefined}
            disabledReason={blockOf(option.value)}
            onSelect={onChange}
          />
        ))}
      </RadioCardGroup>
    </Panel>
  );
}

interface FormatStepProps extends Pick<GameSetupStepsProps, 'tier' | 'cardStyle'> {
  gameType: GameType;
  current: string | undefined;
}

function FormatStep({ tier, gameType, cardStyle, current }: FormatStepProps) {
  const formats = formatsFor(gameType);
  const game = GAME_NAMES[gameType];
  return (
    <Panel step={3} accent="arena" eyebrow={game} title="Format" helper="Only 1v1 formats are open right now">
      <RadioCardGroup label={`${game} format`} className="qlmr-setup__cards">
        {formats.map((format) => {
          // Two separate conditions: a format can be closed for now, or open but not allowed in
          // this tier. They lead to different texts, and a closed format is never allowed.
          const isOpen = isDuelFormatOpen(gameType, format.id);
          const isAllowed = isOpen && isTierAllowed(tier, gameType, format.id);
          // The rules are computed for the format of this card, not for the selected one, so the
          // player can compare formats before choosing. The map gives access to single facts by
          // key.
          const facts = new Map(
            quickMatchSummaryRows(gameType, matchConfig(tier, gameType, format.id, cardStyle)).map((fact) => [
              fact.key,
              fact.value,
            ]),
          );
          // An allowed format is described by its match length and timer, leaving out a missing
          // one. An open format outside the tier names the tier instead. A closed one has no
          // description, since its badge already says 'Coming Soon'.
          return (
            <OptionCard
              key={format.id}
              value={format.id}
              label={format.name}
              badge={isOpen ? undefined : 'Coming Soon'}
              description={
                isAllowed
                  ? [facts.get('matchLength'), facts.get('timer')].filter(Boolean).join(' · ')
                  : isOpen && `Not in ${LOBBY_TIERS[tier].label}`
              }
              selected={isOpen && format.id === current}
              disabled={!isAllowed}
              disabledReason={isOpen ? 'This format is not ranked-eligible' : 'Only 1v1 is open right now'}
              className={formats.length === 1 ? 'qlmr-setup__only' : undefined}
              onSelect={useMatchmakingStore.getState().setFormat}
            >
              <FormatChips {...{ tier, gameType, format }} isOnly={formats.length === 1} />
            </OptionCard>
          );
        })}
      </RadioCardGroup>
    </Panel>
  );
}

interface FormatChipsProps {
  tier: LobbyTierId;
  gameType: GameType;
  format: GameFormat;
  isOnly: boolean;
}

/**
 * Sums up a format in a few badges: the players, the start value and whether the game has no other
 * format.
 */
function FormatChips({ tier, gameType, format, isOnly }: FormatChipsProps) {
  const facts = formatSummaryRows(gameType, format.id);
  const start = facts.find(({ key }) => key === 'start');
  // A label derived from the deck takes the place of the plain start value where there is one.
  // Without a start fact there is no such chip, not even the deck label.
  const chips = [
    facts.find(({ key }) => key === 'players')?.value,
    start && (startFromDeckLabel(tier, gameType, format.id) ?? `${start.label} ${start.value}`),
    isOnly && 'Only format',
  ];
  // Missing facts are undefined or false and are skipped. The text is the React key, so two chips
  // of one format must not read the same.
  return (
    <span className="qlmr-setup__chips">
      {chips.map(
        (chip) =>
          chip && (
            <span key={chip} className="qlmr-badge">
              {chip}
            </span>
          ),
      )}
    </span>
  );
}

interface CardStyleStepProps extends Pick<GameSetupStepsProps, 'tier' | 'cardStyle'> {
  onChange: (style: DtSelectionStyle) => void;
}

/**
 * Unlike the style of hero games, this one depends on the tier alone. No collection size is
 * checked here.
 */
function CardStyleStep({ tier, cardStyle, onChange }: CardStyleStepProps) {
  return (
    <Panel step={4} accent="arena" eyebrow="Pick a play style" title="Style" helper="How decks are chosen">
      <RadioCardGroup label="Deck style" className="qlmr-setup__cards">
        {DT_SELECTION_STYLES.map((style) => {
          // Decides both the disabled state and the reason, so a disabled card has an explanation
          // and an enabled one has none.
          const isAllowed = isStyleAllowedForTier(tier, style);
          return (
            <OptionCard
              key={style}
              value={style}
              label={DT_SELECTION_STYLE_LABELS[style]}
              description={TCG_STYLE_TEXTS[style].text}
              icon={<Icon name={TCG_STYLE_TEXTS[style].icon} />}
              selected={style === cardStyle}
              disabled={!isAllowed}
              disabledReason={isAllowed ? undefined : RANKED_BRING3BAN1_ONLY}
              onSelect={onChange}
            />
          );
        })}
      </RadioCardGroup>
    </Panel>
  );
}
