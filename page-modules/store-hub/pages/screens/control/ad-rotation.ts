/*
 * Lets the user edit and save how ads rotate on one screen. Until the first edit, the form shows
 * the screen's saved values; from then on it keeps a pair, the values before editing and the
 * values now. Saving checks the current values, merges the edits into the newest record and checks
 * the result again before it becomes a change. Success drops the pair, so the form falls back to
 * the saved values, while a refusal keeps the edits apart from picks that are no longer valid.
 */
import { changeHandler, isBusy, outcome } from '#modules/kit/frame/changes';
import type { Entered, Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { button } from '#modules/kit/pieces/button';
import { checkBox, selectField, textField } from '#modules/kit/pieces/fields';
import { changeScreen, findScreen, showAnew } from '#modules/store-hub/pages/screens/screen-list';
import { screenLimit } from '#modules/store-hub/screen-limits';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { errorText, refusalName } from '#shared/api/refusal';
import type { AdRotation } from '#shared/api/screens';
import { AD_GAP_MINUTES, AD_SECONDS } from '#shared/displays/model/ad-rotation';
import { html, type Markup } from '#shared/lib/markup';
import { mergeChanges } from '#shared/lib/merging';
import { isWholeBetween } from '#shared/lib/numbers';
import { choices, controlOf, loadSlides, type RotationForm } from './control';

interface OfScreen {
  sid: string;
}

const placeOf = ({ sid }: OfScreen) => `rotation ${sid}`;

/**
 * Minutes and seconds are held as text so that half-typed or invalid entries survive a redraw. An
 * empty slide list in the record means all ads, so isPicked is derived from its length.
 */
function formOf(saved: AdRotation | null | undefined): RotationForm {
  return {
    isEnabled: saved?.enabled ?? false,
    everyMinutes: String(saved?.everyMinutes ?? AD_GAP_MINUTES.usual),
    secondsEach: String(saved?.secondsEach ?? AD_SECONDS.usual),
    isPicked: Boolean(saved?.slideIds.length),
    slideIds: saved?.slideIds ?? [],
  };
}

/** The edited values of the form, or else those of the screen. */
function rotationOf(visit: StoreVisit, sid: string): RotationForm {
  return controlOf(visit, sid).rotation?.now ?? formOf(findScreen(visit, sid)?.adRotation);
}

function change(visit: StoreVisit, sid: string, changes: Partial<RotationForm>): void {
  const control = controlOf(visit, sid);
  const shown = rotationOf(visit, sid);
  // Only the first edit sets before; later ones keep it. With 7 minutes saved, typing "1" and then
  // "15" leaves before at "7" and now at "15", which is what the merge on saving needs to
  // recognise the user's own changes.
  control.rotation = { before: control.rotation?.before ?? shown, now: { ...shown, ...changes } };
}

function wholeIn(entered: string, { min, max }: { min: number; max: number }): number | null {
  // Accepts digits only, so "5.5", "-3", "1e1" and an empty field all give null, while " 7 " gives
  // 7 because Number ignores the outer spaces.
  const number = /^\d+$/.test(entered.trim()) ? Number(entered) : null;
  return isWholeBetween(number, min, max) ? number : null;
}

/** The rotation to send, or an error text if a value is invalid. */
function readRotation({ isEnabled, isPicked, slideIds, ...entered }: RotationForm): AdRotation | string {
  // The first problem found is the one reported, so the user corrects one at a time.
  const everyMinutes = wholeIn(entered.everyMinutes, AD_GAP_MINUTES);
  const secondsEach = wholeIn(entered.secondsEach, AD_SECONDS);
  if (everyMinutes === null) return 'Choose a gap between 1 and 60 minutes.';
  if (secondsEach === null) return 'Choose between 5 and 60 seconds per ad.';
  if (isPicked && slideIds.length === 0) return 'Pick at least one ad, or choose all ads.';
  if (isPicked && slideIds.length > screenLimit('MAX_AD_SLIDES'))
    return `You can pick up to ${screenLimit('MAX_AD_SLIDES')} ads.`;
  // With all ads chosen, an empty list is sent even if ticks remain in the form. They stay there,
  // so switching back to picking shows them again.
  return { enabled: isEnabled, everyMinutes, secondsEach, slideIds: isPicked ? [...slideIds] : [] };
}

const saveRotation = changeHandler<Sent & OfScreen, StoreVisit>({
  place: placeOf,
  send({ sid }, visit) {
    const now = rotationOf(visit, sid);
    // Without any edit there is no pair, and before is set equal to now, so the merge sees no
    // change made here.
    const { before } = controlOf(visit, sid).rotation ?? { before: now };
    // Checked here first, so that a plain input error is reported without starting a change.
    const read = readRotation(now);
    if (typeof read === 'string') return read;
    return changeScreen(visit, sid, (newest) => {
      // Someone else may have changed the rotation in the meantime. The merge therefore compares
      // three versions: the values before editing, the edited ones and the newest ones. If there
      // is no newest record, the edited values are used as they are.
      const merged = newest ? mergeChanges(before, now, formOf(newest.adRotation)) : now;
      // Values that were valid apart may not be valid together after the merge, such as picking
      // switched on with an empty slide list, so the same check runs again.
      const adRotation = readRotation(merged);
      return typeof adRotation === 'string' ? new Problem('', adRotation) : { adRotation };
    });
  },
  failure: ({ data }) => {
    return errorText(data, 'Could not save the rotation. Try again.', {
      unknown_slide: 'One of those ads no longer exists. The list was refreshed; pick again.',
    });
  },
  refused({ data }, visit, { sid }) {
    if (refusalName(data) === 'unknown_slide') {
      // Clears the picks but leaves isPicked on, so the list stays open for a new choice, and
      // saving without one is stopped by the check for at least one ad. The refreshed list is not
      // waited for.
      change(visit, sid, { slideIds: [] });
      void loadSlides(visit);
    }
    return false;
  },
  reloads: false,
  done(_, visit, { sid }) {
    // Without the pair, the form reads the saved record again, and the next edit starts with a new
    // before.
    controlOf(visit, sid).rotation = null;
    showAnew(visit);
    return 'Saved.';
  },
});

export const rotationEvents = storeEvents()({
  inputs: {
    'c-r-every'({ sid, value }: Entered & OfScreen, visit) {
      change(visit, sid, { everyMinutes: value });
    },
    'c-r-secs'({ sid, value }: Entered & OfScreen, visit) {
      change(visit, sid, { secondsEach: value });
    },
  },
  changes: {
    'c-r-enabled'({ sid, checked }: Entered & OfScreen, visit) {
      change(visit, sid, { isEnabled: checked });
    },
    'c-r-mode'({ sid, value }: Entered & OfScreen, visit) {
      change(visit, sid, { isPicked: value === 'pick' });
    },
    'c-r-slide'({ sid, id: slide, checked }: Entered & OfScreen & { id: string }, visit) {
      // Removing the slide first prevents duplicates, and adding it at the end makes the list
      // follow the order of ticking. With c and a ticked, unticking c and ticking it again gives
      // a, c.
      const others = rotationOf(visit, sid).slideIds.filter((id) => id !== slide);
      change(visit, sid, { slideIds: checked ? [...others, slide] : others });
    },
  },
  forms: {
    'ctl-rot': saveRotation,
  },
});

/** Settings for full-screen ads on this TV. */
export function rotationSection(visit: StoreVisit, sid: string): Markup {
  const { isEnabled, everyMinutes, secondsEach, isPicked, slideIds } = rotationOf(visit, sid);
  return html`
    <form class="qlmr-sh-section" novalidate${rotationEvents.form('ctl-rot', { sid })}>
      <h4>Ad rotation</h4>
      <p class="qlmr-sh-mut">Full-screen ads that fade in on a timer. Manage the ads on the Media page.</p>
      ${checkBox({
        name: 'enabled',
        label: 'Show ads on this screen',
        checked: isEnabled,
        on: rotationEvents.change('c-r-enabled', { sid }),
      })}
      ${textField({
        name: 'every',
        id: `every-${sid}`,
        label: 'Every (minutes, 1–60)',
        type: 'number',
        value: everyMinutes,
        on: rotationEvents.input('c-r-every', { sid }),
        control: { min: AD_GAP_MINUTES.min, max: AD_GAP_MINUTES.max, step: 1 },
      })}
      ${textField({
        name: 'seconds',
        id: `seconds-${sid}`,
        label: 'Seconds per ad (5–60)',
        type: 'number',
        value: secondsEach,
        on: rotationEvents.input('c-r-secs', { sid }),
        control: { min: AD_SECONDS.min, max: AD_SECONDS.max, step: 1 },
      })}
      ${selectField({
        name: 'which',
        id: `which-${sid}`,
        label: 'Which ads',
        value: isPicked ? 'pick' : 'all',
        options: [
          { value: 'all', label: 'All ads in library order' },
          { value: 'pick', label: 'Pick ads' },
        ],
        on: rotationEvents.change('c-r-mode', { sid }),
      })}
      ${isPicked && drawSlides(visit, sid, slideIds)}
      ${outcome(visit, placeOf({ sid }))}
      <div>${button('Save Rotation', {
        size: 'sm',
        accent: 'cyan',
        submits: true,
        disabled: isBusy(visit, placeOf({ sid })),
      })}</div>
    </form>`;
}

function drawSlides(visit: StoreVisit, sid: string, slideIds: readonly string[]): Markup {
  const { slides } = choices(visit);
  // The slides value is either a word for the state of loading or the list itself, so the words
  // have to be dealt with before the list is read.
  if (slides === 'failed') return html`<p class="qlmr-sh-mut">Choosing ads needs the media permission.</p>`;
  if (!slides || slides === 'loading' || slides.length === 0) {
    return html`<p class="qlmr-sh-mut">No ads in the rotation library yet.</p>`;
  }
  // At most as many ads are offered as may be picked. They are numbered from 1 in library order,
  // and an ad without a title shows its number alone.
  return html`
    <fieldset class="qlmr-sh-ticks">
      <legend class="qlmr-unseen">Ads</legend>
      ${slides.slice(0, screenLimit('MAX_AD_SLIDES')).map(({ id, title }, index) =>
        checkBox({
          name: `slide-${id}`,
          label: `Ad ${index + 1}${title && ` · ${title}`}`,
          checked: slideIds.includes(id),
          on: rotationEvents.change('c-r-slide', { sid, id }),
        }),
      )}
    </fieldset>`;
}
