/*
 * Loads the replay named in the address and shows its current event, the players, the playback
 * controls, the reel form and a log of all events. The page's effect opens and closes the replay
 * in the store; the parts below read from there and don't pass the position to each other. A step,
 * a playback tick or a click in the log therefore updates all of them through the same index.
 * While there is no metadata, a loading line, an error or an empty state takes the place of these
 * parts.
 */
import { type CSSProperties, useEffect } from 'react';
import { useParams } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { ReplayEvent, ReplayMetadata } from '#shared/api/replays';
import { localDayText } from '#shared/lib/dates';
import { ownValue } from '#shared/lib/records';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { keepInView } from '../../core/dom/keep-in-view';
import { GoButton } from '../../core/kit/buttons/go-button';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { PlayerLink } from '../../players/player-link';
import { ReelForm } from './reel-form';
import { ReplayControls } from './replay-controls';
import { useReplayStore } from './replay-store';
import { resultColor } from './result-color';
import { turnText } from './turn-text';
import './replay-viewer-page.css';

/**
 * Keyed by `eventType`. The values are CSS variables, so the theme decides the actual colours.
 */
const REPLAY_EVENT_COLORS = {
  game_start: 'var(--cyan)',
  game_end: 'var(--magenta)',
  roll: 'var(--gold)',
  reroll: 'var(--gold)',
  damage_dealt: 'var(--red)',
  heal: 'var(--green)',
  activate_ability: 'var(--purple)',
  play_card: 'var(--blue-link)',
  turn_change: 'var(--text-dim)',
  phase_change: 'var(--text-dim)',
};

/**
 * A type without an entry sets no colour, so the text inherits one.
 */
const colorOf = ({ eventType }: ReplayEvent): CSSProperties => ({
  color: ownValue(REPLAY_EVENT_COLORS, eventType),
});
/**
 * For example, `damage_dealt` is shown as "damage dealt".
 */
const nameOf = ({ eventType }: ReplayEvent) => eventType.replaceAll('_', ' ');

/** Shows the events of a match one after the other. */
export function ReplayViewerPage() {
  const { gameId = '' } = useParams();
  // When the address changes to another match, React runs the cleanup before the next load, so the
  // old replay is closed first. On leaving the page the cleanup stops playback and drops an answer
  // that is still awaited.
  useEffect(() => {
    const { loadReplay, closeReplay } = useReplayStore.getState();
    void loadReplay(gameId);
    return closeReplay;
  }, [gameId]);
  return (
    <div className="qlmr-replay" data-theme="dark">
      <main className="qlmr-page">
        <Replay gameId={gameId} />
      </main>
    </div>
  );
}

function Replay({ gameId }: { gameId: string }) {
  const metadata = useReplayStore((store) => store.metadata);
  const replayLoading = useReplayStore((store) => store.replayLoading);
  // Undefined for a replay without events, in which case the section for the current event is left
  // out. Selecting the event here keeps the JSON below in step with the index.
  const event = useReplayStore((store) => store.events[store.currentEventIndex]);
  const isPlaying = useReplayStore((store) => store.isPlaying);
  const error = useReplayStore((store) => store.error);
  const back = (
    <GoButton className="qlmr-btn" to="/replays">
      Back to Replays
    </GoButton>
  );
  // Null metadata can mean loading, failed or not found; `MissingReplay` tells these apart by the
  // other two values.
  if (!metadata) {
    return (
      <>
        <SectionHeading actions={back}>Replay</SectionHeading>
        <MissingReplay gameId={gameId} isLoading={replayLoading} error={error} />
      </>
    );
  }
  const names = metadata.players.map(({ displayName }) => displayPlayerName(displayName));
  // Empty parts are filtered out before joining, so a match without players gets no stray dot:
  // mode and day remain, as in "1v1 • day".
  const facts = [metadata.mode, names.join(' vs '), localDayText(metadata.startedAt, 'short')];
  return (
    <>
      <SectionHeading subtitle={facts.filter(Boolean).join(' • ')} actions={back}>
        Replay
      </SectionHeading>
      <div className="qlmr-replay__parts">
        <div className="qlmr-replay__stage">
          <Players players={metadata.players} />
          <ReplayControls />
          {event && (
            <section className="qlmr-replay__event" aria-label="Current event">
              {/* Screen readers announce the event after each step, but not during playback: they would never stop. */}
              <div aria-live={isPlaying ? 'off' : 'polite'} aria-atomic="true">
                <h2 style={colorOf(event)}>{nameOf(event)}</h2>
                <p>{turnText(event)}</p>
              </div>
              {/* biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, so keyboard users must be able to focus it. */}
              <pre tabIndex={0}>{JSON.stringify(event.data, null, 2)}</pre>
            </section>
          )}
          <ReelForm key={gameId} gameId={gameId} />
        </div>
        <EventLog />
      </div>
    </>
  );
}

interface MissingReplayProps {
  gameId: string;
  isLoading: boolean;
  error: string | null;
}

/**
 * The order of the checks matters: during a load the error is null too, so testing it first would
 * show "Replay not found." too early. After the load, a null error means that the store treated
 * the failure as a missing replay.
 */
function MissingReplay({ gameId, isLoading, error }: MissingReplayProps) {
  if (isLoading) return <LoadingLine>Loading replay...</LoadingLine>;
  if (!error) return <EmptyState>Replay not found.</EmptyState>;
  // The load clears the error and sets the loading flag, so the retry replaces this message by the
  // loading line.
  const tryAgain = () => void useReplayStore.getState().loadReplay(gameId);
  return <FailedState onRetry={tryAgain}>{error}</FailedState>;
}

/**
 * A null result is shown as "In Progress" in the dim colour that `resultColor` falls back to.
 */
function Players({ players }: Pick<ReplayMetadata, 'players'>) {
  return (
    <ul className="qlmr-replay__players">
      {players.map(({ id, displayName, characterSlug, result }) => (
        <li key={id}>
          {characterSlug && (
            <span className="qlmr-replay__hero">
              <HeroPortrait slug={characterSlug} name="" variant="mask" />
            </span>
          )}
          <PlayerLink playerId={id} displayName={displayName} liveSession />
          <b style={{ color: resultColor(result) }}>{result ?? 'In Progress'}</b>
        </li>
      ))}
    </ul>
  );
}

/**
 * Defined outside the component so that it stays the same function between renders. React would
 * call a new function after every render and scroll the log again, even if the current event
 * hadn't changed.
 */
const keepInLog = (item: HTMLElement | null) =>
  item?.parentElement ? keepInView(item, item.parentElement) : undefined;

/**
 * Lists the events as buttons that seek to them, which gives keyboard users the access that the
 * position bar lacks. Seeking doesn't pause, so a click during playback continues from the chosen
 * event. Just the current item gets the ref, so a change of the index brings the new item into
 * view.
 */
function EventLog() {
  const events = useReplayStore((store) => store.events);
  const currentEventIndex = useReplayStore((store) => store.currentEventIndex);
  const { seekTo } = useReplayStore.getState();
  return (
    <aside className="qlmr-replay__log">
      <h2>Event Log</h2>
      <ol>
        {events.map((event, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the events never change their order.
          <li key={index} ref={index === currentEventIndex ? keepInLog : undefined}>
            <button
              type="button"
              aria-current={index === currentEventIndex ? 'step' : undefined}
              data-past={index < currentEventIndex || undefined}
              onClick={() => seekTo(index)}
            >
              <b style={colorOf(event)}>T{event.turnNumber}</b> {nameOf(event)}
            </button>
          </li>
        ))}
      </ol>
    </aside>
  );
}
