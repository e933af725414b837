/*
 * Renders games as a row of tiles that behaves like one group of radio buttons. The props are
 * first turned into uniform items, one of which becomes the tab stop, and the rail scrolls the
 * chosen tile into view. Mouse and arrow keys both end in a click on a tile, which calls
 * `onSelect`. The selection itself belongs to the parent, which must pass the new value back.
 */
import type { KeyboardEvent } from 'react';
import { moveFocus } from '#modules/kit/dom/arrow-focus';
import { classNames } from '#shared/lib/class-names';
import { TicketButton } from '../../../core/kit/buttons/ticket-button';
import { GameGlyph } from '../../../core/kit/icons/game-glyph';
import { styleVariables } from '../../../core/kit/style-variables';
import { GAME_COLOR_VARS } from '../game-names';
import {
  ALL_GAMES_OPTION,
  type AllOption,
  type CarouselGame,
  type CarouselItem,
  type CarouselValue,
  carouselItems,
  tabStop,
} from './carousel-items';
import { GameRail } from './game-rail';
import './game-tile.css';
import './game-carousel.css';

interface GameCarouselProps {
  games: readonly CarouselGame[];
  /**
   * Null if nothing is selected; Tab then reaches the first enabled tile.
   */
  value: CarouselValue | null;
  onSelect: (value: CarouselValue) => void;
  ariaLabel?: string;
  /**
   * Without it there is no tile for all games.
   */
  allOption?: AllOption;
  className?: string;
}

/** Selects one game or all of them. */
export function GameCarousel({
  games,
  value,
  onSelect,
  ariaLabel = 'Game',
  allOption,
  className,
}: GameCarouselProps) {
  const items = carouselItems(games, allOption);
  // This is one of the objects in `items`, so the tiles can be compared with it by identity. If
  // all items are disabled it is undefined, and no tile can be reached with Tab.
  const stop = tabStop(items, value);
  return (
    <GameRail
      className={className}
      chosen={value}
      track={{ role: 'radiogroup', 'aria-label': ariaLabel, onKeyDown: chooseByArrow }}
    >
      {items.map((item) => (
        <CarouselTile
          key={item.value}
          item={item}
          chosen={item.value === value}
          isTabStop={item === stop}
          onChoose={() => onSelect(item.value)}
        />
      ))}
    </GameRail>
  );
}

interface CarouselTileProps {
  item: CarouselItem;
  chosen: boolean;
  isTabStop: boolean;
  onChoose: () => void;
}

/**
 * The aria-label replaces the visible content for screen readers, so it has to repeat the count
 * and the badge, as in "Lorcana (3), New". The option for all games has no entry in the colour
 * table and therefore gets its own colour and plate.
 */
function CarouselTile({ item, chosen, isTabStop, onChoose }: CarouselTileProps) {
  const { value, label, count, badge, title, disabled } = item;
  // A count of 0 is shown as " (0)"; only a missing count is left out.
  const shownCount = count === undefined ? '' : ` (${count})`;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a native radio button can't contain a picture.
    <button
      type="button"
      className={classNames('qlmr-gametile qlmr-gametile--radio', chosen && 'on')}
      style={styleVariables({
        '--tile': value === ALL_GAMES_OPTION ? 'var(--gold)' : GAME_COLOR_VARS[value],
      })}
      data-value={value}
      role="radio"
      aria-checked={chosen}
      aria-label={`${label}${shownCount}${badge ? `, ${badge}` : ''}`}
      title={title}
      tabIndex={isTabStop ? 0 : -1}
      disabled={disabled}
      onClick={onChoose}
    >
      {chosen && (
        <span className="qlmr-gametile__check" aria-hidden="true">
          ✓
        </span>
      )}
      <span className="qlmr-gametile__plate">
        {value === ALL_GAMES_OPTION ? 'All' : <GameGlyph gameType={value} name="none" />}
      </span>
      <span className="qlmr-gametile__caption">
        <span>{label}</span>
        {shownCount}
      </span>
      {badge && (
        <TicketButton tone="navy" size="xs" className="qlmr-gametile__badge">
          {badge}
        </TicketButton>
      )}
    </button>
  );
}

/** Moving the focus selects the game. */
function chooseByArrow(event: KeyboardEvent<HTMLElement>): void {
  // The handler sits on the track and receives the keys that bubble up from the tiles. Clicking
  // the newly focused tile runs its `onChoose`, so the keyboard needs no selection code of its
  // own.
  if (event.key === 'ArrowLeft' || event.key === 'ArrowRight') moveFocus(event, '[role="radio"]')?.click();
}
