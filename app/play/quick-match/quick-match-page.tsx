/*
 * Leads the player through the steps of a quick match and shows the queue view while a search is
 * running. The outer component chooses between the loading line, the request to create a profile
 * and the steps. The inner one keeps the step number and takes the game, format and style from
 * `useMatchChoices`. Its `join` checks the combination and passes a request to the matchmaking
 * store; the store's new status comes back as `isQueued` and replaces the steps. The steps
 * component stays mounted meanwhile, so a cancelled search returns to the step it started from.
 */
import { useEffect, useState } from 'react';
import { DraftMode } from '#shared/lobby/draft-modes';
import { isDuelFormatOpen } from '#shared/lobby/lobby-defaults';
import { lobbyConfigFor } from '#shared/lobby/quick-match';
import type { RankedTier } from '#shared/lobby/tiers';
import { useLacksPack } from '../../content/games/installed-games';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { useTopOnChange } from '../../core/dom/use-top-on-change';
import { GoButton } from '../../core/kit/buttons/go-button';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { useProfileStore } from '../../core/profile/profile-store';
import type { DeckChoice } from '../decks/deck-choice';
import { DeckStage } from '../decks/deck-stage';
import { MatchTypeStep } from '../match-setup/match-type-step';
import { PlayRequirementGate } from '../match-setup/play-requirement-gate';
import { QueueStatusView } from '../queue/queue-status-view';
import { RosterLockedStage } from '../roster/roster-locked-stage';
import { RosterPicker } from '../roster/roster-picker';
import { rosterToQueue, toggleHero } from '../roster/roster-rules';
import { AboutGamePanel } from './about-game-panel';
import { GameSetupSteps } from './game-setup-steps';
import { useMatchmakingStore } from './matchmaking-store';
import { DT_STYLE_FORMATS } from './quick-match-rules';
import { useSkillRating } from './skill-rating';
import { StageSummary } from './stage-summary';
import { useMatchChoices } from './use-match-choices';
import { useMissingConsent } from './use-missing-consent';
import { useMissingDevices } from './use-missing-devices';
import { useQueueVisit } from './use-queue-visit';
import { useStepFocus } from './use-step-focus';

/**
 * Shown when no format is chosen or the chosen settings give no lobby config.
 */
const NOT_AVAILABLE = 'That combination is not available. Go back and change your Quick Match choices.';

type Step = 1 | 2 | 3;

/** Quick match in three steps: choose a game, choose heroes or decks, search. */
export function QuickMatchPage() {
  const profile = useProfileStore((store) => store.profile);
  const status = useMatchmakingStore((store) => store.status);
  const matchResult = useMatchmakingStore((store) => store.matchResult);
  const isLoading = useProfileStore((store) => store.isLoading);
  // The matchmaking store outlives this page, so it can still hold the match of an earlier visit.
  // Until `hasBegun` is true, the queue view stays hidden and that match isn't shown again.
  const hasBegun = useQueueVisit();
  // Comes before the `isLoading` check, so that reloading an existing profile doesn't unmount the
  // steps and lose the player's place.
  if (profile) {
    // A match counts only together with its result, which holds the lobby to open.
    const isQueued = status === 'searching' || (status === 'matched' && matchResult !== null);
    return <QuickMatch isQueued={hasBegun && isQueued} />;
  }
  // Without a profile it is too early to ask for one while loading is under way.
  if (isLoading) return <LoadingLine>Loading your profile...</LoadingLine>;
  return (
    <EmptyState
      action={
        <GoButton className="qlmr-btn qlmr-btn--primary" to="/profile">
          Create Profile
        </GoButton>
      }
    >
      You need a profile to find matches.
    </EmptyState>
  );
}

function QuickMatch({ isQueued }: { isQueued: boolean }) {
  const error = useMatchmakingStore((store) => store.error);
  const profile = useProfileStore((store) => store.profile);
  const skillRating = useSkillRating();
  const [step, setStep] = useState<Step>(1);
  const top = useTopOnChange(step);
  // During a search there is no step heading on the page to focus, so the step is passed as
  // `null`.
  useStepFocus(top, isQueued ? null : step);
  const choices = useMatchChoices({ isQueued, isFirst: step === 1 });
  const { gameType, isHeroGame, formatId, tier, dtStyle, cardStyle, selected, rosterSize } = choices;
  const hasPacks = !useLacksPack();
  const devices = useMissingDevices();
  const consent = useMissingConsent();

  // The empty dependency list makes this run on mount only, not on each change of step or choice.
  useEffect(() => {
    void useHeroContentStore.getState().loadRoster();
  }, []);

  // Only the deck stage passes `decks`. A hero game joins without them, and its request then has
  // no deck fields at all.
  async function join(queueType: RankedTier, decks?: DeckChoice): Promise<void> {
    // Serves only as a check and isn't sent. A missing `formatId` makes it falsy, too, so both
    // cases end in the same error.
    const config = formatId && lobbyConfigFor(tier, gameType, formatId, choices.tierStyle);
    if (!profile) return;
    if (!config) return useMatchmakingStore.setState({ error: NOT_AVAILABLE });
    // The request depends on the kind of game. A hero game takes its format from `dtStyle` and
    // sends a roster; another game sends the chosen format, an empty roster and its decks.
    // `RANDOM` is used only for a hero game with the `random` style, and each other combination
    // uses `DRAFT`.
    await consent.during(() =>
      useMatchmakingStore.getState().joinQueue({
        playerId: profile.id,
        displayName: profile.displayName,
        skillRating,
        gameType,
        format: isHeroGame ? DT_STYLE_FORMATS[dtStyle] : formatId,
        queueType,
        selectionMode: isHeroGame && dtStyle === 'random' ? DraftMode.RANDOM : DraftMode.DRAFT,
        roster: isHeroGame ? rosterToQueue(dtStyle, selected, rosterSize) : [],
        ...(decks && { deckMode: decks.mode, deckIds: decks.deckIds }),
      }),
    );
  }

  // Must stay below the hooks, because React needs the same hooks in the same order on each
  // render.
  if (isQueued) return <QueueStatusView selectedRoster={rosterToQueue(dtStyle, selected, rosterSize)} />;

  // The order sets the priority: if the pack is missing and the format is closed, the player reads
  // about the pack first. If neither applies, both entries are `false`, `find` returns `undefined`
  // and the button is enabled.
  const blocks = [
    !choices.isInstalled && 'Install this game pack to continue',
    (!formatId || !isDuelFormatOpen(gameType, formatId)) &&
      'Coming Soon: only 1v1 formats are open right now',
  ];
  const continueReason = blocks.find((block) => block !== false);
  // Shared by the hero and the deck stage, so that both treat ranked play by the same condition.
  const ranked = { tier, rankedReason: choices.lacksForRanked };
  // Missing packs replace the steps completely, whereas missing consent or devices only add a
  // panel above them. A hero game has separate components for steps 2 and 3. Other games use one
  // `DeckStage` for both, so React keeps its local state when the player moves between choosing
  // and confirming a deck.
  return (
    <div className="qlmr-create-lobby" ref={top}>
      {error && <FormMessage tone="error">{error}</FormMessage>}
      {consent.isMissing && <PlayRequirementGate kind="consent" onGranted={consent.granted} />}
      {devices.issues.length > 0 && (
        <PlayRequirementGate kind="device" issues={devices.issues} onRecheck={() => void devices.check()} />
      )}
      {!hasPacks && <PlayRequirementGate kind="packs" />}
      {hasPacks && step === 1 && (
        <>
          <MatchTypeStep value={tier} onSelect={choices.setTier} disabled={{ ranked: choices.rankedBlock }} />
          <GameSetupSteps
            {...{ tier, dtStyle, cardStyle }}
            onDtStyleChange={choices.setDtStyle}
            onCardStyleChange={choices.setCardStyle}
          />
          {!isHeroGame && <AboutGamePanel tier={tier} style={cardStyle} />}
          <StickyActionBar
            ariaLabel="Quick Match actions"
            disabledReason={continueReason}
            primary={
              <button
                type="button"
                className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
                disabled={continueReason !== undefined}
                onClick={() => setStep(2)}
              >
                {isHeroGame ? 'Continue to Roster' : 'Continue to Deck'}
              </button>
            }
          />
        </>
      )}
      {hasPacks && step > 1 && (
        <StageSummary
          {...{ gameType, dtStyle, cardStyle, tier }}
          formatId={formatId ?? ''}
          onChange={() => setStep(1)}
        />
      )}
      {hasPacks && step === 2 && isHeroGame && (
        <RosterPicker
          {...{ selected, rosterSize, dtStyle }}
          onToggle={(slug) => choices.setSelection(toggleHero(selected, slug, rosterSize))}
          onSetRoster={choices.setSelection}
          onBack={() => setStep(1)}
          onConfirm={() => setStep(3)}
        />
      )}
      {hasPacks && step === 3 && isHeroGame && (
        <RosterLockedStage
          {...{ selected, dtStyle, ...ranked }}
          onEditRoster={() => setStep(2)}
          onJoinQueue={(queueType) => void join(queueType)}
        />
      )}
      {hasPacks && step > 1 && !isHeroGame && (
        <DeckStage
          stage={step === 2 ? 2 : 3}
          {...ranked}
          lockedMode={cardStyle}
          onJoinQueue={(queueType, choice) => void join(queueType, choice)}
          onBack={() => setStep(1)}
          onConfirm={() => setStep(3)}
          onEditDeck={() => setStep(2)}
        />
      )}
    </div>
  );
}
