/*
 * Lays out the match for a host without a seat: the watched hero at the side, a card for each
 * player and the current turn in the middle, then the production panel and the effects. The parent
 * holds the id of the watched player; a choice in the select goes up through `onWatch` and returns
 * as `watchedId`. The watched player also decides how the other cards are marked, as allies or
 * rivals. Apart from the active player's name, the cards and turn line are drawn from `gameState`.
 */
import type { GamePlayer, GameState } from '#shared/api/game-state';
import { classNames } from '#shared/lib/class-names';
import { DropdownMenu } from '../../core/kit/menus/dropdown-menu';
import { styleVariables } from '../../core/kit/style-variables';
import { PlayerLink } from '../../players/player-link';
import { VfxLayer } from '../effects/vfx-layer';
import { HealthFigure } from '../hud/health-figure';
import { HeroStanding } from '../hud/hero-standing';
import { LeaveButton } from '../hud/leave-button';
import { StreamerControls } from '../hud/streamer-controls';
import { TableHead } from '../hud/table-head';
import { useGameStore } from '../session/game-store';
import { ProductionPanel } from './production-panel';
import './host-spectator-view.css';

interface HostSpectatorViewProps {
  gameState: GameState;
  /** Id of the player whose hero is shown; null shows the first player. */
  watchedId: string | null;
  /**
   * Must lead to a new `watchedId`, as the view doesn't remember the choice itself.
   */
  onWatch: (playerId: string) => void;
}

/** The match screen of a host who isn't playing: the state of all players, and the production panel. */
export function HostSpectatorView({ gameState, watchedId, onWatch }: HostSpectatorViewProps) {
  const { players } = gameState;
  // Falls back to the first player also when the id isn't among the players. With no players it is
  // undefined, and the hero is left out.
  const watched = players.find(({ id }) => id === watchedId) ?? players[0];
  // One to three players get as many columns as there are players; five or more get three.
  return (
    <div className="qlmr-host-view">
      <aside className="qlmr-host-view__watched" aria-label="Watched player">
        <select
          aria-label="Player to watch"
          value={watched?.id}
          onChange={({ target }) => onWatch(target.value)}
        >
          {players.map((player) => (
            <option key={player.id} value={player.id}>
              {player.displayName} — {player.health}HP {player.isEliminated && '(ELIMINATED)'}
            </option>
          ))}
        </select>
        {watched && <HeroStanding player={watched} accent="cyan" />}
      </aside>

      <div className="qlmr-host-view__match">
        <TableHead>
          <DropdownMenu label="Broadcast" trigger="Broadcast" triggerClassName="qlmr-btn" align="right">
            <StreamerControls />
          </DropdownMenu>
          <LeaveButton />
        </TableHead>
        <div
          className="qlmr-host-view__players"
          // Four players are shown as 2×2, so that each team gets a column.
          style={styleVariables({ '--columns': `${players.length === 4 ? 2 : Math.min(players.length, 3)}` })}
        >
          {players.map((player, seat) => (
            <PlayerCard
              key={player.id}
              player={player}
              side={sideOf(player, watched)}
              isActive={seat === gameState.activePlayerIndex}
            />
          ))}
        </div>
        <Turn {...gameState} />
      </div>

      <ProductionPanel />
      <VfxLayer />
    </div>
  );
}

/**
 * Becomes the class `is-watched`, `is-ally` or `is-rival` of a card.
 */
type Side = 'watched' | 'ally' | 'rival';

/**
 * Judges a player from the watched player's position, not from the host's, so the cards change
 * when the host watches somebody else.
 */
function sideOf({ id, team }: GamePlayer, watched: GamePlayer | undefined): Side {
  // Must come before the team check, since the watched player is also on their own team and would
  // count as an ally.
  if (id === watched?.id) return 'watched';
  // The first `team` check matters in games without teams: two missing teams would be equal, and
  // all players would look like allies instead of rivals.
  return team && team === watched?.team ? 'ally' : 'rival';
}

/**
 * `side` is relative to the watched player and independent of `isActive`, so a card can carry both
 * marks.
 */
interface PlayerCardProps {
  player: GamePlayer;
  side: Side;
  /** Whether it is this player's turn. */
  isActive: boolean;
}

/**
 * An eliminated or disconnected player keeps their card, so the grid doesn't shift during a match.
 */
function PlayerCard({ player, side, isActive }: PlayerCardProps) {
  const { id, displayName, health, isEliminated, isConnected, cp } = player;
  return (
    <section
      className={classNames(
        'qlmr-host-view__player',
        `is-${side}`,
        isActive && 'is-active',
        isEliminated && 'is-out',
      )}
      aria-label={displayName}
    >
      <PlayerLink playerId={id} displayName={displayName} liveSession />
      <HealthFigure whose={displayName} value={health} isOut={isEliminated} />
      <p>
        <span className="qlmr-hero-standing__cp">{cp} CP</span>
        {!isConnected && <span className="qlmr-badge qlmr-badge--red">Disconnected</span>}
      </p>
    </section>
  );
}

/**
 * Phase names are shown with blanks, so 'MAIN_PHASE_1' reads "MAIN PHASE 1".
 */
function Turn({ turnNumber, currentPhase }: GameState) {
  // Taken from the store, unlike the turn and phase. It may be missing, in which case no link is
  // drawn.
  const active = useGameStore((store) => store.getActivePlayer());
  return (
    <p className="qlmr-host-view__turn">
      <strong>
        Turn {turnNumber} — {currentPhase.replaceAll('_', ' ')}
      </strong>
      <span>
        {active && <PlayerLink playerId={active.id} displayName={active.displayName} liveSession />}'s turn
      </span>
    </p>
  );
}
