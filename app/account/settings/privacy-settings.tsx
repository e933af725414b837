/*
 * Shows the state of the consent to safety captures, the space they take on this device, and the
 * controls for crash reports, deletion and withdrawal. Deleting and withdrawing share one path: a
 * button sets the pending action, a dialog asks for confirmation, and `confirm` looks up the work
 * and its texts in a table. Both are disabled during a capture or an unfinished match. Consent and
 * capture state live outside React and are read through subscriptions, so the section follows
 * changes made elsewhere.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { CaptureStats } from '#shared/bridge/protocol';
import { SAFETY_CAPTURE_CONSENT } from '#shared/evidence/consent';
import { countText } from '#shared/lib/texts';
import { useTask } from '../../core/async/use-task';
import { crashReportsEnabled, setCrashReportsEnabled } from '../../core/crashes/crash-reports';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { TicketButton } from '../../core/kit/buttons/ticket-button';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { hasSafetyConsent, onSessionChange } from '../../core/session/safety-consent';
import { useToastStore } from '../../core/toasts/toast-store';
import { useGameStore } from '../../game/session/game-store';
import { showSafetyConsent } from '../../safety/consent/consent-store';
import { isCaptureActive, subscribeCaptureState } from '../../safety/evidence/capture-session';
import { othersHaveCaptures } from '../../safety/evidence/captured-games';
import {
  type ConsentActionResult,
  deleteAllLocalEvidence,
  SAFETY_SETTINGS_TEXTS,
  withdrawSafetyConsent,
} from '../../safety/evidence/local-evidence';
import { SettingsRow, SettingsSection, SettingsSwitch } from './settings-frame';

/**
 * Each entry is spread into `ConfirmDialog`, so the field names must match its props. The message
 * is then passed again, with the sentence about other accounts added where it applies.
 */
const PRIVACY_DIALOG_TEXTS = {
  delete: {
    title: 'Delete all captures?',
    message:
      'Every capture stored on this device is removed. Evidence already sent for a report is kept with the report.',
    confirmLabel: 'Delete',
  },
  withdraw: {
    title: 'Withdraw consent?',
    message:
      'Safety capture stops, every capture on this device is deleted, and Webcam Play stays off until you consent again.',
    confirmLabel: 'Withdraw',
  },
};

const OTHERS_STAY = 'Captures of other accounts that played on this device stay.';

/**
 * Both tables use these keys. A new dialog text therefore does not compile until `PRIVACY_ACTIONS`
 * has an entry for it too.
 */
type PrivacyAction = keyof typeof PRIVACY_DIALOG_TEXTS;

/** For each dialog: the action after confirming, and the texts for success and failure. */
const PRIVACY_ACTIONS: Readonly<
  Record<PrivacyAction, { act: () => Promise<ConsentActionResult>; done: string; failure: string }>
> = {
  delete: {
    act: deleteAllLocalEvidence,
    done: 'Captures deleted',
    failure: 'Could not delete captures.',
  },
  withdraw: {
    act: withdrawSafetyConsent,
    done: 'Consent withdrawn and captures deleted',
    failure: 'Could not withdraw consent.',
  },
};

/**
 * Counts a megabyte as 1024 × 1024 bytes and keeps one decimal. One game with 1,572,864 bytes
 * gives "1 match, 1.5 MB". Null means that no figures could be had, which is different from zero
 * captures.
 */
export function captureStatsText(stats: CaptureStats | null): string {
  if (!stats) return 'Unavailable';
  const { games, bytes } = stats;
  return `${countText(games, 'match', 'matches')}, ${(bytes / 1024 / 1024).toFixed(1)} MB`;
}

/** The number and size of the captures on this device. Loaded again whenever one of the `reasons` changes. */
function useCaptureStats(...reasons: readonly [boolean, number]): CaptureStats | null {
  // Null until the first answer arrives, so the row reads "Unavailable" while loading.
  const [stats, setStats] = useState<CaptureStats | null>(null);
  useEffect(() => {
    // Each run of the effect has its own flag. When a reason changes, the cleanup clears the old
    // one, so a slow earlier answer cannot overwrite a newer one.
    let isWanted = true;
    const show = (counted: CaptureStats | null) => isWanted && setStats(counted);
    // Without the desktop application, or in one without captures, the result is null. A failed
    // request ends in null as well, so old figures are not left standing.
    (desktopBridge()?.capture?.stats() ?? Promise.resolve(null)).then(show, () => show(null));
    return () => {
      isWanted = false;
    };
    // biome-ignore lint/correctness/useExhaustiveDependencies: loads again when any of the reasons changes.
  }, reasons);
  return stats;
}

export function PrivacySettings() {
  const hasConsent = useSyncExternalStore(onSessionChange, hasSafetyConsent);
  const isCapturing = useSyncExternalStore(subscribeCaptureState, isCaptureActive);
  const isInMatch = useGameStore(({ gameState }) => gameState !== null && !gameState.isFinished);
  // Deleting evidence or withdrawing consent must wait until the match is finished and no capture
  // is running. A finished game still held in the store does not block.
  const isBlocked = isCapturing || isInMatch;
  const [crashReports, setCrashReports] = useState(crashReportsEnabled);
  const [pending, setPending] = useState<PrivacyAction | null>(null);
  const { isBusy, error, setError, run } = useTask('');
  // A counter and not a flag, because every confirmed action must change the value to load the
  // figures again: 0, 1, 2 and so on.
  const [confirmed, setConfirmed] = useState(0);
  const stats = useCaptureStats(hasConsent, confirmed);

  // Also drops the error, so that the next dialog does not open with the message of the last one.
  function close(): void {
    setPending(null);
    setError(null);
  }

  // Runs inside `run`, so a normal return means success and a throw means failure. Only success
  // reaches `close`; after a failure the dialog stays open with its error, and the player can try
  // again or cancel.
  async function confirm(action: PrivacyAction): Promise<void> {
    const { act, done, failure } = PRIVACY_ACTIONS[action];
    const { kind } = await act();
    // Comes before the outcome is examined, so the figures are loaded again even when the action
    // reports a failure.
    setConfirmed((times) => times + 1);
    const { push } = useToastStore.getState();
    if (kind === 'done') {
      // Spreading `false` adds nothing, so the toast has a body only when other accounts have
      // captures here.
      push({ title: done, tone: 'success', ...(othersHaveCaptures() && { body: OTHERS_STAY }) });
      return close();
    }
    // A plain 'error' gets the text of the action concerned; the other kinds have texts shared by
    // both actions.
    const reason = kind === 'error' ? failure : SAFETY_SETTINGS_TEXTS[kind];
    // These two kinds are announced in a toast as well as through the thrown error. The remaining
    // ones are left to the dialog.
    if (kind === 'blocked' || kind === 'server_error') push({ title: reason, tone: 'error' });
    throw new Error(reason);
  }

  // Replaces the description of a disabled button with the reason why it is disabled.
  const unlessBlocked = (desc: string) => (isBlocked ? SAFETY_SETTINGS_TEXTS.in_match : desc);
  return (
    <SettingsSection
      id="privacy"
      title="Privacy"
      desc="Safety captures for Webcam Play and crash reports."
      icon="shield"
    >
      <SettingsRow
        icon="shield"
        label="Safety captures"
        desc={SAFETY_CAPTURE_CONSENT.paragraphs.join(' ')}
        stack
      />
      <SettingsRow
        label="Status"
        desc={
          hasConsent
            ? 'Consent given. Webcam Play captures the match window.'
            : 'No consent. Webcam Play is unavailable until you give consent.'
        }
      >
        <TicketButton variant="outline" tone={hasConsent ? 'green' : 'gold'}>
          {hasConsent ? 'On' : 'Off'}
        </TicketButton>
      </SettingsRow>
      <SettingsRow label="Stored on this device" desc={captureStatsText(stats)} />
      <SettingsRow
        label="Send crash reports"
        desc="Sends an anonymous error report (app version, system, error text with your user name and folders removed) when the app crashes. Never linked to your account."
      >
        <SettingsSwitch
          label="Send crash reports"
          checked={crashReports}
          onChange={(enabled) => {
            // The state moves the switch at once; the call after it passes the choice on to the
            // crash reports module. Both are needed, since the state is only a copy.
            setCrashReports(enabled);
            setCrashReportsEnabled(enabled);
          }}
        />
      </SettingsRow>
      {!hasConsent && (
        <SettingsRow label="Give consent" desc="Review the notice and allow safety capture.">
          <button type="button" className="qlmr-btn" onClick={showSafetyConsent}>
            Give consent
          </button>
        </SettingsRow>
      )}
      <SettingsRow
        label="Delete all captures"
        desc={unlessBlocked('Removes every capture stored on this device.')}
      >
        <button
          type="button"
          className="qlmr-btn qlmr-btn--danger"
          disabled={isBlocked}
          onClick={() => setPending('delete')}
        >
          Delete all captures
        </button>
      </SettingsRow>
      {hasConsent && (
        <SettingsRow
          label="Withdraw consent"
          desc={unlessBlocked('Stops safety capture, deletes all captures and turns Webcam Play off.')}
        >
          <button
            type="button"
            className="qlmr-btn qlmr-btn--danger"
            disabled={isBlocked}
            onClick={() => setPending('withdraw')}
          >
            Withdraw consent
          </button>
        </SettingsRow>
      )}
      {pending && (
        <ConfirmDialog
          {...PRIVACY_DIALOG_TEXTS[pending]}
          message={`${PRIVACY_DIALOG_TEXTS[pending].message}${othersHaveCaptures() ? ` ${OTHERS_STAY}` : ''}`}
          busy={isBusy}
          error={error}
          onConfirm={() => void run(() => confirm(pending))}
          onCancel={close}
        />
      )}
    </SettingsSection>
  );
}
