/*
 * Lists the registrations of one event and lets staff filter them, change their status, approve
 * pending ones together and add walk-ins. load fetches the list into the state kept by signUps,
 * and the panel is drawn from it. Status changes are sent one by one and then written into that
 * list and the event's counts by setStatus, without a reload. Adding a walk-in does reload the
 * list. While "Approve all" runs, its progress in run disables the other buttons that change
 * registrations.
 */
import { isBusy, outcome, say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { askFirst } from '#modules/kit/frame/questions';
import { shopPath } from '#modules/kit/frame/shop-path';
import { type ButtonOptions, button, buttonRow } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { empty, failed, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { row } from '#modules/kit/pieces/row';
import { change, hubApiErrorText } from '#modules/organizer-hub/change';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { relativeTimeShort } from '#modules/organizer-hub/hub-texts';
import { type RegistrationRow, type RegistrationStatus, RegistrationsAnswer } from '#shared/api/shop-events';
import { REGISTRATION_TRANSITIONS } from '#shared/events/registration-transitions';
import { updateItem } from '#shared/lib/lists';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { isOneOf, ownValue } from '#shared/lib/records';
import { countText, cutText } from '#shared/lib/texts';
import { backToEvents } from './back-to-events';
import './events.css';

/**
 * Names the place where this section's messages are shown, and is also passed along with the
 * request for the list.
 */
const REGISTRATIONS = 'registrations';
/**
 * Separate from REGISTRATIONS, so that only the walk-in form shows as busy while one is added.
 */
const WALK_IN = 'walk-in';

/** Maximum number of registrations that "Approve all" approves at once. */
const APPROVE_ALL_MAX = 200;
/**
 * Both limits apply twice: as maxlength on the field, and by cutting the text before it is sent.
 */
const NAME_MAX = 120;
const NOTE_MAX = 500;

/** In the order of the filter. */
const REGISTRATION_STATUS_LABELS: Readonly<Record<RegistrationStatus, string>> = {
  pending: 'Pending',
  approved: 'Approved',
  waitlisted: 'Waitlisted',
  checked_in: 'Checked in',
  declined: 'Declined',
};
/**
 * The order of the keys is the order of the filter buttons, with "All" first.
 */
const REGISTRATION_FILTERS = { all: 'All', ...REGISTRATION_STATUS_LABELS };
type Filter = keyof typeof REGISTRATION_FILTERS;

/** The buttons that change the status of a registration. */
const STEPS = [
  { next: 'approved', label: 'Approve', look: { look: 'primary' } },
  { next: 'waitlisted', label: 'Waitlist', look: {} },
  { next: 'declined', label: 'Decline', look: { accent: 'orange' } },
  { next: 'checked_in', label: 'Check In', look: { accent: 'cyan' } },
] as const satisfies readonly { next: RegistrationStatus; label: string; look: ButtonOptions }[];

/**
 * A list of null means not loaded yet, which is drawn as a skeleton or an error. An empty array is
 * a loaded list without registrations.
 */
const signUps = kept((_: ShopVisit) => ({
  list: null as RegistrationRow[] | null,
  error: '',
  filter: 'all' as Filter,
  /** Progress of "Approve all"; null when it isn't running. */
  run: null as { done: number; total: number } | null,
}));

/**
 * Without an id this is the path of the whole list, with an id that of one registration, as in
 * /shops/s1/events/e1/registrations/r0.
 */
function pathOf({ shop, place }: ShopVisit, ...id: readonly string[]): string {
  return shopPath(shop.id, 'events', place.id, 'registrations', ...id);
}

/**
 * Gives each registration its own place, so a running change disables the buttons of that row
 * only.
 */
function placeOf({ id }: { id: string }): string {
  return `registration ${id}`;
}

/** Also updates the event's counts in the hub's record. */
function setStatus(visit: ShopVisit, id: string, status: RegistrationStatus): void {
  const own = signUps(visit);
  const list = updateItem(own.list ?? [], id, { status });
  own.list = list;
  const event = visit.record.events.find((one) => one.id === visit.place.id);
  // Counts the updated list afresh instead of adding and subtracting. With three pending and one
  // approved, approving one gives two of each. Setting the same status again changes nothing.
  const countOf = (wanted: RegistrationStatus) => list.filter((one) => one.status === wanted).length;
  // The list above is updated even if the hub's record doesn't contain this event; only the counts
  // are skipped.
  if (!event) return;
  event.counts = {
    ...event.counts,
    pending: countOf('pending'),
    approved: countOf('approved'),
    waitlisted: countOf('waitlisted'),
    checked_in: countOf('checked_in'),
  };
}

/**
 * Used by both load and registrationsPanel, so that a viewer who is refused the list also causes
 * no request for it.
 */
function isDenied({ place, shop }: ShopVisit): boolean {
  return place.id === '' || !shopAllows(shop, 'registrations.manage');
}

async function load(visit: ShopVisit): Promise<void> {
  if (isDenied(visit)) return;
  const own = signUps(visit);
  // Clears the error of an earlier try, so "Try Again" shows the skeleton while the new request
  // runs.
  own.error = '';
  const answer = await visit.frame.ask(visit.host.api('GET', pathOf(visit)), REGISTRATIONS);
  // Without an answer, the list stays as it was.
  if (!answer) return;
  const found = broughtBy(answer, RegistrationsAnswer);
  if (found) own.list = found.registrations;
  else own.error = hubApiErrorText(answer, 'Could not load registrations');
}

const on = pageEvents<ShopVisit>()({
  actions: {
    'reg-retry': (_, visit) => load(visit),

    'reg-filter'({ filter }: { filter: Filter }, visit) {
      // Only changes what is drawn. The counts and "Approve All" still work on the whole list.
      signUps(visit).filter = filter;
    },

    'reg-set': change<{ id: string; status: RegistrationStatus }>({
      place: placeOf,
      saidIn: REGISTRATIONS,
      send: ({ id, status }, visit) => visit.host.api('PATCH', pathOf(visit, id), { status }),
      failure: 'Could not update that registration',
      reloads: false,
      // Since nothing is reloaded, this is what moves the row to its new status on the page.
      done: (_, visit, { id, status }) => setStatus(visit, id, status),
    }),

    'reg-approve-all': (_, visit) => approveAll(visit),
  },
  forms: {
    'reg-walkin': change<Sent>({
      place: WALK_IN,
      saidIn: REGISTRATIONS,
      send({ fields }, visit) {
        const name = fields.text('displayName').trim();
        const note = fields.text('note').trim();
        // Names are trimmed first, so one of only spaces is refused here too, and no request is
        // sent.
        if (name === '') return new Problem('displayName', 'Enter a name for the walk-in.');
        // A note is included only if it has text; otherwise the key is absent from the request.
        return visit.host.api('POST', pathOf(visit), {
          displayName: cutText(name, NAME_MAX),
          ...(note !== '' && { note: cutText(note, NOTE_MAX) }),
        });
      },
      failure: 'Could not add the walk-in',
      done(_, __, { fields, empty }) {
        // Must be read before empty() clears the form, or the message would have no name.
        const name = fields.text('displayName').trim();
        empty();
        return `Added ${name}.`;
      },
      reloads: load,
    }),
  },
});

function approveAll(visit: ShopVisit): void {
  const { list, run } = signUps(visit);
  // A snapshot of what the user is asked about. With 250 pending, the question and the run cover
  // the first 200, and the other 50 stay pending for another round.
  const pending = list?.filter(({ status }) => status === 'pending').slice(0, APPROVE_ALL_MAX) ?? [];
  // Prevents a second run beside the first, and a question about no registrations.
  if (run || pending.length === 0) return;
  const message = `Approve all ${pending.length} pending registrations?`;
  askFirst(visit, { message, yes: 'Approve all' }, async () => {
    // Reload the list first: others may have declined some of them since.
    await load(visit);
    // Read again because load puts a new array into the state; the outer list is the one from
    // before the question.
    const { list } = signUps(visit);
    // Keeps only registrations that were in the question and are still pending. Ones that arrived
    // since then are left out, as the user hasn't agreed to them.
    const isPending = ({ id }: RegistrationRow) => list?.find((one) => one.id === id)?.status === 'pending';
    // Not awaited: the question is finished, and the panel shows the progress from here on.
    void approve(visit, pending.filter(isPending));
  });
}

async function approve(visit: ShopVisit, pending: readonly RegistrationRow[]): Promise<void> {
  const own = signUps(visit);
  const total = pending.length;
  say(visit, REGISTRATIONS, null);
  // Sends one request at a time, so that it can stop at the first refusal. The index equals the
  // number already approved, which is why it serves as done.
  for (const [done, { id }] of pending.entries()) {
    own.run = { done, total };
    const request = visit.host.api('PATCH', pathOf(visit, id), { status: 'approved' });
    const answer = await visit.frame.ask(request);
    if (!answer) return;
    // If the third of five is refused, done is 2 and the text begins "Approved 2 of 5". The two
    // stay approved, and the last two are not sent.
    if (!answer.ok) {
      own.run = null;
      const error = hubApiErrorText(answer, 'Could not approve a registration');
      say(visit, REGISTRATIONS, {
        tone: 'error',
        text: `Approved ${done} of ${total}, then stopped: ${error}`,
      });
      return;
    }
    // Done after each success, not at the end, so the rows and counts are right even if a later
    // request is refused.
    setStatus(visit, id, 'approved');
  }
  own.run = null;
  say(visit, REGISTRATIONS, { tone: 'neutral', text: `Approved ${countText(total, 'registration')}.` });
}

function registrationsPanel(visit: ShopVisit): Markup {
  const { list, error, filter, run } = signUps(visit);
  // Comes before the check for a list, because load fetches nothing for this viewer and the
  // skeleton would never go away.
  if (isDenied(visit)) {
    return empty('Your role can not manage registrations for this shop.', { title: 'Registrations' });
  }
  if (!list) {
    return error
      ? failed(html`<b>Could not load registrations</b><br>${error}`, on.action('reg-retry'), 'Try Again')
      : skeleton({ label: 'Loading registrations…' });
  }
  const event = visit.record.events.find(({ id }) => id === visit.place.id);
  // Counts the whole list, not just the rows shown, so the numbers on the filter buttons don't
  // depend on the chosen filter.
  const countOf = (status: Filter) =>
    status === 'all' ? list.length : list.filter((one) => one.status === status).length;
  const pending = countOf('pending');
  const shown = list.filter(({ status }) => filter === 'all' || status === filter);
  return panel(
    {
      title: `Registrations · ${event?.title || 'Event'}`,
      padding: 'none',
      actions:
        pending > 0 &&
        button(`Approve All (${pending})`, {
          look: 'primary',
          on: on.action('reg-approve-all'),
          disabled: run !== null,
        }),
    },
    html`
      <div class="qlmr-oh-notices">
        <div class="qlmr-oh-chips" role="group" aria-label="Filter registrations">
          ${(Object.keys(REGISTRATION_FILTERS) as Filter[]).map((status) => {
            const state = attributes({ 'aria-pressed': String(status === filter) });
            return button(`${REGISTRATION_FILTERS[status]} ${countOf(status)}`, {
              size: 'sm',
              on: html`${on.action('reg-filter', { filter: status })}${state}`,
            });
          })}
        </div>
        ${run && html`<p class="qlmr-oh-note" role="status">Approving ${run.done} of ${run.total}…</p>`}
        ${drawWalkIn(visit)}
      </div>
      ${shown.map((one) => drawRow(visit, one))}
      ${shown.length === 0 && empty('No registrations here.')}`,
  );
}

function drawWalkIn(visit: ShopVisit): Markup {
  // Changes the button's text while a walk-in is being added. The button is also disabled during
  // "Approve all", so that adding one can't reload the list in the middle of the run.
  const isAdding = isBusy(visit, WALK_IN);
  return html`
    <form class="qlmr-oh-walk-in" aria-label="Add walk-in" novalidate${on.form('reg-walkin')}>
      <h3>Add walk-in</h3>
      ${textField({ name: 'displayName', label: 'Name', control: { maxlength: NAME_MAX, autocomplete: 'off' } })}
      ${textField({ name: 'note', label: 'Note', note: 'optional', control: { maxlength: NOTE_MAX } })}
      ${button(isAdding ? 'Adding…' : 'Add Walk-in', { submits: true, disabled: isAdding || signUps(visit).run !== null })}
    </form>`;
}

function drawRow(visit: ShopVisit, one: RegistrationRow): Markup {
  const { id, displayName, status, createdAt } = one;
  // A row rests during its own change, and all rows rest while "Approve all" runs, so that no
  // registration is changed from two sides.
  const disabled = isBusy(visit, placeOf(one)) || signUps(visit).run !== null;
  // REGISTRATION_TRANSITIONS lists, for each target status, the statuses it can be reached from. A
  // pending registration gets Approve, Waitlist and Decline, but not Check In. A target without an
  // entry gets no button.
  const steps = STEPS.filter(({ next }) => isOneOf<string>(REGISTRATION_TRANSITIONS[next] ?? [], status));
  return row({
    key: id,
    title: hostRules.displayPlayerName(displayName) || 'Guest',
    meta: relativeTimeShort(createdAt),
    badges: hubChip(
      ownValue(REGISTRATION_STATUS_LABELS, status) ?? 'Unknown status',
      status === 'pending' ? 'warn' : 'status',
    ),
    action: buttonRow(
      ...steps.map(({ next, label, look }) =>
        button(label, { size: 'sm', ...look, disabled, on: on.action('reg-set', { id, status: next }) }),
      ),
    ),
  });
}

/**
 * The outcome is drawn outside the panel, so messages also show while the list is missing or has
 * failed to load.
 */
export const registrations: Section = {
  draw: (visit) => html`
    ${backToEvents()}
    ${outcome(visit, REGISTRATIONS)}
    ${registrationsPanel(visit)}`,
  on: [on],
  load,
};
