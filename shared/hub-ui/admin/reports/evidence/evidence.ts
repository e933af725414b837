/*
 * Lets an admin open the sealed evidence of a report with a passphrase, look at it and put it away
 * again. The form event obtains a key, has the bundles opened with it and turns the pictures into
 * object URLs, which evidencePanel draws from one state object per visit. The key outlives a
 * single look, so evidence can be closed and reopened without deriving it again, until
 * leaveEvidence or the absence watcher drops it. Since opening takes several awaits, each result
 * is stored only if the `look` it began with is still the current one.
 */
import { type AdminReport, REPORT_SIDES } from '#shared/api/admin-reports';
import type { RecipientKey } from '#shared/evidence/crypto';
import type { Visit } from '#shared/hub-ui/hub';
import { html, type Markup } from '#shared/lib/markup';
import { button, buttonRow } from '#shared/ui/kit/button';
import { textField } from '#shared/ui/kit/fields';
import { type Message, message } from '#shared/ui/kit/notices';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents, type Sent } from '#shared/ui/page-module/page-events';
import { watchForAbsence } from './absence';
import { evidenceSupported } from './evidence-tools';
import {
  Complaint,
  type EvidenceReadResult,
  obtainEvidenceKey,
  openEvidence,
  type ReportedMatch,
} from './open-evidence';
import { renderEvidence, type ShownEvidence } from './render-evidence';
import './evidence.css';

/**
 * Both the class of the drawn section and the selector handed to watchForAbsence, so the two have
 * to stay the same.
 */
const CLASS = 'qlmr-oh-evidence';

const own = kept((_: Visit) => ({
  /** Opens every frame that was sealed for this service, so it stays no longer than somebody looks at them. */
  key: null as RecipientKey | null,
  shown: null as ShownEvidence | null,
  said: null as Message | null,
  isBusy: false,
  // Does nothing until keepKey puts a real one here, so leaveEvidence can call it without asking
  // whether a watch is running.
  stopWatching: () => {},
  /** Another one whenever everything is put away, so that what comes late isn't shown. */
  look: {},
}));

const UNABLE: Message = {
  tone: 'error',
  text: 'This browser cannot open evidence (the evidence module or WebCrypto is unavailable).',
};

/**
 * Keyed by the reason that watchForAbsence passes on, which keepKey uses to look up the text.
 */
const ABSENCES = {
  idle: 'Locked after 15 minutes idle. Enter the passphrase to open again.',
  hidden: 'Locked after the tab was hidden. Enter the passphrase to open again.',
};

function putAway(visit: Visit): void {
  const evidence = own(visit);
  // An object URL keeps its picture in memory until it is revoked. This has to happen before
  // `shown` is cleared, as the URLs are held there.
  for (const picture of evidence.shown?.pictures.values() ?? []) URL.revokeObjectURL(picture);
  evidence.shown = null;
  evidence.look = {};
}

/** Nobody goes on looking at what is being deleted. */
export async function deleteEvidence(visit: Visit, reportId: string): Promise<ApiResult> {
  const evidence = own(visit);
  // This also outdates an openEvidence that is still under way. Its `finally` then leaves isBusy
  // alone, which is why the flag is cleared here. The key stays, unlike in leaveEvidence.
  putAway(visit);
  Object.assign(evidence, { isBusy: false, said: { tone: 'neutral', text: 'Deleting…' } });
  const answer = await visit.host.api('DELETE', `/admin/reports/${encodeURIComponent(reportId)}/evidence`);
  evidence.said = null;
  return answer;
}

/** Puts everything away and forgets the key. */
export function leaveEvidence(visit: Visit): void {
  const evidence = own(visit);
  putAway(visit);
  evidence.stopWatching();
  Object.assign(evidence, { key: null, said: null, isBusy: false });
}

function lockEvidence(visit: Visit, text: string): void {
  leaveEvidence(visit);
  // Set after leaveEvidence, which clears `said` and would wipe the text. The call comes from the
  // watcher and not from a page event, so the redraw is asked for here.
  own(visit).said = { tone: 'notice', text };
  visit.frame.redraw();
}

function keepKey(visit: Visit, key: RecipientKey): void {
  const evidence = own(visit);
  // Ends an earlier watch first; otherwise its function would be overwritten and could no longer
  // be stopped.
  evidence.stopWatching();
  evidence.key = key;
  evidence.stopWatching = watchForAbsence(visit.frame.root, `.${CLASS}`, (why) =>
    lockEvidence(visit, ABSENCES[why]),
  );
}

function outcomeOf({ frames, sideErrors }: EvidenceReadResult): Message {
  // Counts the sides with an error. With an error for the reporter only, it is 1, and the frames
  // of the other side are still shown beside the notice.
  const failed = REPORT_SIDES.filter((side) => sideErrors[side]).length;
  if (failed === 2) return { tone: 'error', text: 'Could not load the evidence for either side.' };
  if (failed === 1) return { tone: 'notice', text: 'Evidence opened, but one side could not be loaded.' };
  return {
    tone: 'neutral',
    text: frames.length > 0 ? 'Evidence opened.' : 'No frames were uploaded for this report.',
  };
}

const on = pageEvents<Visit>()({
  forms: {
    async openEvidence({ fields, empty, ...match }: ReportedMatch & Sent, visit) {
      const evidence = own(visit);
      if (evidence.isBusy || !evidenceSupported()) return;
      // Read before empty() is called and kept in a local variable only, so the state never holds
      // the passphrase.
      const passPhrase = fields.text('passphrase');
      empty();
      putAway(visit);
      // Taken after putAway, which has just made a new one. Taken before it, the look would be
      // outdated at once and no result would ever be shown.
      const { look } = evidence;
      const isCurrent = () => visit.frame.isOpen && evidence.look === look;
      Object.assign(evidence, { isBusy: true, said: { tone: 'neutral', text: 'Opening…' } });
      try {
        // With a key already held, the typed passphrase isn't used at all.
        const key = evidence.key ?? (await obtainEvidenceKey(visit.host, passPhrase));
        // Without this check, a key that arrives after leaveEvidence would be stored again, and a
        // new watch started, for a panel nobody has open.
        if (!isCurrent()) return;
        if (!evidence.key) keepKey(visit, key);
        const opened = await openEvidence(visit.host, match, key);
        if (isCurrent()) show(visit, opened);
      } catch (error) {
        if (!isCurrent()) return;
        // Only a Complaint carries a message meant for the viewer; other errors get the general
        // text.
        const text = error instanceof Complaint ? error.message : 'Could not open the evidence.';
        evidence.said = { tone: 'error', text };
      } finally {
        // An outdated run must not touch the flag, since it may by now belong to a newer one.
        if (isCurrent()) evidence.isBusy = false;
      }
    },
  },
  actions: {
    closeEvidence(_, visit) {
      putAway(visit);
      own(visit).said = { tone: 'neutral', text: 'Evidence closed.' };
    },
  },
});

export const evidenceEvents = on;

function show(visit: Visit, opened: EvidenceReadResult): void {
  const evidence = own(visit);
  // Keyed by the frame object itself, so a look-up needs the very objects in opened.frames and not
  // copies. Rejected frames have no picture and get no entry: 5 frames with 2 rejected make 3
  // URLs.
  const pictures = new Map(
    opened.frames.flatMap((frame) =>
      frame.picture ? [[frame, URL.createObjectURL(new Blob([frame.picture], { type: 'image/jpeg' }))]] : [],
    ),
  );
  evidence.shown = { ...opened, pictures };
  evidence.said = outcomeOf(opened);
}

/** `deletes` leads to what deletes the evidence. */
export function evidencePanel(visit: Visit, report: AdminReport, deletes: Markup): Markup {
  const { shown, said } = own(visit);
  const { id: reportId, gameId, reporter, reported } = report;
  // Travels with the form and comes back to openEvidence as `match`, next to the sent fields.
  const match = { reportId, gameId, reporterId: reporter.id, reportedId: reported.id };
  return html`
    <section class="${CLASS}" data-key="evidence ${reportId}">
      <h4 class="qlmr-oh-evidence__title">Safety-capture evidence</h4>
      <p class="qlmr-oh-note">
        Decrypted in this browser only. Nothing is saved to disk, and closing the report deletes the evidence.
      </p>
      <form class="qlmr-oh-evidence__form"${on.form('openEvidence', match)}>
        ${textField({
          name: 'passphrase',
          label: 'Evidence passphrase',
          type: 'password',
          control: {
            autocomplete: 'off',
            spellcheck: 'false',
            maxlength: 200,
            disabled: !evidenceSupported(),
          },
        })}
        ${buttonRow(
          button('Open evidence', { look: 'primary', submits: true, disabled: !evidenceSupported() }),
          shown && button('Close evidence', { on: on.action('closeEvidence') }),
          button('Delete evidence now', { accent: 'red', on: deletes }),
        )}
      </form>
      ${message(evidenceSupported() ? said : UNABLE)}
      ${shown && renderEvidence(shown, report)}
    </section>`;
}
