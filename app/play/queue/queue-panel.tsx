/*
 * Offers the search for a match and, below it, a way to find a group. The panel gathers device and
 * camera state from the monitoring store, combines it with the reasons given by the parent, and
 * hands a single reason to the panel with the button. That reason both disables the button and
 * appears as the text under it, so the player sees why the search can't start.
 */
import { LOBBY_TIERS, type LobbyTierId, type RankedTier, toRankedTier } from '#shared/lobby/tiers';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Panel } from '../../core/kit/layout/panel';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { MatchTypeBadge } from '../lobbies/match-type-badge';
import './queue.css';

const NO_DEVICES = 'Connect a camera and microphone to queue';
export const NO_RANKED_CAMERA = 'Finish camera setup to play ranked';

/** Why the player can't search for a match yet, or null. */
export function queueBlockReason(
  tier: LobbyTierId,
  hasDevices: boolean,
  rankedReady: boolean,
  rankedReason: string | null,
  blockReason: string | null,
): string | null {
  // The order decides which of several reasons is shown. Missing devices come first, even when the
  // parent gives a reason of its own.
  if (!hasDevices) return NO_DEVICES;
  // The general reason applies to any tier. Other tiers end here, so an unranked search with the
  // ranked reason 'Too few heroes' gets null and may start.
  if (blockReason || tier !== 'ranked') return blockReason;
  // A specific ranked reason hides the one about the camera, which appears only if the camera
  // isn't ready.
  return rankedReason ?? (rankedReady ? null : NO_RANKED_CAMERA);
}

interface QueuePanelProps {
  tier?: LobbyTierId;
  onQueue: (queueType: RankedTier) => void;
  blockReason?: string | null;
  rankedReason?: string | null;
  firstStep?: number;
}

export function QueuePanel(props: QueuePanelProps) {
  const { tier = 'unranked', onQueue, blockReason = null, rankedReason = null, firstStep = 2 } = props;
  // Both lists need at least one entry. A camera without a microphone still blocks the search.
  const hasDevices = useMonitoringStore(
    ({ availableCameras, availableMicrophones }) =>
      availableCameras.length > 0 && availableMicrophones.length > 0,
  );
  const rankedReady = useMonitoringStore((store) => store.isRankedReady());
  return (
    <>
      <FindMatchPanel
        tier={tier}
        reason={queueBlockReason(tier, hasDevices, rankedReady, rankedReason, blockReason)}
        onQueue={onQueue}
        step={firstStep}
      />
      <Panel
        step={firstStep + 1}
        accent="community"
        eyebrow="Social"
        title="Looking for a group?"
        helper="Find other players or join a community group."
        actions={
          <GoButton className="qlmr-btn" to="/social?tab=lfg">
            Browse Group Posts & LFG
          </GoButton>
        }
      />
    </>
  );
}

interface FindMatchPanelProps {
  tier: LobbyTierId;
  reason?: string | null;
  onQueue: (queueType: RankedTier) => void;
  busy?: boolean;
  step: number;
}

/**
 * While busy is set, the button is disabled without a text. A reason disables it and is shown.
 */
export function FindMatchPanel({ tier, reason, onQueue, busy = false, step }: FindMatchPanelProps) {
  const { summary, elo } = LOBBY_TIERS[tier];
  // The tier is converted on click, because the queue uses its own names for the tiers.
  return (
    <Panel step={step} accent="arena" eyebrow="Start matchmaking" title="Find Match" helper={summary}>
      <div className="qlmr-queue__start">
        <MatchTypeBadge tier={tier} />
        <span>{elo ? 'Counts for ELO and stats.' : summary}</span>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
          disabled={busy || Boolean(reason)}
          onClick={() => onQueue(toRankedTier(tier))}
        >
          Find Match
        </button>
      </div>
      {reason && <p className="qlmr-field__error">{reason}</p>}
    </Panel>
  );
}
