/*
 * Turns opened evidence into markup: a column of frames for each player, then the chat and the
 * game events. The host's `evidenceTimeline` divides the frames by side, and each frame finds its
 * image through the `pictures` map. Nothing here loads or decrypts, and the object URLs must stay
 * valid for as long as the markup is shown.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import {
  type AdminReport,
  type EvidenceContext,
  REPORT_SIDES,
  type ReportSide,
} from '#shared/api/admin-reports';
import { EVIDENCE_PARTY_LABELS } from '#shared/evidence/evidence-badges';
import { localDateTimeText } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { excerpt } from '#shared/lib/texts';
import { evidenceTools } from './evidence-tools';
import type { EvidenceReadResult } from './open-evidence';
import type { EvidenceFrame } from './read-evidence';

const EVIDENCE_EVENT_DATA_MAX = 240;

export interface ShownEvidence extends EvidenceReadResult {
  /** Object URLs of the pictures. */
  pictures: ReadonlyMap<EvidenceFrame, string>;
}

/** The frames of both players side by side, with the chat and events of the match. */
export function renderEvidence(shown: ShownEvidence, report: AdminReport): Markup {
  const { frames, context } = shown;
  // The frames in the timeline must be the same objects as in `frames`, because `pictures` is
  // looked up by identity. A copy would be drawn as rejected.
  const timeline = evidenceTools().evidenceTimeline(frames);
  return html`
    <div class="qlmr-oh-evidence__sides" role="group" aria-label="Frames" tabindex="0">
      ${REPORT_SIDES.map((side) => renderEvidenceSide(shown, report, side, timeline[side]))}
    </div>
    ${renderEvidenceChat(context)}
    ${renderEvidenceEvents(context)}`;
}

function renderEvidenceSide(
  { sideErrors, pictures }: ShownEvidence,
  report: AdminReport,
  side: ReportSide,
  frames: readonly EvidenceFrame[],
): Markup {
  const label = EVIDENCE_PARTY_LABELS[side];
  // An empty text means that loading didn't fail. After a failure "No frames." is left out, since
  // it would suggest that the player uploaded nothing.
  const failure = sideErrors[side];
  return html`
    <section>
      <h5 class="qlmr-oh-evidence__title">${label}: ${hostRules.displayPlayerName(report[side].displayName) || label}</h5>
      ${failure && html`<p role="alert">Evidence could not be loaded (${failure})</p>`}
      ${!failure && frames.length === 0 && html`<p class="qlmr-oh-note">No frames.</p>`}
      ${frames.map((frame) => renderEvidenceFrame(frame, pictures.get(frame)))}
    </section>`;
}

function renderEvidenceFrame(
  { seq, capturedAt, label, status, reason }: EvidenceFrame,
  picture?: string,
): Markup {
  // A missing picture is what marks a rejection here, not the status, so the badge is reached just
  // by frames that can be drawn.
  if (!picture) {
    return html`<figure><figcaption>Frame rejected (${reason || 'invalid'})</figcaption></figure>`;
  }
  const badge = evidenceTools().evidenceBadge(status);
  return html`
    <figure>
      <img src="${picture}" alt="Captured frame ${seq}" draggable="false" loading="lazy" decoding="async">
      <figcaption>${localDateTimeText(capturedAt)} ${label} ${hubChip(badge.label, badge.tone)}</figcaption>
    </figure>`;
}

function renderEvidenceChat({ chat }: EvidenceContext): Markup {
  return html`
    <h5 class="qlmr-oh-evidence__title">Chat</h5>
    ${chat.length === 0 && html`<p class="qlmr-oh-note">No chat captured.</p>`}
    <ul class="qlmr-oh-evidence__lines" tabindex="0">
      ${chat.map(
        ({ displayName, createdAt, text }) => html`
          <li><b>${hostRules.displayPlayerName(displayName) || 'Player'}</b> ${localDateTimeText(createdAt)} ${text}</li>`,
      )}
    </ul>`;
}

function renderEvidenceEvents({ events, eventsTruncated, players }: EvidenceContext): Markup {
  const names = new Map(players.map(({ id, displayName }) => [id, hostRules.displayPlayerName(displayName)]));
  // The turn is compared with undefined so that turn 0 still appears, as "turn 0". Missing data is
  // written as null, because `JSON.stringify` returns undefined rather than a text for undefined.
  // The JSON is shortened, as its size is not bounded here.
  const lines = events.map(({ timestamp, eventType, turnNumber, phase, playerId, data }) => {
    return [
      localDateTimeText(timestamp),
      eventType,
      turnNumber !== undefined && `turn ${turnNumber}`,
      phase,
      names.get(playerId ?? ''),
      excerpt(JSON.stringify(data ?? null), EVIDENCE_EVENT_DATA_MAX),
    ];
  });
  // Absent parts are filtered out before joining, so an event without a phase or a known player
  // leaves no doubled separator.
  return html`
    <h5 class="qlmr-oh-evidence__title">Game events</h5>
    ${eventsTruncated && html`<p class="qlmr-oh-note">Long game: showing only the latest ${events.length} events.</p>`}
    ${events.length === 0 && html`<p class="qlmr-oh-note">No events recorded.</p>`}
    <ul class="qlmr-oh-evidence__lines" tabindex="0">
      ${lines.map((parts) => html`<li>${parts.filter(Boolean).join(' · ')}</li>`)}
    </ul>`;
}
