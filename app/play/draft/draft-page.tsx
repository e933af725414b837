import { type ComponentType, useEffect, useState } from 'react';
import { Link, useNavigate, useParams } from 'react-router';
import type { DraftState } from '#shared/api/drafts';
import type { DraftPhase } from '#shared/lobby/draft-phases';
import { drafterOf, isDraftTurn } from '#shared/lobby/draft-turns';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { lobbyPath } from '../lobbies/lobby-path';
import { RoomClosed } from '../lobby/room-closed';
import { ConfirmPickView, RandomPickView, RevealView } from './closing-views';
import { useDraftContext } from './draft-context';
import { useDraftStore } from './draft-store';
import type { DraftViewProps } from './draft-views';
import { type DraftTrouble, sendDraftMove, visitDraft } from './draft-visit';
import { useTimeLeft } from './phase-clock';
import { RosterSelectView } from './roster-select-view';
import { BanView, DraftRollView, OrderChoiceView, PickView } from './turn-views';
import './draft.css';

const VIEWS: Readonly<Partial<Record<DraftPhase, ComponentType<DraftViewProps>>>> = {
  ROSTER_SELECT: RosterSelectView,
  BAN_ROLL: (view) => (
    <DraftRollView {...view} title="Rolling for Ban Order" rolls={view.draft.banRollResults} />
  ),
  BAN_PHASE: BanView,
  ORDER_ROLL: (view) => (
    <DraftRollView {...view} title="Rolling for Pick/Turn Order" rolls={view.draft.orderRollResults} />
  ),
  ORDER_CHOICE: OrderChoiceView,
  PICK_PHASE: (view) =>
    view.draft.selectionMode === 'random' ? <RandomPickView {...view} /> : <PickView {...view} />,
  CONFIRM: ConfirmPickView,
  REVEAL: RevealView,
  DONE: RevealView,
};

function waitingText(draft: DraftState | null, isWatching: boolean): string {
  if (!draft) return 'Starting draft...';
  if (!isWatching) return 'Waiting...';
  const [one, other] = draft.players;
  return `${one?.displayName} and ${other?.displayName} choose what they play. The match opens here.`;
}

/** Where two players settle what they play. */
export function DraftPage() {
  const { code = '' } = useParams();
  const navigate = useNavigate();
  const draft = useDraftStore((store) => store.draft);
  const playerId = useDraftStore((store) => store.playerId);
  const context = useDraftContext(code);
  const timeLeft = useTimeLeft(draft?.timerEndsAt ?? null);
  const [selection, setSelection] = useState<string | null>(null);
  const [trouble, setTrouble] = useState<DraftTrouble | null>(null);

  useEffect(() => {
    void useHeroContentStore.getState().loadRoster();
  }, []);
  useEffect(() => {
    // Going back from the table would only lead through the finished draft to it again.
    const toRoom = (path: string) => void navigate(path, { replace: true });
    return code ? visitDraft(code, { navigate: toRoom, onTrouble: setTrouble }) : undefined;
  }, [code, navigate]);

  const phase = draft?.phase;
  const [selectedIn, setSelectedIn] = useState(phase);
  if (selectedIn !== phase) {
    setSelectedIn(phase);
    setSelection(null);
  }

  if (trouble && (trouble.isOver || !draft)) {
    return (
      <main className="qlmr-draft-page qlmr-draft__wait" data-pillar="arena">
        <RoomClosed reason={trouble.text}>
          {!trouble.isOver && (
            <Link className="qlmr-btn qlmr-btn--primary" to={lobbyPath(code)} replace>
              Back to the Lobby
            </Link>
          )}
          <OtherMatches />
        </RoomClosed>
      </main>
    );
  }

  // A host who leaves the seats to others waits for them here.
  const isWatching = draft !== null && playerId !== null && !drafterOf(draft, playerId);
  const View = phase && !isWatching && VIEWS[phase];
  return (
    <main className="qlmr-draft-page" data-pillar="arena">
      {trouble && (
        <div className="qlmr-draft__error" role="alert">
          <span>{trouble.text}</span>
          <OtherMatches />
          <button type="button" className="qlmr-btn" onClick={() => setTrouble(null)}>
            Dismiss
          </button>
        </div>
      )}
      {draft && View ? (
        <View
          {...{ draft, playerId, context, timeLeft, selection }}
          lobbyCode={code}
          isMyTurn={playerId !== null && isDraftTurn(draft, playerId)}
          onSelect={setSelection}
          send={sendDraftMove}
        />
      ) : (
        <div className="qlmr-draft__wait">
          <h1>Draft</h1>
          <LoadingLine>{waitingText(draft, isWatching)}</LoadingLine>
        </div>
      )}
    </main>
  );
}

/** Where else there is something to play. */
function OtherMatches() {
  return (
    <>
      <Link className="qlmr-btn" to="/matchmaking">
        Quick Match
      </Link>
      <Link className="qlmr-btn" to="/lobbies">
        Lobbies
      </Link>
    </>
  );
}
