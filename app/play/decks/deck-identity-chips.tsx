/*
 * Turns a deck's identity keys into a row of labelled chips. Colour and label are both looked up
 * per game, so the same key may look different in another game.
 */
import { identityColor, identityLabel } from '#shared/cards/identities';
import { inkForBackground } from '#shared/cards/ink';
import type { GameType } from '#shared/games/game-types';
import { styleVariables } from '../../core/kit/style-variables';
import './deck-identity-chips.css';

/** The colours of a deck. */
export function DeckIdentityChips({
  gameType,
  identity,
}: {
  gameType: GameType;
  identity: readonly string[];
}) {
  return (
    <span className="qlmr-deck-identity">
      {identity.map((key) => {
        const color = identityColor(gameType, key);
        // Without a colour for the key, the chip gets no inline style and still shows its label.
        const look =
          color && styleVariables({ '--deck-color': color, '--deck-ink': inkForBackground(color) });
        return (
          <span key={key} className="qlmr-deck-identity__chip" style={look || undefined}>
            {identityLabel(gameType, key)}
          </span>
        );
      })}
    </span>
  );
}
