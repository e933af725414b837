/*
 * Draws the match overlay from the pushed state and the overlay preferences, which decide what is
 * visible. The first two players fill the left and right side, the timer and the turn stand in the
 * centre, and the scoreboard lists all players. Before a match, or with a seat empty, placeholders
 * keep the layout in place. The sides, the scoreboard and the turn panel pass their accent to the
 * stylesheet in the variable `--side`.
 */
import { Fragment, useState } from 'react';
import type { BroadcastPlayer, BroadcastState } from '#shared/bridge/protocol';
import { TURN_PHASE_LABELS } from '#shared/dice-throne/turn-phases';
import { formatStopwatch } from '#shared/lib/clock-times';
import { clamp } from '#shared/lib/numbers';
import { ownValue } from '#shared/lib/records';
import { heroPortraitCandidates } from '../../content/heroes/portraits/hero-images';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useDeviceNow } from '../../core/dom/use-now';
import { initialOf } from '../../core/kit/portraits/initial';
import { styleVariables } from '../../core/kit/style-variables';
import { useOverlayPrefsStore } from './overlay-prefs-store';
import './overlay-player-panels.css';

/**
 * The order matters: the index of a side is also the index of its player in the state.
 */
const SIDES = [
  { side: 'left', accent: 'var(--magenta)', fallback: 'Player 1' },
  { side: 'right', accent: 'var(--cyan)', fallback: 'Player 2' },
] as const;

/**
 * Phases without an entry here are shown in gold.
 */
const TURN_PHASE_ACCENTS: Readonly<Record<string, string>> = {
  OFFENSIVE_ROLL: 'var(--magenta)',
  TARGETING: 'var(--red)',
  DEFENSIVE_ROLL: 'var(--cyan)',
};

interface OverlayPlayerPanelsProps {
  /**
   * Null before the first match; the elements then show their placeholders.
   */
  state: BroadcastState | null;
  /**
   * Resets the match clock when it changes. The state alone can't: it stays that of the last match until the next one
   * is pushed.
   */
  roomCode?: string;
}

/** The match overlay on top of the cameras. It scales with its container and ignores pointer events. */
export function OverlayPlayerPanels({ state, roomCode }: OverlayPlayerPanelsProps) {
  const isOverlayVisible = useOverlayPrefsStore((store) => store.isOverlayVisible);
  const elements = useOverlayPrefsStore((store) => store.visibleElements);
  // Must stay below the hooks, which React requires to run in the same order at each render.
  if (!isOverlayVisible) return null;
  const players = state?.players ?? [];
  return (
    <div className="qlmr-cast" data-theme="dark">
      <div className="qlmr-cast__places">
        {SIDES.map(({ side, accent, fallback }, index) => (
          <div
            key={side}
            className="qlmr-cast__side"
            data-side={side}
            style={styleVariables({ '--side': accent })}
          >
            {elements.has('nameplates') && <Nameplate player={players[index]} fallback={fallback} />}
            {elements.has('character_portrait') && (
              <Portrait slug={players[index]?.characterId || 'barbarian'} />
            )}
            {elements.has('player_stats') && <PlayerStats player={players[index]} />}
          </div>
        ))}
        <div className="qlmr-cast__centre">
          {elements.has('timer') && (
            <p className="qlmr-cast__panel qlmr-cast__timer">
              <strong>{players.length > 0 ? <MatchClock key={roomCode} /> : '00:00'}</strong>
            </p>
          )}
          {elements.has('turn_phase') && <TurnPhasePanel state={state} />}
        </div>
        {elements.has('scoreboard') && <Scoreboard players={players} />}
      </div>
    </div>
  );
}

interface PlayerPanelProps {
  player: BroadcastPlayer | undefined;
}

/**
 * The fallback stands in only for a missing player: an empty name stays empty. An empty
 * `characterId` leaves out the second line.
 */
function Nameplate({ player, fallback }: PlayerPanelProps & { fallback: string }) {
  return (
    <div className="qlmr-cast__panel qlmr-cast__nameplate">
      <strong>{player?.name ?? fallback}</strong>
      {player?.characterId && <span>{player.characterId}</span>}
    </div>
  );
}

/** Uses the portrait of the installed pack, or else the one from the service. */
function Portrait({ slug }: { slug: string }) {
  // Addresses that failed to load. Keeping addresses instead of a position means that after a
  // change of hero, those not yet tried still get their turn.
  const [missing, setMissing] = useState<readonly string[]>([]);
  const ofService = `${SERVER_ORIGIN}/assets/extracted/characters/${slug}/portrait.jpg`;
  // Takes the first address that hasn't failed. Each error adds the current one to the list and
  // renders again, which moves on to the next; once the service's picture has failed too, nothing
  // is found and the initial is shown.
  const src = [...heroPortraitCandidates(slug), ofService].find((url) => url && !missing.includes(url));
  return src ? (
    <img className="qlmr-cast__portrait" src={src} alt="" onError={() => setMissing([...missing, src])} />
  ) : (
    <span className="qlmr-cast__portrait">{initialOf(slug)}</span>
  );
}

function PlayerStats({ player }: PlayerPanelProps) {
  return (
    <div className="qlmr-cast__panel qlmr-cast__stats">
      {player ? (
        <>
          <p>
            HP <strong>{healthOf(player)}</strong>
          </p>
          <HealthBar {...player} />
          <p>
            CP <strong>{player.cp}</strong>
          </p>
        </>
      ) : (
        <p>No player</p>
      )}
    </div>
  );
}

type Health = Pick<BroadcastPlayer, 'health' | 'maxHealth'>;

/**
 * Shows the numbers as they were sent, so 60 of 50 reads "60/50" even though the bar stops at
 * full.
 */
const healthOf = ({ health, maxHealth }: Health) => `${health}/${maxHealth}`;

function HealthBar({ health, maxHealth }: Health) {
  // A maximum of 0 would divide by zero, so it counts as an empty bar. Otherwise 30 of 50 gives
  // 0.6, a width of 60%, and values outside 0 to 1 are clamped so that the bar stays in its frame.
  const share = maxHealth > 0 ? clamp(health / maxHealth, 0, 1) : 0;
  return (
    <div className="qlmr-cast__health">
      <div style={{ inlineSize: `${share * 100}%` }} />
    </div>
  );
}

/** The time since this component was mounted. */
function MatchClock() {
  const now = useDeviceNow(true, 250);
  // `useState` keeps only the value of the first render, which makes it the start. The clock
  // therefore restarts only by being mounted anew, which its parent does by using the room code as
  // the key.
  const [start] = useState(now);
  // From milliseconds to seconds: 60,000 ms after the start the clock reads 01:00.
  return formatStopwatch((now - start) / 1000);
}

function TurnPhasePanel({ state }: { state: BroadcastState | null }) {
  // Only a missing state falls back to upkeep. An empty phase stays empty and leaves out the
  // label, and a phase without a label is shown as it was sent.
  const phase = state?.currentPhase ?? 'UPKEEP';
  const accent = ownValue(TURN_PHASE_ACCENTS, phase) ?? 'var(--gold)';
  return (
    <div className="qlmr-cast__panel qlmr-cast__phase" style={styleVariables({ '--side': accent })}>
      <span>Turn {state?.turnNumber ?? 1}</span>
      {phase && <strong>{ownValue(TURN_PHASE_LABELS, phase) ?? phase}</strong>}
    </div>
  );
}

const NOBODY = ['Player 1', 'Player 2'].map((name) => ({ id: name, name, health: 50, maxHealth: 50 }));

/**
 * Lists each player in the state, not just the two on the sides, with "VS" before all but the
 * first. The first has the accent of the left side, the others that of the right.
 */
function Scoreboard({ players }: { players: readonly BroadcastPlayer[] }) {
  return (
    <div className="qlmr-cast__panel qlmr-cast__scores">
      {(players.length > 0 ? players : NOBODY).map((player, index) => (
        <Fragment key={player.id}>
          {index > 0 && <span>VS</span>}
          <div style={styleVariables({ '--side': SIDES[index === 0 ? 0 : 1].accent })}>
            <strong>{player.name}</strong>
            <HealthBar {...player} />
            <b>{healthOf(player)}</b>
          </div>
        </Fragment>
      ))}
    </div>
  );
}
