/*
 * Lists automatic mutes that wait for a moderator, who approves or dismisses each one. Both
 * buttons use the same kind of decision: it finds the review in the loaded list to word the
 * question, then posts the answer. If somebody else was faster, the list is loaded again, so the
 * row shows that outcome and loses its buttons.
 */
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { empty } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { decision, verdict } from '#modules/organizer-hub/admin/decision';
import { denySection, loadSection, whenLoaded } from '#modules/organizer-hub/admin/loading';
import { hubPlayerLinkHtml } from '#modules/organizer-hub/admin/pieces';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { type ChipKind, hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import { type MuteReview, MuteReviewsAnswer } from '#shared/api/admin-mute-reviews';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { pluralWord } from '#shared/lib/texts';

const own = kept((_: Visit) => ({ reviews: null as MuteReview[] | null }));

const MUTE_REVIEW_STATUS_LABELS: Readonly<Record<string, { label: string; tone: ChipKind }>> = {
  PENDING: { label: 'Pending', tone: 'warn' },
  APPROVED: { label: 'Approved', tone: 'ok' },
  DISMISSED: { label: 'Dismissed', tone: 'closed' },
};

/**
 * Minutes per unit: 1440, 60 and 1. The order must stay from large to small, because the first
 * unit that fits is taken.
 */
const UNITS = [
  [DAY_MS / MINUTE_MS, 'day'],
  [HOUR_MS / MINUTE_MS, 'hour'],
  [1, 'minute'],
] as const;

/** Uses the largest unit that gives a whole number. Null is a permanent mute. */
export function muteDurationText(minutes: number | null): string {
  if (minutes === null) return 'Lifetime';
  // 2880 is 2 × 1440 and gives days. 1500 leaves 60 when divided by 1440, but is 25 × 60 and gives
  // hours. The lower bound matters for 0, which every unit divides: it would otherwise be counted
  // in days, but now falls through to minutes.
  const [size, unit] = UNITS.find(([size]) => minutes >= size && minutes % size === 0) ?? [1, 'minute'];
  const count = minutes / size;
  return `${count} ${pluralWord(count, unit, `${unit}s`)}`;
}

/**
 * Decides both the number in the panel's title and which rows have buttons, so the two agree.
 */
const isPending = ({ status }: MuteReview) => status === 'PENDING';

async function loadReviews(visit: Visit): Promise<void> {
  const answer = await loadSection(visit, '/admin/mute-reviews', {
    schema: MuteReviewsAnswer,
    failure: 'Could not load the mute reviews',
  });
  // Without a usable answer the old reviews stay, and whenLoaded puts the error above them.
  if (answer) own(visit).reviews = answer.reviews;
}

interface Answers {
  /**
   * Serves as the last part of the request path and as the verb in the error text, so it must stay
   * a word that fits both.
   */
  what: 'approve' | 'dismiss';
  yes: string;
  done: string;
  /**
   * Gets the player's name and the proposed length in lower case. A question may ignore the
   * length, as the one for dismissing does.
   */
  question(name: string, length: string): string;
}

/**
 * Builds one of the two decisions, which differ only in their words and the end of the path.
 */
const decides = ({ what, yes, done, question }: Answers) =>
  decision<{ id: string }>({
    ask({ id }, visit) {
      // Only the id comes with the button. The rest is looked up when the question is asked, so it
      // matches the list as last loaded.
      const review = own(visit).reviews?.find((one) => one.id === id);
      // The review may have gone from the list, and then there is nothing to ask about.
      if (!review) return null;
      const name = review.displayName ? hostRules.displayPlayerName(review.displayName) : 'this player';
      // The text stands inside a sentence, so "Lifetime" has to become "lifetime".
      const length = muteDurationText(review.proposedDurationMinutes).toLowerCase();
      return { message: question(name, length), yes };
    },
    send: ({ id }, { host }) => host.api('POST', `/admin/mute-reviews/${encodeURIComponent(id)}/${what}`),
    failure: `Could not ${what} the review`,
    // Only a 403 returns true and closes the section. A 409 returns false, so the service's
    // message still appears while the list reloads.
    refused(answer, visit) {
      // 409: somebody else has already decided. Reload to show the decision.
      if (answer.status === 409) void loadReviews(visit);
      return denySection(visit, answer);
    },
    done,
    reload: loadReviews,
  });

const on = pageEvents<Visit>()({
  actions: {
    'ad-mr-approve': decides({
      what: 'approve',
      yes: 'Approve',
      done: 'Mute extended.',
      question: (name, length) => `Extend the mute on ${name} to ${length}?`,
    }),
    'ad-mr-dismiss': decides({
      what: 'dismiss',
      yes: 'Dismiss',
      done: 'Review dismissed.',
      question: (name) => `Dismiss this review? The 48 hour mute on ${name} stays as served.`,
    }),
  },
});

/** Automatic mutes that are too long to apply without a review. */
export const muteReviews: Section<Visit> = {
  draw(visit) {
    const { reviews } = own(visit);
    // The title has no number until the reviews are loaded, because "0 pending" would be wrong
    // before that.
    return panel(
      {
        title: 'Mute reviews',
        helper: reviews && `${reviews.filter(isPending).length} pending`,
        padding: 'none',
      },
      html`
        <p class="qlmr-oh-hint">Community auto-mutes apply at most 48 hours. A longer ladder step waits here: approve to extend the mute to the proposed length, or dismiss to leave the 48 hours as served.</p>
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${whenLoaded(visit, reviews, (all) =>
          all.length === 0 ? empty('No mute reviews.') : all.map((review) => drawReview(review, visit)),
        )}`,
    );
  },
  on: [on],
  load: loadReviews,
};

/**
 * Decided reviews stay in the list with their outcome, but without buttons. For a deleted player
 * the name is passed on with an empty id, so that there is no profile to link to.
 */
function drawReview(review: MuteReview, visit: Visit): Markup {
  const { id, playerId, displayName, deleted, step, status, proposedDurationMinutes, createdAt } = review;
  // A missing date leaves an empty part, which is filtered out before joining so that no stray dot
  // remains.
  const meta = [
    `Ladder step: ${step || 'unknown'}`,
    `Proposed: ${muteDurationText(proposedDurationMinutes)}`,
    createdAt && `Queued ${formatHubWhen(createdAt)}`,
  ];
  // A status that is not in the table still gets a chip. Such a review is not pending, so it has
  // no buttons.
  const { label, tone } = ownValue(MUTE_REVIEW_STATUS_LABELS, status) ?? {
    label: 'Unknown status',
    tone: 'closed',
  };
  return html`
    <article class="qlmr-oh-player" data-key="${id}">
      <div class="qlmr-oh-player__about">
        <b>${displayName ? hubPlayerLinkHtml(visit, { id: deleted ? '' : playerId, displayName }) : 'Unknown player'}</b>
        <p class="qlmr-oh-note">${meta.filter(Boolean).join(' · ')}</p>
        <div class="qlmr-oh-chips">${hubChip(label, tone)}</div>
      </div>
      ${
        isPending(review) &&
        html`<div class="qlmr-oh-player__controls" role="group" aria-label="${displayName}">
          ${button('Approve', { size: 'sm', accent: 'green', on: on.action('ad-mr-approve', { id }) })}
          ${button('Dismiss', { size: 'sm', accent: 'red', on: on.action('ad-mr-dismiss', { id }) })}
        </div>`
      }
    </article>`;
}
