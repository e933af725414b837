/*
 * Shows the form for reporting a player and carries the report through to its end. The dialog
 * holds the input, while `useReport` holds the progress, the error and the outcome. `send` checks
 * the reason, submits the report, uploads evidence if the answer asks for it, and only then sets
 * the outcome that replaces the form.
 */
import { useState } from 'react';
import { requiredAreasFor } from '#shared/camera/required-areas';
import type { GameType } from '#shared/games/game-types';
import {
  isReportCategory,
  REPORT_CATEGORIES,
  REPORT_CATEGORY_LABELS,
  REPORT_DETAILS_MAX,
  type ReportCategory,
} from '#shared/support/reports';
import { Field } from '../../core/kit/fields/field';
import { SelectField } from '../../core/kit/fields/select-field';
import { FormDialog } from '../../core/kit/overlays/form-dialog';
import { PlayerLink } from '../../players/player-link';
import { uploadEvidence } from '../evidence/upload-evidence';
import { AlreadyReportedError, submitPlayerReport } from './report-player';
import { ReportSent } from './report-sent';
import './report.css';

/**
 * The first option has an empty value, which matches the initial state of `reason`, so the select
 * starts without a category.
 */
const REASON_OPTIONS = [
  { value: '', label: 'Select a reason...' },
  ...REPORT_CATEGORIES.map((value) => ({ value, label: REPORT_CATEGORY_LABELS[value] })),
] as const;

/**
 * The keys are also the states of `progress` in `useReport`. Every state except "writing" makes
 * the form busy, so a new key needs a label here and counts as busy.
 */
const SUBMIT_LABELS = {
  writing: 'Submit Report',
  sending: 'Submitting...',
  'sending evidence': 'Sending evidence…',
} as const;

const SENT = {
  title: 'Report Submitted',
  text: "Thank you for your report. We'll review it shortly.",
} as const;
/**
 * Shown as an outcome and not as an error, because trying again would lead to the same answer.
 */
const SENT_BEFORE = {
  title: 'Already Reported',
  text: 'You have already reported this player for this game. We will review it shortly.',
} as const;

export interface ReportPlayerDialogProps {
  reporterId: string;
  reportedId: string;
  reportedName: string;
  /** The id of the match record to which the report belongs. */
  gameId?: string;
  gameType?: GameType;
  /** The reported player hasn't confirmed that their camera shows the required areas. */
  cameraUnconfirmed?: boolean;
  onClose: () => void;
}

export function ReportPlayerDialog(props: ReportPlayerDialogProps) {
  const { reportedId, reportedName, gameType, cameraUnconfirmed = false, onClose } = props;
  // Holds "" until a category is chosen. `send` rejects that value, so the submit button needn't
  // be disabled for it.
  const [reason, setReason] = useState<ReportCategory | ''>('');
  const [details, setDetails] = useState('');
  const { progress, error, outcome, send } = useReport(props);
  // An empty string is falsy, so the hint disappears unless the camera areas are unconfirmed.
  const reminder = cameraAreasReminder(gameType);

  return (
    <FormDialog
      title="Report Player"
      submitLabel={SUBMIT_LABELS[progress]}
      isBusy={progress !== 'writing'}
      closesFreely
      isNarrow
      danger
      className="qlmr-report"
      error={error}
      outcome={
        outcome && (
          <ReportSent title={outcome.title} onClose={onClose}>
            {outcome.text}
          </ReportSent>
        )
      }
      onSubmit={() => void send(reason, details.trim())}
      onClose={onClose}
    >
      <p>
        Reporting: <PlayerLink playerId={reportedId} displayName={reportedName} liveSession />
      </p>
      <SelectField
        label="Reason"
        name="reason"
        options={REASON_OPTIONS}
        value={reason}
        onChange={setReason}
        hint={
          (cameraUnconfirmed || reminder) && (
            <>
              {cameraUnconfirmed && <strong>This player didn't confirm their camera areas</strong>}
              {reminder}
            </>
          )
        }
      />
      <Field label="Details (optional)" note={`${details.length}/${REPORT_DETAILS_MAX}`}>
        {(control) => (
          <textarea
            {...control}
            name="details"
            rows={3}
            maxLength={REPORT_DETAILS_MAX}
            placeholder="Describe what happened..."
            value={details}
            onChange={({ target }) => setDetails(target.value)}
          />
        )}
      </Field>
    </FormDialog>
  );
}

/** Lists the areas that the camera must show. "" for games that aren't played over webcams. */
function cameraAreasReminder(gameType: GameType | undefined): string {
  // Also called without a game type. An empty list of areas gives "", and two areas A and B end
  // the sentence with "A, B".
  const areas = requiredAreasFor(gameType).map(({ label }) => label);
  return areas.length > 0 ? `${REPORT_CATEGORY_LABELS.camera_areas} means any of: ${areas.join(', ')}.` : '';
}

/** Sends the report and then, if the service requests it, uploads the captures of the match. */
function useReport({ reporterId, reportedId, gameId }: ReportPlayerDialogProps) {
  // Goes from "writing" to "sending", on to "sending evidence" if evidence is wanted, and back to
  // "writing" at the end.
  const [progress, setProgress] = useState<keyof typeof SUBMIT_LABELS>('writing');
  const [error, setError] = useState<string | null>(null);
  const [outcome, setOutcome] = useState<typeof SENT | typeof SENT_BEFORE | null>(null);

  async function send(reason: string, details: string): Promise<void> {
    // Returns before the progress changes, so the form stays editable and no request is sent.
    if (!isReportCategory(reason)) return setError('Please select a reason');
    // Removes the message of an earlier attempt, which would otherwise stay visible during this
    // one.
    setError(null);
    setProgress('sending');
    try {
      // `gameId` and `description` are left out if they are empty. Details of three spaces arrive
      // here trimmed to "", so the request has no description.
      const { evidenceRequestId } = await submitPlayerReport({
        reporterId,
        reportedId,
        reason,
        ...(gameId && { gameId }),
        ...(details && { description: details }),
      });
      // Both ids are needed: the request id names where the frames go, and the game id names which
      // frames to take. A report without a match skips the upload even if the service asks for
      // one.
      if (evidenceRequestId && gameId) {
        setProgress('sending evidence');
        // If this fails, the next run of `pollEvidenceRequests` tries again.
        await uploadEvidence(evidenceRequestId, gameId);
      }
      // Reached whatever outcome `uploadEvidence` returns, since the report itself has been
      // accepted by then.
      setOutcome(SENT);
    } catch (failure) {
      if (failure instanceof AlreadyReportedError) setOutcome(SENT_BEFORE);
      else setError('Failed to submit report. Please try again.');
    }
    // Runs after success and failure alike, because the `catch` above handles both kinds of error.
    // After a failure, this lets the player submit again.
    setProgress('writing');
  }

  return { progress, error, outcome, send };
}
