/*
 * Shows who plays, the rules, the turn order and the room before a match, and collects the
 * player's readiness. The phase and the countdown come from the `pregame` state, while the ticks
 * of the camera checklist are kept here until Ready hands them over. During setup the Ready button
 * stays disabled until the required areas are ticked; in a later phase Begin Battle takes its
 * place. The rows of the rules come from `pregameFacts`, and two helpers word the waiting line and
 * the spoken countdown.
 */
import { useRef, useState } from 'react';
import { type GameState, PREGAME_SETUP_SECONDS, type PregameState } from '#shared/api/game-state';
import { allRequiredAreasConfirmed, requiredAreasFor } from '#shared/camera/required-areas';
import { findFormat } from '#shared/formats/formats';
import { TABLE } from '#shared/games/catalog';
import { areOnOneSide } from '#shared/games/sides';
import { classNames } from '#shared/lib/class-names';
import { deckStartText } from '#shared/lobby/setting-texts';
import { useFadeOut } from '../../core/dom/use-fade-out';
import { useSpoken } from '../../core/dom/use-spoken';
import { BannerEffectCanvas } from '../../core/kit/banner/banner-effect-canvas';
import { SparkleField } from '../../core/kit/banner/sparkle-field';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Panel } from '../../core/kit/layout/panel';
import { styleVariables } from '../../core/kit/style-variables';
import { FactTiles } from '../../play/match-setup/fact-tiles';
import { CountdownRing } from '../../play/queue/countdown-ring';
import { useHeroNames } from '../../play/roster/heroes';
import { CameraChecklist } from './camera-checklist';
import { pregameDeckRule, pregameFacts } from './pregame-facts';
import { PregamePlayerCard } from './pregame-player-card';
import './pregame.css';

/** Says who is still missing at the table; null once everybody has joined. */
function pregameWaitingText(
  { phase, countdownStarted, joined }: PregameState,
  playerCount: number,
): string | null {
  // Just an explicit `false` means that the countdown is being held back. If `countdownStarted` or
  // `joined` is missing, nobody is reported as absent.
  if (phase !== 'setup' || countdownStarted !== false || !joined || joined.length >= playerCount) return null;
  if (playerCount <= 2) return 'Waiting for opponent to load…';
  // With three of four players at the table this reads "Waiting for players to load… (3/4)".
  return `Waiting for players to load… (${joined.length}/${playerCount})`;
}

/**
 * From this many seconds on, the spoken text changes to its second wording.
 */
const LAST_SECONDS = 10;

/** The countdown for screen readers: an announcement only at the start, in the last seconds and at the end. */
function pregameSpokenText({ phase, countdownStarted, setupTimeRemaining }: PregameState): string {
  if (phase === 'announcement') return 'The match can begin. Press Begin Battle.';
  // While the countdown waits for players there is nothing to announce. A missing
  // `countdownStarted` counts as running, just as in `pregameWaitingText`.
  if (phase !== 'setup' || countdownStarted === false) return '';
  // The text names a limit and not the current second, so it stays the same from the start down to
  // 11 and changes once at 10. With the real number in it, the text would be different each
  // second.
  const seconds = setupTimeRemaining > LAST_SECONDS ? PREGAME_SETUP_SECONDS : LAST_SECONDS;
  return `Less than ${seconds} seconds left to get ready.`;
}

interface PregameScreenProps {
  state: GameState;
  pregame: PregameState;
  /**
   * Null if the viewer isn't known; nobody is then marked as "You", and the viewer doesn't count
   * as ready.
   */
  myPlayerId: string | null;
  /**
   * Passed to the checklist, so it is visible only during setup and in games with required areas.
   */
  checklistError: string | null;
  /**
   * Gets the ids of the ticked areas, an empty list for a game that requires none.
   */
  onReady: (cameraAreas: string[]) => void;
  onBegin: () => void;
  onLeave: () => void;
}

/** The screen before a match: players, rules and the camera checklist. */
export function PregameScreen(props: PregameScreenProps) {
  const { state, pregame, myPlayerId, checklistError, onReady, onBegin, onLeave } = props;
  const { players, roomCode, gameType } = state;
  // Taken from the same array that is drawn below, so the cards can compare players by identity.
  // Undefined for a viewer who isn't playing; the others are then all labelled as opponents.
  const me = players.find(({ id }) => id === myPlayerId);
  const layer = useRef<HTMLDivElement>(null);
  // Once this is false, the layer gets the class `is-leaving` and becomes inert, so its buttons
  // can't be clicked or focused while it goes away.
  const isShown = useFadeOut(layer);
  const heroNames = useHeroNames();
  // Lives as long as this component. The overlay gives it a new key for each match, which empties
  // the list.
  const [ticked, setTicked] = useState<readonly string[]>([]);
  const { rules, turnOrder } = pregameFacts(state, myPlayerId);
  // The same rule decides the start row in `pregameFacts`, so the cards and the rules agree on
  // whether the deck matters. Null leaves the start text off the cards.
  const deckRule = pregameDeckRule(state);
  const { label, brandVar } = TABLE[gameType];
  // Undefined for an unknown format, in which case the game info leaves out that pair.
  const formatName = findFormat(gameType, state.format)?.name;

  const isSetup = pregame.phase === 'setup';
  const isReady = myPlayerId !== null && pregame.playersReady.includes(myPlayerId);
  const hasAreas = requiredAreasFor(gameType).length > 0;
  // A game without required areas has no checklist to tick, so it must not block the Ready button.
  const isChecked = !hasAreas || allRequiredAreasConfirmed(gameType, ticked);
  // If the state doesn't list confirmations, the ready players stand in for them: on this screen
  // one can't get ready before ticking the required areas.
  const cameraConfirmed = pregame.cameraConfirmed ?? pregame.playersReady;
  useSpoken(pregameSpokenText(pregame));
  // Builds a new array in both cases, because React skips the update if it gets the same one back.
  // An id that is already ticked is removed.
  const toggle = (id: string) =>
    setTicked(ticked.includes(id) ? ticked.filter((other) => other !== id) : [...ticked, id]);

  // The action bar depends on the phase alone: setup shows the ring and Ready, and any other phase
  // shows Begin Battle. Ready passes on a copy, since `ticked` is readonly and the callback takes
  // a mutable array. The button's title explains why it is disabled, but just when ticks are
  // missing and not once the player is ready.
  return (
    <div
      ref={layer}
      className={classNames('qlmr-pregame', !isShown && 'is-leaving')}
      data-pillar="arena"
      inert={!isShown}
    >
      <div className="qlmr-pregame__content">
        <header
          className="qlmr-banner qlmr-pregame__banner"
          style={styleVariables({ '--ac': brandVar || 'var(--orange)' })}
        >
          <BannerEffectCanvas variant="arena" />
          <SparkleField tone="gold" count={10} />
          <GameGlyph gameType={gameType} name="none" />
          <div>
            <p className="qlmr-banner__eyebrow">{label}</p>
            <h1 className="qlmr-banner__title">Match Starting</h1>
          </div>
        </header>
        <ul className="qlmr-pregame__players" aria-label="Players">
          {players.map((player) => (
            <PregamePlayerCard
              key={player.id}
              {...{ player, gameType }}
              isMe={player === me}
              isTeammate={me !== undefined && player !== me && areOnOneSide(player, me)}
              isReady={pregame.playersReady.includes(player.id)}
              isCameraConfirmed={cameraConfirmed.includes(player.id)}
              heroName={heroNames.get(player.characterId ?? '')}
              startText={deckRule && deckStartText(player, deckRule)}
            />
          ))}
        </ul>
        {isSetup && hasAreas && (
          <Panel eyebrow="Show your board" title="Camera check">
            <CameraChecklist {...{ gameType, ticked }} onToggle={toggle} error={checklistError} />
          </Panel>
        )}
        <Panel step={1} eyebrow="What you start with" title="Match Rules">
          <FactTiles facts={rules} label="Match rules" showsHints />
        </Panel>
        <div className="qlmr-pregame__pair">
          <Panel step={2} title="Turn Order & Setup">
            {turnOrder && (
              <p>
                <strong>
                  {turnOrder.label}: {turnOrder.value}
                </strong>
                {turnOrder.hint && <small>{turnOrder.hint}</small>}
              </p>
            )}
            <p>
              Set up your board, then press Ready.{' '}
              {!state.rolloff?.result && 'Who goes first is decided at the table.'}
            </p>
          </Panel>
          <Panel step={3} title="Game Info">
            <dl className="qlmr-pregame__info">
              <dt>Game</dt>
              <dd>{label}</dd>
              {formatName && (
                <>
                  <dt>Format</dt>
                  <dd>{formatName}</dd>
                </>
              )}
              <dt>Room</dt>
              <dd>{roomCode}</dd>
            </dl>
          </Panel>
        </div>
      </div>
      <section className="qlmr-pregame__actions" aria-label="Actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={onLeave}>
          Leave Match
        </button>
        <p role="status">{pregameWaitingText(pregame, players.length)}</p>
        {isSetup ? (
          <>
            <CountdownRing
              seconds={pregame.setupTimeRemaining}
              total={PREGAME_SETUP_SECONDS}
              label="Setup countdown"
            />
            <button
              type="button"
              className="qlmr-btn qlmr-btn--primary"
              disabled={isReady || !isChecked}
              title={isReady || isChecked ? undefined : 'Tick every camera area first'}
              onClick={() => onReady([...ticked])}
            >
              {isReady ? 'Ready!' : "I'm Ready"}
            </button>
          </>
        ) : (
          <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={onBegin}>
            Begin Battle
          </button>
        )}
      </section>
    </div>
  );
}
