/*
 * Runs the draft of the lobby named in the route and shows the view that fits its phase. An effect
 * opens the visit, whose events write to the draft store; the page reads the draft from there and
 * hands it to the view together with the time left, the selection and the function that sends
 * moves. The outcome of a move thus arrives as a new draft from the service. The selection and the
 * last refusal live in the page itself.
 */
import { type ComponentType, useEffect, useState } from 'react';
import { useNavigate, useParams } from 'react-router';
import type { DraftPhase } from '#shared/lobby/draft-phases';
import { isDraftTurn, isRandomDraft } from '#shared/lobby/draft-turns';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { GoButton } from '../../core/kit/buttons/go-button';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { ConfirmPickView, RandomPickView, RevealView } from './closing-views';
import { useDraftContext } from './draft-context';
import { useDraftStore } from './draft-store';
import type { DraftViewProps } from './draft-views';
import { sendDraftMove, visitDraft } from './draft-visit';
import { useTimeLeft } from './phase-clock';
import { RosterSelectView } from './roster-select-view';
import { BanView, DraftRollView, OrderChoiceView, PickView } from './turn-views';
import { useSpokenDraft } from './use-spoken-draft';
import './draft.css';

/**
 * A phase without an entry, such as WAITING, leaves the page on its waiting line. The inline
 * components are created once here: made during a render, they would be new types each time, and
 * React would remount the view.
 */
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
  PICK_PHASE: (view) => (isRandomDraft(view.draft) ? <RandomPickView {...view} /> : <PickView {...view} />),
  CONFIRM: ConfirmPickView,
  REVEAL: RevealView,
  DONE: RevealView,
};

/** The page on which two players ban and pick heroes or decks. */
export function DraftPage() {
  const { code = '' } = useParams();
  const navigate = useNavigate();
  const draft = useDraftStore((store) => store.draft);
  const playerId = useDraftStore((store) => store.playerId);
  const context = useDraftContext(code);
  const timeLeft = useTimeLeft(draft?.timerEndsAt ?? null);
  useSpokenDraft(draft, playerId, timeLeft);
  const [selection, setSelection] = useState<string | null>(null);
  const [refusal, setRefusal] = useState<string | null>(null);

  useEffect(() => {
    void useHeroContentStore.getState().loadRoster();
  }, []);
  useEffect(() => {
    // Replace the draft in the history: going back to it would only redirect to the match again.
    const toRoom = (path: string) => void navigate(path, { replace: true });
    // The function that visitDraft returns is the cleanup, so a changed code ends the old visit
    // before the next one starts. Without a code there is no visit.
    return code ? visitDraft(code, { navigate: toRoom, onRefusal: setRefusal }) : undefined;
  }, [code, navigate]);

  const phase = draft?.phase;
  const [selectedIn, setSelectedIn] = useState(phase);
  // Setting state while rendering makes React start over before it paints, so a hero selected for
  // a pick never appears as the selection for a ban. An effect would clear it one render too late.
  // The comparison ends the repetition, because selectedIn equals phase in the next run.
  if (selectedIn !== phase) {
    setSelectedIn(phase);
    setSelection(null);
  }

  const View = phase && VIEWS[phase];
  return (
    <main className="qlmr-draft-page" data-pillar="arena">
      {refusal && (
        <div className="qlmr-draft__error" role="alert">
          <span>{refusal}</span>
          <GoButton className="qlmr-btn" to="/matchmaking">
            Quick Match
          </GoButton>
          <GoButton className="qlmr-btn" to="/lobbies">
            Lobbies
          </GoButton>
          <button type="button" className="qlmr-btn" onClick={() => setRefusal(null)}>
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
          <LoadingLine>{draft ? 'Waiting...' : 'Starting draft...'}</LoadingLine>
        </div>
      )}
    </main>
  );
}
