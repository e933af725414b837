import { useEffect, useState } from 'react';
import { formatOrDefault } from '#shared/formats/formats';
import { hasHeroes } from '#shared/games/has-heroes';
import { DraftMode, RANDOM_DRAFT_MIN_HEROES } from '#shared/lobby/draft-modes';
import { isDuelFormatOpen } from '#shared/lobby/lobby-defaults';
import { isTierAllowed } from '#shared/lobby/open-lobbies';
import { type DtSelectionStyle, isStyleAllowedForTier, lobbyConfigFor } from '#shared/lobby/quick-match';
import type { LobbyTierId, RankedTier } from '#shared/lobby/tiers';
import { WEBCAM_GAME_TYPES } from '../../content/games/game-lists';
import { useIsGameAvailable, useLacksPack } from '../../content/games/installed-games';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { useTopOnChange } from '../../core/dom/use-top-on-change';
import { GoButton } from '../../core/kit/buttons/go-button';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { useProfileStore } from '../../core/profile/profile-store';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import type { DeckChoice } from '../decks/deck-choice';
import { DeckStage } from '../decks/deck-stage';
import { useDeckList } from '../decks/use-deck-list';
import { MatchTypeStep } from '../match-setup/match-type-step';
import { PlayRequirementGate } from '../match-setup/play-requirement-gate';
import { NO_RANKED_CAMERA } from '../queue/queue-panel';
import { QueueStatusView } from '../queue/queue-status-view';
import { RosterLockedStage } from '../roster/roster-locked-stage';
import { RosterPicker } from '../roster/roster-picker';
import { type DtStyle, rosterSizeFor, rosterToQueue, toggleHero } from '../roster/roster-rules';
import { AboutGamePanel } from './about-game-panel';
import { GameSetupSteps } from './game-setup-steps';
import { useMatchmakingStore } from './matchmaking-store';
import { DT_STYLE_FORMATS, DT_STYLE_TIER_STYLES, rankedFormatOf, rankedReason } from './quick-match-rules';
import { rememberedStyle } from './remembered-choices';
import { useSkillRating } from './skill-rating';
import { StageSummary } from './stage-summary';
import { useMissingConsent } from './use-missing-consent';
import { useMissingDevices } from './use-missing-devices';
import { useQueueVisit } from './use-queue-visit';

const NOT_AVAILABLE = 'That combination is not available. Go back and change your Quick Match choices.';

type Step = 1 | 2 | 3;

/** From the choice of a game to the queue, in three steps. */
export function QuickMatchPage() {
  const profile = useProfileStore((store) => store.profile);
  const status = useMatchmakingStore((store) => store.status);
  const matchResult = useMatchmakingStore((store) => store.matchResult);
  const isLoading = useProfileStore((store) => store.isLoading);
  useQueueVisit();
  if (profile) {
    return <QuickMatch isQueued={status === 'searching' || (status === 'matched' && matchResult !== null)} />;
  }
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
  const gameType = useMatchmakingStore((store) => store.gameType);
  const format = useMatchmakingStore((store) => store.format);
  const error = useMatchmakingStore((store) => store.error);
  const { setFormat, setGameType } = useMatchmakingStore.getState();
  const profile = useProfileStore((store) => store.profile);
  const skillRating = useSkillRating();
  const isRankedReady = useMonitoringStore((store) => store.isRankedReady());
  const [step, setStep] = useState<Step>(1);
  const top = useTopOnChange(step);
  const [tier, setTier] = useState<LobbyTierId>('unranked');
  const [cardStyle, setCardStyle] = useState<DtSelectionStyle>('select');
  const [wantsRandom, setWantsRandom] = useState(() => rememberedStyle() === 'random');
  const [selection, setSelection] = useState<string[]>([]);
  const isPlayable = useIsGameAvailable();
  const hasPacks = !useLacksPack();
  const devices = useMissingDevices();
  const consent = useMissingConsent();

  const isHeroGame = hasHeroes(gameType);
  const formatId = formatOrDefault(gameType, format)?.id;
  const ownedHeroes = profile?.collection.length ?? 0;
  const canBeRandom = ownedHeroes >= RANDOM_DRAFT_MIN_HEROES;
  const dtStyle: DtStyle =
    formatId === DT_STYLE_FORMATS.select ? 'select' : wantsRandom && canBeRandom ? 'random' : 'draft';
  const tierStyle = isHeroGame ? DT_STYLE_TIER_STYLES[dtStyle] : cardStyle;
  const rankedFormat = rankedFormatOf(gameType, formatId);
  const rankedDecks = useDeckList(gameType, rankedFormat, !isHeroGame && rankedFormat !== '');
  const reason = rankedReason({
    gameType,
    rankedFormat,
    ownedHeroes,
    legalDecks: rankedDecks.status === 'ready' ? rankedDecks.eligible.length : null,
  });
  const rankedBlock = reason ?? (isRankedReady ? null : NO_RANKED_CAMERA);
  const rosterSize = rosterSizeFor(dtStyle, ownedHeroes);
  // Heroes may have left the collection since they were chosen.
  const selected = selection.filter((slug) => profile?.collection.includes(slug)).slice(0, rosterSize);

  useEffect(() => {
    void useHeroContentStore.getState().loadRoster();
  }, []);

  function changeDtStyle(style: DtStyle): void {
    setFormat(DT_STYLE_FORMATS[style]);
    if (style !== 'select') setWantsRandom(style === 'random');
  }

  // What the rules no longer allow is changed to what they do, rather than refused.
  useEffect(() => {
    if (isQueued) return;
    if (step === 1 && tier === 'ranked' && rankedBlock) setTier('unranked');
    if (!isStyleAllowedForTier(tier, tierStyle)) {
      if (isHeroGame) changeDtStyle('draft');
      else setCardStyle('bring3ban1');
    }
    const isRefused = tier === 'ranked' && !isHeroGame && !isTierAllowed(tier, gameType, formatId);
    if (isRefused && rankedFormat) setFormat(rankedFormat);
    const playable = WEBCAM_GAME_TYPES.find(isPlayable);
    if (playable && !isPlayable(gameType)) setGameType(playable);
  });

  async function join(queueType: RankedTier, decks?: DeckChoice): Promise<void> {
    const config = formatId && lobbyConfigFor(tier, gameType, formatId, tierStyle);
    if (!profile) return;
    if (!config) return useMatchmakingStore.setState({ error: NOT_AVAILABLE });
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

  if (isQueued) return <QueueStatusView selectedRoster={rosterToQueue(dtStyle, selected, rosterSize)} />;

  const blocks = [
    !isPlayable(gameType) && 'Install this game pack to continue',
    (!formatId || !isDuelFormatOpen(gameType, formatId)) &&
      'Coming Soon: only 1v1 formats are open right now',
  ];
  const continueReason = blocks.find((block) => block !== false);
  const ranked = { tier, rankedReason: reason };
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
          <MatchTypeStep value={tier} onSelect={setTier} disabled={{ ranked: rankedBlock }} />
          <GameSetupSteps
            {...{ tier, dtStyle, cardStyle }}
            onDtStyleChange={changeDtStyle}
            onCardStyleChange={setCardStyle}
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
          onToggle={(slug) => setSelection(toggleHero(selected, slug, rosterSize))}
          onSetRoster={setSelection}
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
