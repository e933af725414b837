/*
 * Renders the header of one player in a card match from its props alone: name and badges first,
 * then the deck, then format, ranking and match length. Missing values become a dash or are left
 * out, so the header can be drawn before a deck or format is known.
 */
import type { ReactNode } from 'react';
import type { GameState, TableDeck } from '#shared/api/game-state';
import type { GameType } from '#shared/games/game-types';
import { ownValue } from '#shared/lib/records';
import { classNames } from '../../core/kit/class-names';
import { DeckIdentityChips } from '../../play/decks/deck-identity-chips';
import { CameraUnconfirmedBadge } from '../hud/camera-unconfirmed-badge';

const MATCH_LENGTH_LABELS = { bo1: 'Bo1', bo3: 'Bo3' } as const;

/**
 * A length without a label is displayed as it came: `bo3` gives `Bo3`, while `bo5` would stay
 * `bo5`.
 */
export const matchLengthLabel = (length: string) => ownValue(MATCH_LENGTH_LABELS, length) ?? length;

interface PlayerHeaderProps {
  name: ReactNode;
  isMe: boolean;
  /**
   * Left out counts as false, so no badge appears.
   */
  isDisconnected?: boolean;
  isCameraUnconfirmed?: boolean;
  /**
   * Undefined gives a dash and no identity chips. A deck with an empty name also gets the dash,
   * but keeps its chips.
   */
  deck: TableDeck | undefined;
  formatName: string | undefined;
  /**
   * Asks only for the match fields that are displayed. An empty or missing `matchLength` drops its
   * part of the line together with the separator.
   */
  match: Pick<GameState, 'ranked' | 'matchLength'> & { gameType: GameType };
}

/** A player of a card game, with the deck that they brought. */
export function PlayerHeader(props: PlayerHeaderProps) {
  const { name, isMe, isDisconnected, isCameraUnconfirmed, deck, formatName, match } = props;
  const { gameType, ranked, matchLength } = match;
  return (
    <header className={classNames('qlmr-card-table__player', isMe && 'is-me')}>
      <p>
        <strong>{name}</strong>
        {isMe && <span className="qlmr-badge">YOU</span>}
        {isDisconnected && <span className="qlmr-badge qlmr-badge--red">Disconnected</span>}
        {isCameraUnconfirmed && <CameraUnconfirmedBadge />}
      </p>
      <p>
        Deck: {deck?.name || '—'} {deck && <DeckIdentityChips gameType={gameType} identity={deck.identity} />}
      </p>
      <p>
        Format: {formatName ?? '—'} · {ranked ? 'Ranked' : 'Casual'}
        {matchLength && ` · ${matchLengthLabel(matchLength)}`}
      </p>
    </header>
  );
}
