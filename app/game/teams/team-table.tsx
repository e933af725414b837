/*
 * Renders the match screen for two teams and decides whose heroes are shown, who is hit and which
 * controls the player gets. The game store supplies the players, who are split into the own team
 * and the opponents; from these and the choice in `shown` follow the shown member, the shown
 * opponent and the target. The parent owns `shown`, and the pickers report a new choice through
 * `onShow`. A proposal from the table store appears either as the full panel, if the player takes
 * part in it, or as a single line in the head.
 */
import { areOnOneSide, rivalsOf } from '#shared/games/sides';
import { GameChatPanel } from '../chat/game-chat-panel';
import { ControlsRow } from '../duel/controls-row';
import { GameMenu } from '../duel/game-menu';
import { useAutoOpenHeroRules } from '../duel/hero-rules';
import { ProposalPanel, proposalSummary } from '../duel/proposal-panel';
import { TurnControls } from '../duel/turn-controls';
import { usePlan } from '../duel/use-plan';
import { VfxLayer } from '../effects/vfx-layer';
import { CallButtons } from '../hud/call-buttons';
import { HeroStanding } from '../hud/hero-standing';
import { ResultDeclarationDialog } from '../hud/result-declaration-dialog';
import { ResultNotices } from '../hud/result-notices';
import { SafetyCaptureBadge } from '../hud/safety-capture-badge';
import { TableCalls } from '../hud/table-calls';
import { TableHead } from '../hud/table-head';
import { TableReportButton } from '../hud/table-report-button';
import { useHasHeroes } from '../hud/use-has-heroes';
import { useTableStore } from '../room/table-store';
import type { TableView } from '../room/table-view';
import { useGameStore } from '../session/game-store';
import { HealthLog } from '../summary/health-log';
import { CameraGrid } from './camera-grid';
import { PlayerPicker } from './player-picker';
import { TeamHealth } from './team-health';
import '../duel/hp-card.css';
import '../hud/game-table.css';
import './team-table.css';

/** Ids of the players whose heroes are shown, one per side. */
export interface ShownPlayers {
  /**
   * May be missing or name somebody who isn't in that team. The screen then falls back to the
   * player's own hero.
   */
  member?: string;
  opponent?: string;
}

interface TeamTableProps {
  view: TableView;
  shown: ShownPlayers;
  /**
   * Gets the complete choice. The pickers spread the old one into it, so changing one side keeps
   * the other.
   */
  onShow: (shown: ShownPlayers) => void;
}

/** The match screen for two teams: four boards, and one hero of each side at a time. */
export function TeamTable({ view, shown, onShow }: TeamTableProps) {
  const gameState = useGameStore((store) => store.gameState);
  const me = useGameStore((store) => store.getMyPlayer());
  const hasHeroes = useHasHeroes();
  const proposal = useTableStore((store) => store.proposal);
  // One call supplies the ref for the health section, the props of `ControlsRow` and the handler
  // for the player's own hero, so that these parts work on the same plan.
  const { controls, row, plan } = usePlan();
  // Has to stay above the early return, because React needs the same hooks at each render. Until
  // the state is there, it gets empty strings.
  useAutoOpenHeroRules(gameState?.roomCode ?? '', me?.characterId ?? '');
  if (!gameState || !me) return null;

  const { players } = gameState;
  // Keeps the order of the player list and includes the player, who therefore appears in the
  // picker as well. The partner is the first entry other than the player.
  const team = players.filter((player) => areOnOneSide(player, me));
  // Someone who hasn't been given a team yet isn't listed as an opponent.
  const opponents = rivalsOf(me, players).filter((player) => player.team !== undefined);
  // A teammate's hero is for viewing only: the planning handler is passed on just for the player's
  // own hero, and not after the player has been eliminated.
  const member = team.find(({ id }) => id === shown.member) ?? me;
  // The chosen opponent, else the first one, else anyone but the player, so that the side isn't
  // empty before the teams are set. In that last case the picker gets no chosen player and shows
  // its label. The person can even be a teammate, which is why the target below is checked again.
  // Example: if "dot" is shown but eliminated and the opponents are "bea" and "dot", the target is
  // "bea".
  const opponent =
    opponents.find(({ id }) => id === shown.opponent) ??
    opponents[0] ??
    players.find((player) => player !== me);
  // If the shown player is eliminated or not an opponent, target another one.
  const target = [opponent, ...opponents].find(
    (player) => player && !player.isEliminated && !areOnOneSide(player, me),
  );
  // False if there is no proposal. `OthersFight` is rendered in that case too, but returns null by
  // itself.
  const isMyFight = proposal?.defenderId === me.id || proposal?.attackerName === me.displayName;
  // An eliminated player loses the target hint, the proposal panel and the controls row, but keeps
  // the boards, the health of both teams and the chat. Without heroes in the game these three are
  // missing for everybody.
  return (
    <div className="qlmr-game-table qlmr-team">
      <aside className="qlmr-game-table__side" aria-label="Your team">
        <PlayerPicker
          name="member"
          label="Player of your team"
          players={team}
          chosen={member}
          me={me}
          onChoose={(id) => onShow({ ...shown, member: id })}
        />
        <HeroStanding
          player={member}
          accent="cyan"
          onPlan={member === me && !me.isEliminated ? plan : undefined}
        />
        <HealthLog />
      </aside>

      <div className="qlmr-game-table__centre">
        <TableHead>
          {!isMyFight && <OthersFight />}
          <CallButtons>
            <SafetyCaptureBadge />
          </CallButtons>
          <GameMenu />
          <TableReportButton />
        </TableHead>
        <ResultNotices />
        <CameraGrid view={view} partner={team.find((player) => player !== me)} opponents={opponents}>
          <TableCalls />
        </CameraGrid>
        <section ref={controls} className="qlmr-hp-card" aria-label="Health">
          <TeamHealth players={team} me={me} />
          <div className="qlmr-hp-card__turn">
            <TurnControls />
            {hasHeroes && target && !me.isEliminated && (
              <small className="qlmr-team__target">
                You hit <strong>{target.displayName}</strong>
              </small>
            )}
          </div>
          <TeamHealth players={opponents} me={me} />
          {hasHeroes && !me.isEliminated && (
            <>
              {isMyFight && <ProposalPanel />}
              <div className="qlmr-hp-card__controls">
                <ControlsRow opponentId={target?.id} {...row} />
              </div>
            </>
          )}
          {me.isEliminated && (
            <p className="qlmr-team__fallen" role="status">
              You are out. Your team plays on.
            </p>
          )}
        </section>
      </div>

      <aside className="qlmr-game-table__side" aria-label="Opponents">
        <PlayerPicker
          name="opponent"
          label="Opponent"
          players={opponents}
          chosen={opponents[0] && opponent}
          me={me}
          onChoose={(id) => onShow({ ...shown, opponent: id })}
        />
        {opponent && <HeroStanding player={opponent} accent="magenta" />}
        <GameChatPanel />
      </aside>

      <VfxLayer />
      <ResultDeclarationDialog />
    </div>
  );
}

/** A proposal between other players is shown as a single line, so that it doesn't cover the boards. */
function OthersFight() {
  const proposal = useTableStore((store) => store.proposal);
  // Goes into the summary, so the line also reflects the answer to the proposal, not just its
  // amount.
  const answer = useTableStore((store) => store.answer);
  if (!proposal) return null;
  return (
    <p className="qlmr-team__others" role="status">
      <strong>
        {proposal.attackerName} → {proposal.defenderName}
      </strong>{' '}
      {proposalSummary(proposal, answer)}
    </p>
  );
}
