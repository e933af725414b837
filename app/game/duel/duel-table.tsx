/*
 * Lays out the match in three columns: the player's own side, the boards with the health card and
 * controls between them, and the opponent's side. The players come from the game store and the
 * camera media from `view`. `usePlan` ties two distant parts together: an ability used in the left
 * panel goes through `plan`, and the controls row in the centre is fed from `row`. Whether the
 * feed is cut is worked out once at the top and then decides what the opponent's board, health
 * card, portrait and side panel receive.
 */
import type { ReactNode } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { useHeroNames } from '../../play/roster/heroes';
import { PlayerLink } from '../../players/player-link';
import { GameChatPanel } from '../chat/game-chat-panel';
import { VfxLayer } from '../effects/vfx-layer';
import { CallButtons } from '../hud/call-buttons';
import { OpponentBoard } from '../hud/opponent-board';
import { OwnBoard } from '../hud/own-board';
import { PlayerHeader } from '../hud/player-header';
import { ResultDeclarationDialog } from '../hud/result-declaration-dialog';
import { ResultNotices } from '../hud/result-notices';
import { SafetyCaptureBadge } from '../hud/safety-capture-badge';
import { TableCalls } from '../hud/table-calls';
import { TableHead } from '../hud/table-head';
import { TableReportButton } from '../hud/table-report-button';
import { useIsFeedCut, useTableStore } from '../room/table-store';
import type { TableView } from '../room/table-view';
import { mediaOf } from '../room/use-table-media';
import { useGameStore } from '../session/game-store';
import { HealthLog } from '../summary/health-log';
import { ControlsRow } from './controls-row';
import { OpponentPortrait, OwnPortrait } from './duelist-portrait';
import { FeedCutToggle } from './feed-cut-toggle';
import { GameMenu } from './game-menu';
import { HeroAbilityPanel } from './hero-ability-panel';
import { useAutoOpenHeroRules } from './hero-rules';
import { PlayerHpCard } from './player-hp-card';
import { StatusEffectStrip } from './status-effects';
import { usePlan } from './use-plan';
import '../hud/game-table.css';
import './duel-table.css';

/** The match screen of two heroes: both boards, and health, turn and damage between them. */
export function DuelTable({ view }: { view: TableView }) {
  const gameState = useGameStore((store) => store.gameState);
  const me = useGameStore((store) => store.getMyPlayer());
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  // All three must come from the same call: `controls` is the ref on the health card, `row` is
  // spread into the controls row, and `plan` goes only to the panel of the player's own hero.
  const { controls, row, plan } = usePlan();
  const cameras = useTableStore((store) => store.cameras);
  // Takes the first player with another id. Until `myPlayerId` is known that can be the player
  // themselves, which never reaches the screen because of the early return below.
  const opponent = gameState?.players.find(({ id }) => id !== myPlayerId) ?? null;
  const isFeedCut = useIsFeedCut(opponent);
  // Hooks have to run on every render, so this one stands above the early return and gets empty
  // strings while the room or the hero is unknown.
  useAutoOpenHeroRules(gameState?.roomCode ?? '', me?.characterId ?? '');
  // Past this point `me` and `opponent` can still be null, so the markup checks for them or passes
  // the null on.
  if (!gameState || !myPlayerId) return null;
  const facing = mediaOf(view.media, opponent);

  // A cut feed takes the face stream from the opponent's portrait and replaces their statuses and
  // abilities with a note. The toggle stays outside that condition, or the feed couldn't be
  // restored from here.
  return (
    <div className="qlmr-game-table qlmr-duel">
      <aside className="qlmr-game-table__side" aria-label="Your side">
        <DuelistHeader player={me} portrait={<OwnPortrait player={me} />} isMe />
        {me && <StatusEffectStrip player={me} />}
        <HeroAbilityPanel slug={me?.characterId ?? ''} accent="cyan" onPlan={plan} />
        <HealthLog />
      </aside>

      <div className="qlmr-game-table__centre">
        <div className="qlmr-duel__head">
          <ResultNotices />
          <TableHead>
            <CallButtons>
              <SafetyCaptureBadge />
            </CallButtons>
            <GameMenu />
          </TableHead>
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
        <PlayerHpCard ref={controls} {...{ me, opponent, isFeedCut }}>
          <ControlsRow opponentId={opponent?.id} {...row} />
        </PlayerHpCard>
        <OwnBoard
          view={view}
          label={
            <>
              Your Board{' '}
              {!cameras.get(opponent?.id ?? '')?.isMissing && (
                <small>{facing.isConnected ? 'Connected' : 'Connecting...'}</small>
              )}
            </>
          }
        >
          <TableCalls />
        </OwnBoard>
      </div>

      <aside className="qlmr-game-table__side" aria-label="Opponent's side">
        <DuelistHeader
          player={opponent}
          portrait={<OpponentPortrait player={opponent} face={isFeedCut ? null : facing.face} />}
        />
        {isFeedCut ? (
          <p>Opponent info hidden while feed is cut</p>
        ) : (
          <>
            {opponent && <StatusEffectStrip player={opponent} />}
            <HeroAbilityPanel slug={opponent?.characterId ?? ''} accent="magenta" />
          </>
        )}
        <div className="qlmr-duel__safety">
          {opponent && <FeedCutToggle opponent={opponent} />}
          <TableReportButton />
        </div>
        <GameChatPanel />
      </aside>

      <VfxLayer />
      <ResultDeclarationDialog />
    </div>
  );
}

interface DuelistHeaderProps {
  player: GamePlayer | null;
  portrait: ReactNode;
  isMe?: boolean;
}

function DuelistHeader({ player, portrait, isMe }: DuelistHeaderProps) {
  const slug = player?.characterId ?? '';
  // A hero without a known name is shown by slug. With no player at all, both are empty.
  const heroName = useHeroNames().get(slug) ?? slug;
  // Undefined for a hero who isn't on the roster, and the small label is then left out.
  const set = useHeroContentStore((store) => store.roster.find((entry) => entry.slug === slug)?.set);
  return (
    <PlayerHeader {...{ player, isMe }}>
      <p>
        {portrait}
        <strong>{heroName}</strong> {set && <small>{set}</small>}
      </p>
    </PlayerHeader>
  );
}
