/*
 * Draws one player in the list before a match: a portrait, the name, the hero or deck, the start
 * value and small status badges. Everything comes in through props, and the card keeps no state.
 * Whether the game has heroes decides both the picture and the line under the name.
 */
import type { GamePlayer } from '#shared/api/game-state';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { classNames } from '#shared/lib/class-names';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { PlayerLink } from '../../players/player-link';

interface PregamePlayerCardProps {
  player: GamePlayer;
  isMe: boolean;
  isTeammate: boolean;
  isReady: boolean;
  /**
   * Shown for the other players only; your own card leaves this badge out.
   */
  isCameraConfirmed: boolean;
  gameType: GameType;
  /**
   * Undefined while no name is known for the hero. The card then shows `characterId` instead.
   */
  heroName: string | undefined;
  /**
   * Null leaves the line out, for instance if the start value doesn't depend on the deck.
   */
  startText: string | null;
}

/**
 * Green marks a state that has been reached; the plain badge is for one still pending.
 */
const chip = (isOn: boolean) => classNames('qlmr-badge', isOn && 'qlmr-badge--green');

export function PregamePlayerCard(props: PregamePlayerCardProps) {
  const { player, isMe, isTeammate, isReady, isCameraConfirmed, gameType, heroName, startText } = props;
  const { id, displayName, characterId, deck, isConnected } = player;
  const isHeroGame = hasHeroes(gameType);
  // `||` also skips empty strings, so an empty hero name falls back to the id and then to "Hero
  // not chosen".
  const identity = isHeroGame
    ? heroName || characterId || 'Hero not chosen'
    : deck?.name || 'No deck selected';
  // A hero game shows "?" until a hero is chosen, other games show the glyph of the game. `isMe`
  // is tested before `isTeammate`, and whoever is neither is called an opponent. Your own name is
  // plain text, the other names are links.
  return (
    <li className={classNames('qlmr-pregame__player', isMe && 'is-me', isTeammate && 'is-teammate')}>
      <div className="qlmr-pregame__portrait">
        {!isHeroGame && <GameGlyph gameType={gameType} name="none" />}
        {isHeroGame && characterId && <HeroPortrait slug={characterId} name={heroName ?? characterId} />}
        {isHeroGame && !characterId && '?'}
      </div>
      <div>
        <p className="qlmr-pregame__side">{isMe ? 'You' : isTeammate ? 'Teammate' : 'Opponent'}</p>
        <p className="qlmr-pregame__name">
          {isMe ? displayName : <PlayerLink playerId={id} displayName={displayName} liveSession />}
        </p>
        <p>{identity}</p>
        {startText && <p>{startText}</p>}
        <p className="qlmr-pregame__chips">
          <span className={chip(isConnected)}>{isConnected ? 'Connected' : 'Connecting'}</span>
          <span className={chip(isReady)}>{isReady ? 'Ready' : 'Not ready'}</span>
          {!isMe && isCameraConfirmed && <span className={chip(true)}>Camera areas confirmed ✓</span>}
        </p>
      </div>
    </li>
  );
}
