/*
 * Draws one pack as a list item with a button to select it, marks for its state, a progress bar
 * and a link to the shop. Selection and install state come from the parent, and a click on the
 * button only calls onToggle. What the card finds out itself is whether it is being taken off the
 * list; it then turns inert and counts as done.
 */
import { useRef } from 'react';
import type { OfferedPack } from '#shared/api/packs';
import { classNames } from '#shared/lib/class-names';
import { ownValue } from '#shared/lib/records';
import { gameDisplayName } from '../../../content/games/game-lookups';
import { GAME_COLOR_VARS, GAME_NAMES } from '../../../content/games/game-names';
import { OfficialStoreLink } from '../../../content/games/official-store-link';
import { formatBytes, packTotalSize } from '../../../content/packs/pack-size';
import { useFadeOut } from '../../../core/dom/use-fade-out';
import { TicketButton } from '../../../core/kit/buttons/ticket-button';
import { GameGlyph } from '../../../core/kit/icons/game-glyph';
import { styleVariables } from '../../../core/kit/style-variables';
import './pack-choice-card.css';

interface PackChoiceCardProps {
  pack: OfferedPack;
  isSelected: boolean;
  isDone: boolean;
  /**
   * Has no effect once the pack is done, so a card doesn't show both "Done" and "Failed".
   */
  hasFailed: boolean;
  /** In percent, while the pack is being installed. */
  progress?: number;
  /**
   * Applies to the select button only; the link to the shop stays usable during an install.
   */
  disabled: boolean;
  onToggle: () => void;
}

/**
 * The shop link stands beside the select button and not inside it. HTML allows no link within a
 * button, and a click on it would also select the pack.
 */
export function PackChoiceCard(props: PackChoiceCardProps) {
  const { pack, isSelected, hasFailed, progress, disabled, onToggle } = props;
  const { name, gameType, summary, credit } = pack;
  const card = useRef<HTMLLIElement>(null);
  // AnimatePresence in the list keeps a removed card mounted until its exit is over. Without that,
  // the card would vanish at once.
  const isOffered = useFadeOut(card);
  // A card is only removed from the list because its pack was installed.
  const isDone = props.isDone || !isOffered;
  // A game type without an entry in GAME_NAMES gets a plain emoji instead of its glyph. The
  // progress bar needs a selected pack with a known progress that isn't done; the check against
  // undefined lets a progress of 0 show an empty bar.
  return (
    <li
      ref={card}
      className={classNames('qlmr-pack', !isOffered && 'is-leaving')}
      inert={!isOffered}
      style={styleVariables({ '--tile': ownValue(GAME_COLOR_VARS, gameType) })}
    >
      <button
        type="button"
        className="qlmr-pack__card"
        aria-pressed={isSelected}
        disabled={disabled}
        onClick={onToggle}
      >
        <span className="qlmr-pack__tile">
          {ownValue(GAME_NAMES, gameType) ? <GameGlyph gameType={gameType} name="none" /> : '🎮'}
        </span>
        <span className="qlmr-pack__name">{name}</span>
        <span className="qlmr-pack__facts">
          <TicketButton variant="outline" size="xs">
            {gameDisplayName(gameType)}
          </TicketButton>
          <TicketButton variant="outline" size="xs" tone="muted">
            {formatBytes(packTotalSize(pack))}
          </TicketButton>
        </span>
        {summary && <span className="qlmr-pack__summary">{summary}</span>}
        {credit && <span className="qlmr-pack__credit">{credit}</span>}
        <span className="qlmr-pack__marks">
          {isSelected && <TicketButton size="xs">SELECTED</TicketButton>}
          {isDone && (
            <TicketButton size="xs" tone="green">
              Done
            </TicketButton>
          )}
          {hasFailed && !isDone && (
            <TicketButton size="xs" tone="red">
              Failed
            </TicketButton>
          )}
        </span>
      </button>
      {isSelected && progress !== undefined && !isDone && <Progress label={name} value={progress} />}
      <OfficialStoreLink gameType={gameType} />
    </li>
  );
}

/**
 * The value runs from 0 to 100, which is the default range of the progressbar role, so no minimum
 * or maximum is given. A value of 40 fills 40% of the width.
 */
function Progress({ label, value }: { label: string; value: number }) {
  return (
    <div className="qlmr-pack__progress" role="progressbar" aria-label={label} aria-valuenow={value}>
      <span style={{ width: `${value}%` }} />
    </div>
  );
}
