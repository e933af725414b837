/*
 * Draws the evidence panel of a report and handles opening, closing, locking and deleting. Opening
 * a form obtains the key or takes the one kept for the visit, loads and decrypts the frames, and
 * turns their pictures into object URLs that `evidencePanel` draws. Key and panel are kept per
 * visit. Since requests can outlast what the viewer was looking at, handlers remember the panel or
 * its `look` and compare it after waiting. `putAway` releases the object URLs, so evidence on show
 * has to be removed through it.
 */
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { askFirst } from '#modules/kit/frame/questions';
import { button } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { type Message, message } from '#modules/kit/pieces/notices';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { Visit } from '#modules/organizer-hub/hub';
import { type AdminReport, REPORT_SIDES } from '#shared/api/admin-reports';
import type { RecipientKey } from '#shared/evidence/crypto';
import { html, type Markup } from '#shared/lib/markup';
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
 * Also the selector of the absence watch: input elsewhere on the page doesn't postpone the lock.
 */
const CLASS = 'qlmr-oh-evidence';

/** The evidence panel of the open report. */
interface Panel {
  shown: ShownEvidence | null;
  said: Message | null;
  /**
   * Keeps opening and deleting from overlapping. `putAway` doesn't reset it, so after closing the
   * panel stays busy until the pending request ends.
   */
  isBusy: boolean;
  /** The evidence is open, or is being opened again. */
  canClose: boolean;
  /** Replaced each time the evidence is closed, to recognise results that arrive later. */
  look: object;
}

const newPanel = (): Panel => ({ shown: null, said: null, isBusy: false, canClose: false, look: {} });

const own = kept((_: Visit) => ({
  /** Decrypts all evidence of the service, so it is forgotten as soon as the viewer leaves or is idle. */
  key: null as RecipientKey | null,
  // Does nothing until a key is kept, so it can be called without a check.
  stopWatching: () => {},
  panel: newPanel(),
}));

const UNABLE: Message = {
  tone: 'error',
  text: 'This browser cannot open evidence (the evidence module or WebCrypto is unavailable).',
};

const ABSENCES = {
  idle: 'Locked after 15 minutes idle. Enter the passphrase to open again.',
  hidden: 'Locked after the tab was hidden. Enter the passphrase to open again.',
};

/**
 * Object URLs keep their pictures in memory until they are revoked, so that comes before the map
 * is dropped. The new `look` makes an opening that is still running discard its result. The key
 * stays.
 */
function putAway(panel: Panel): void {
  for (const picture of panel.shown?.pictures.values() ?? []) URL.revokeObjectURL(picture);
  Object.assign(panel, { shown: null, canClose: false, look: {} });
}

/** Deletes the evidence of a report after a question. `reload` must reload the reports. */
export function deleteEvidence(
  visit: Visit,
  reportId: string,
  reload: (visit: Visit) => Promise<unknown>,
): void {
  const { panel } = own(visit);
  if (panel.isBusy) return;
  const question = {
    message: 'Delete the evidence for this report now? This cannot be undone.',
    yes: 'Delete evidence',
    danger: true,
  };
  askFirst(visit, question, async () => {
    // Checked again because the report may have been closed, or an opening started, while the
    // question was waiting.
    if (own(visit).panel !== panel || panel.isBusy) return;
    // The frames go before the request is sent, so they stay closed even if the deletion fails.
    putAway(panel);
    Object.assign(panel, { isBusy: true, said: { tone: 'neutral', text: 'Deleting…' } });
    const path = `/admin/reports/${encodeURIComponent(reportId)}/evidence`;
    const answer = await visit.frame.ask(visit.host.api('DELETE', path));
    panel.isBusy = false;
    if (!answer || own(visit).panel !== panel) return;
    panel.said = answer.ok
      ? { tone: 'neutral', text: 'Evidence deleted.' }
      : { tone: 'error', text: hubApiErrorText(answer, 'Could not delete the evidence') };
    if (answer.ok) await reload(visit);
  });
}

/**
 * The watch ends together with the key, so no lock message can appear later for a key that is
 * already gone.
 */
function forgetKey(visit: Visit): void {
  own(visit).stopWatching();
  own(visit).key = null;
}

/** Closes the evidence and forgets the key. */
export function leaveEvidence(visit: Visit): void {
  // A new panel, rather than a cleared one, lets the next report open evidence at once: the busy
  // flag of a pending request stays with the old panel.
  const evidence = own(visit);
  putAway(evidence.panel);
  evidence.panel = newPanel();
  forgetKey(visit);
}

/**
 * Runs from a timer or a document event and not from the handlers in `on`, so it asks for the
 * redraw itself.
 */
function lockEvidence(visit: Visit, text: string): void {
  const { panel } = own(visit);
  forgetKey(visit);
  putAway(panel);
  panel.said = { tone: 'notice', text };
  visit.frame.redraw();
}

function keepKey(visit: Visit, key: RecipientKey): void {
  const evidence = own(visit);
  // A former watch would otherwise keep running and lock the evidence on its own schedule.
  evidence.stopWatching();
  evidence.key = key;
  evidence.stopWatching = watchForAbsence(visit.frame.root, `.${CLASS}`, (why) =>
    lockEvidence(visit, ABSENCES[why]),
  );
}

/**
 * Rejected frames count too: a bundle with nothing but rejected frames still gives "Evidence
 * opened."
 */
function outcomeOf({ frames, sideErrors }: EvidenceReadResult): Message {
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
    async 'ad-ev-open'({ fields, empty, ...match }: ReportedMatch & Sent, visit) {
      const evidence = own(visit);
      const { panel, key: cached } = evidence;
      if (panel.isBusy || !evidenceSupported()) return;
      // Has to be read before `empty()` clears the form.
      const passPhrase = fields.text('passphrase');
      // `putAway` sets this to false. Restoring it keeps the close button available while evidence
      // is being reopened.
      const { canClose } = panel;
      empty();
      putAway(panel);
      Object.assign(panel, { isBusy: true, canClose, said: { tone: 'neutral', text: 'Opening…' } });
      // Taken after `putAway`, which replaces it; an earlier copy would never match.
      const { look } = panel;
      try {
        const key = cached ?? (await obtainEvidenceKey(visit.host, passPhrase));
        // If the report was left while the key was loading, keeping the key now would undo
        // `leaveEvidence`.
        if (evidence.panel !== panel) return;
        if (!cached) keepKey(visit, key);
        const opened = await openEvidence(visit.host, match, key);
        // Evidence that was closed, locked or left in the meantime has another `look`, and no
        // object URLs are created for it.
        if (panel.look === look) show(panel, opened);
      } catch (error) {
        if (panel.look !== look) return;
        putAway(panel);
        // Complaints are worded for the viewer; other errors get a general text.
        const text = error instanceof Complaint ? error.message : 'Could not open the evidence.';
        panel.said = { tone: 'error', text };
      } finally {
        // Also reached by the early returns above, so a discarded opening still frees the panel.
        panel.isBusy = false;
      }
    },
  },
  actions: {
    'ad-ev-close'(_, visit) {
      // The key and its watch remain, so the evidence can be reopened without the passphrase until
      // an absence.
      const { panel } = own(visit);
      putAway(panel);
      panel.said = { tone: 'neutral', text: 'Evidence closed.' };
    },
  },
});

export const evidenceEvents = on;

/**
 * Creates a URL for each frame with a picture; rejected frames have none. The map is keyed by the
 * frame objects themselves, so copies of them won't find their picture.
 */
function show(panel: Panel, opened: EvidenceReadResult): void {
  const pictures = new Map(
    opened.frames.flatMap((frame) =>
      frame.picture ? [[frame, URL.createObjectURL(new Blob([frame.picture], { type: 'image/jpeg' }))]] : [],
    ),
  );
  panel.shown = { ...opened, pictures };
  panel.canClose = true;
  panel.said = outcomeOf(opened);
}

/** `deletes` connects the delete button to its handler. */
export function evidencePanel(visit: Visit, report: AdminReport, deletes: Markup): Markup {
  const { shown, said, canClose } = own(visit).panel;
  const { id: reportId, gameId, reporter, reported } = report;
  // Travels with the form and comes back to `ad-ev-open` as its `ReportedMatch`.
  const match = { reportId, gameId, reporterId: reporter.id, reportedId: reported.id };
  return html`
    <section class="${CLASS}" data-key="evidence ${reportId}">
      <h4 class="qlmr-oh-evidence__title">Safety-capture evidence</h4>
      <p class="qlmr-oh-note">
        Decrypted in this browser only. Nothing is saved to disk, and closing the report deletes the evidence.
      </p>
      <div class="qlmr-oh-evidence__controls">
        <form${on.form('ad-ev-open', match)}>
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
          ${button('Open evidence', { look: 'primary', submits: true, disabled: !evidenceSupported() })}
        </form>
        ${canClose && button('Close evidence', { on: on.action('ad-ev-close') })}
        ${button('Delete evidence now', { accent: 'red', on: deletes })}
      </div>
      ${message(evidenceSupported() ? said : UNABLE)}
      ${shown && renderEvidence(shown, report)}
    </section>`;
}
