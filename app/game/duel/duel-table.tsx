import { type ReactNode, useState } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { rivalFacing } from '#shared/games/sides';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { classNames } from '../../core/kit/class-names';
import { HeroPortrait } from '../../core/kit/portraits/hero-portrait';
import { useHeroNames } from '../../play/roster/heroes';
import { ReportPlayerButton } from '../../safety/reports/report-player-button';
import { PlayerLink } from '../../social/players/player-link';
import { GameChatPanel } from '../chat/game-chat-panel';
import { VfxLayer } from '../effects/vfx-layer';
import { OpponentBoard, OwnBoard } from '../hud/board-panels';
import { CallButtons } from '../hud/call-buttons';
import { DeclaredResultNotice } from '../hud/declared-result-notice';
import { FaceIcon } from '../hud/device-icons';
import { PlayerLine } from '../hud/player-line';
import { ResultDialog, ResultUnconfirmedBanner } from '../hud/result-notices';
import { SafetyCaptureBadge } from '../hud/safety-capture-badge';
import { TableHead } from '../hud/table-head';
import { EliminationDialog } from '../overlays/elimination-dialog';
import type { TableView } from '../room/table-view';
import { useGameStore } from '../session/game-store';
import { HealthLog } from '../summary/health-log';
import { summarizeHealthLog } from '../summary/health-totals';
import { MatchSummary } from '../summary/match-summary';
import { HeroPanel } from './ability-panel';
import { ControlsRow } from './controls-row';
import { OpponentPortrait, OwnPortrait } from './duelist-portrait';
import { FeedCutToggle } from './feed-cut-toggle';
import { GameMenu } from './game-menu';
import { useHeroRulesOpen } from './hero-rules';
import { ProposalPanel } from './proposal-panel';
import { StatusEffectStrip } from './status-effects';
import { useTurn } from './turn';
import { usePlan } from './use-plan';
import './duel-table.css';

const GAME = 'DICE_THRONE';

/** Where two heroes fight: both tables, and between them what the players settle with each other. */
export function DuelTable({ view }: { view: TableView }) {
  const gameState = useGameStore((store) => store.gameState);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const { endTurn } = useGameStore.getState();
  const characters = useHeroContentStore((store) => store.characters);
  const { controls, planned, setPlanned, plan } = usePlan();
  const [isFeedCut, setFeedCut] = useState(false);
  const me = gameState?.players.find(({ id }) => id === myPlayerId) ?? null;
  const turn = useTurn();
  useHeroRulesOpen(gameState?.roomCode ?? '', me?.characterId ?? '');
  if (!gameState || !myPlayerId) return null;
  const opponent = rivalFacing(me ?? { id: myPlayerId }, gameState.players);

  const { players, dbGameId, cameraUnconfirmed, healthChangeLog, isFinished, turnNumber } = gameState;
  const heroOf = (player: GamePlayer | null) => characters.find(({ id }) => id === player?.characterId);
  const ultimatesOf = (player: GamePlayer | null) =>
    summarizeHealthLog(healthChangeLog, player?.id ?? '').ultimatesUsed;
  return (
    <div className="qlmr-duel">
      <aside className="qlmr-duel__side is-me" aria-label="Your side">
        <DuelistHeader player={me} portrait={<OwnPortrait />} fallback="You" isMe />
        {me && <StatusEffectStrip player={me} hero={heroOf(me)} />}
        <HeroPanel slug={me?.characterId ?? ''} hero={heroOf(me)} onPlan={plan} />
        <HealthLog />
      </aside>

      <div className="qlmr-duel__centre">
        <div className="qlmr-duel__head">
          <ResultUnconfirmedBanner />
          <DeclaredResultNotice />
          <TableHead />
        </div>
        <OpponentBoard
          view={view}
          opponent={opponent}
          label={
            opponent && (
              <>
                <PlayerLink playerId={opponent.id} displayName={opponent.displayName} liveSession />
                's Board
              </>
            )
          }
          isFeedCut={isFeedCut}
        />
        <section ref={controls} className="qlmr-hp-card" aria-label="Health">
          <Health player={me} label="You" ultimates={ultimatesOf(me)} isMe />
          <div className="qlmr-hp-card__turn">
            <span>
              Turn {turnNumber} — <strong>{turn.label}</strong>
            </span>
            <button
              type="button"
              className={classNames('qlmr-btn', turn.isMine && 'qlmr-btn--primary')}
              disabled={isFinished}
              onClick={endTurn}
            >
              End Turn
            </button>
          </div>
          <Health
            player={opponent}
            label={opponent?.displayName ?? 'Opp'}
            ultimates={ultimatesOf(opponent)}
            isHidden={isFeedCut}
          />
          <ProposalPanel />
          <div className="qlmr-hp-card__controls">
            <ControlsRow opponentId={opponent?.id} planned={planned} onPlan={setPlanned} />
            <div className="qlmr-hp-card__calls">
              <CallButtons>
                <SafetyCaptureBadge />
              </CallButtons>
              <GameMenu />
            </div>
          </div>
        </section>
        <OwnBoard
          view={view}
          name={
            <>
              Your Board <small>{view.media.isPeerConnected ? 'Connected' : 'Connecting...'}</small>
            </>
          }
        />
      </div>

      <aside className="qlmr-duel__side" aria-label="Opponent's side">
        <DuelistHeader
          player={opponent}
          portrait={<OpponentPortrait player={opponent} face={isFeedCut ? null : view.media.remoteFace} />}
          fallback="Waiting..."
          isCameraUnconfirmed={opponent !== null && cameraUnconfirmed.includes(opponent.id)}
        />
        {isFeedCut ? (
          <p>Opponent info hidden while feed is cut</p>
        ) : (
          <>
            {opponent && <StatusEffectStrip player={opponent} hero={heroOf(opponent)} />}
            <HeroPanel slug={opponent?.characterId ?? ''} hero={heroOf(opponent)} />
          </>
        )}
        <div className="qlmr-duel__safety">
          <FeedCutToggle
            isCut={isFeedCut}
            opponentName={opponent?.displayName ?? 'Opponent'}
            onChange={setFeedCut}
          />
          <ReportPlayerButton
            {...{ myPlayerId, players }}
            gameId={dbGameId}
            gameType={GAME}
            cameraUnconfirmedIds={cameraUnconfirmed}
          />
        </div>
        <GameChatPanel />
      </aside>

      <VfxLayer />
      <EliminationDialog />
      <ResultDialog gameType={GAME} />
      <MatchSummary />
    </div>
  );
}

interface DuelistHeaderProps {
  player: GamePlayer | null;
  portrait: ReactNode;
  fallback: string;
  isMe?: boolean;
  isCameraUnconfirmed?: boolean;
}

function DuelistHeader({ player, portrait, fallback, isMe, isCameraUnconfirmed }: DuelistHeaderProps) {
  const slug = player?.characterId ?? '';
  const heroName = useHeroNames().get(slug) ?? slug;
  const set = useHeroContentStore((store) => store.roster.find((entry) => entry.slug === slug)?.set);
  return (
    <header className="qlmr-duel__player">
      <PlayerLine {...{ player, fallback, isMe, isCameraUnconfirmed }} />
      <p>
        {portrait}
        <strong>{heroName}</strong> {set && <small>{set}</small>}
      </p>
    </header>
  );
}

interface HealthProps {
  player: GamePlayer | null;
  label: string;
  ultimates: number;
  isMe?: boolean;
  /** Whether the hero's picture is kept out of sight. */
  isHidden?: boolean;
}

function Health({ player, label, ultimates, isMe, isHidden }: HealthProps) {
  const slug = player?.characterId ?? '';
  const heroName = useHeroNames().get(slug) ?? slug;
  return (
    <div className={classNames('qlmr-hp-card__side', isMe && 'is-me')}>
      <div className="qlmr-hp-card__portrait">
        {isHidden ? <FaceIcon /> : slug ? <HeroPortrait slug={slug} name={heroName} /> : '?'}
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
        <output
          className={classNames(player?.isEliminated && 'is-out')}
          aria-label={`Health of ${isMe ? 'you' : label}`}
        >
          {player?.health ?? 0}
        </output>
        {ultimates > 0 && <small>ULT {ultimates}x</small>}
      </p>
    </div>
  );
}
