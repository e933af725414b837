/*
 * Draws the health card of a duel: the player's own side, the turn controls, the opponent's side,
 * the controls passed in as children, and the damage proposal. Both sides go through one
 * component, which tells them apart by `isMe` and copes with a player who is still null. Name and
 * health come from the player passed in, while the count of ultimates is worked out from the
 * health log in the game store.
 */
import type { ReactNode, Ref } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { summarizeHealthLog } from '#shared/dice-throne/health-totals';
import { classNames } from '#shared/lib/class-names';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { useHeroNames } from '../../play/roster/heroes';
import { PlayerLink } from '../../players/player-link';
import { FaceIcon } from '../hud/device-icons';
import { HealthFigure } from '../hud/health-figure';
import { useGameStore } from '../session/game-store';
import { ProposalPanel } from './proposal-panel';
import { TurnControls } from './turn-controls';
import './hp-card.css';

interface PlayerHpCardProps {
  ref: Ref<HTMLElement>;
  me: GamePlayer | null;
  opponent: GamePlayer | null;
  /**
   * Passed on to the opponent's side alone, where it replaces the portrait with an icon; name and
   * health stay visible.
   */
  isFeedCut: boolean;
  /** The controls for effects to send. */
  children: ReactNode;
}

/** Health of both heroes, the turn controls and the current damage proposal. */
export function PlayerHpCard({ ref, me, opponent, isFeedCut, children }: PlayerHpCardProps) {
  return (
    <section ref={ref} className="qlmr-hp-card" aria-label="Health">
      <Health player={me} label="You" isMe />
      <div className="qlmr-hp-card__turn">
        <TurnControls />
      </div>
      <Health player={opponent} label={opponent?.displayName ?? 'Opp'} isHidden={isFeedCut} />
      <div className="qlmr-hp-card__controls">{children}</div>
      <ProposalPanel />
    </section>
  );
}

interface HealthProps {
  player: GamePlayer | null;
  label: string;
  isMe?: boolean;
  /** Hides the portrait, for an opponent whose feed the player has cut. */
  isHidden?: boolean;
}

function Health({ player, label, isMe, isHidden }: HealthProps) {
  // The fallback stands outside the selector: an array created inside would be a new one on each
  // call, which the store would take for a change.
  const log = useGameStore(({ gameState }) => gameState?.healthChangeLog) ?? [];
  const { ultimatesUsed } = summarizeHealthLog(log, player?.id ?? '');
  // Without a player or a chosen character the slug is empty, so no portrait is drawn: the
  // player's own side shows "?", the opponent's the face icon.
  const slug = player?.characterId ?? '';
  // A slug that the name table lacks is shown as it is.
  const heroName = useHeroNames().get(slug) ?? slug;
  return (
    <div className={classNames('qlmr-hp-card__side', isMe && 'is-me')}>
      <div className="qlmr-hp-card__portrait">
        {slug && !isHidden ? <HeroPortrait slug={slug} name={heroName} /> : isMe ? '?' : <FaceIcon />}
      </div>
      <p>
        {heroName}
        <small>
          {isMe || !player ? (
            label
          ) : (
            <PlayerLink playerId={player.id} displayName={player.displayName} liveSession />
          )}
        </small>
      </p>
      <p className="qlmr-hp-card__health">
        <HealthFigure whose={isMe ? 'you' : label} value={player?.health ?? 0} isOut={player?.isEliminated} />
        {ultimatesUsed > 0 && <small>ULT {ultimatesUsed}x</small>}
      </p>
    </div>
  );
}
