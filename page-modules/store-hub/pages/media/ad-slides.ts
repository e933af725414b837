/*
 * Keeps the shop's rotation of full-screen ads as state of the visit and sends changes to it to
 * the service. The handlers are built by slideChange, which gives them a common place, error texts
 * and reaction to refusals. After a success they update the local list themselves instead of
 * loading it again. loadSlides fetches the list and the viewer's rights, but does nothing until
 * isAsked is set. It also runs when the service refuses a new order because its list differs from
 * the one shown here.
 */
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { type Change, changeHandler, isBusy, say } from '#modules/kit/frame/changes';
import { replace, sendEdit } from '#modules/kit/frame/edits';
import { type ApiResult, broughtBy, sendDelete } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { screenLimit } from '#modules/store-hub/screen-limits';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { refusalName } from '#shared/api/refusal';
import { AdSlide, AdSlidesAnswer, type SlideLook } from '#shared/api/shop-ads';
import { updateItem } from '#shared/lib/lists';
import { mergeChanges } from '#shared/lib/merging';
import { partOf } from '#shared/lib/reading';
import { isRecord } from '#shared/lib/records';
import { isHexColor } from '#shared/tokens/hex-color';
import { noteTermsConflict } from './ad-terms';
import { mediaErrorText } from './media-errors';
import { forgetPreviews, type Loaded, listed } from './media-state';

/** The place of all changes to the ads (see `Change.place`), so only one runs at a time. */
export const SLIDES = 'ad-slides';

/**
 * A function rather than a constant, so that the limit is looked up each time the text is needed.
 */
const full = () => `The rotation holds up to ${screenLimit('MAX_AD_SLIDES')} ads. Remove one first.`;

const SlidePart = partOf(AdSlide);

/**
 * While look and hex follow the user's input, before has to stay as it was: saveSlide compares
 * against it to find out what was changed here.
 */
interface SlideEditor {
  id: string;
  /** The saved look when the editor was opened. */
  before: SlideLook;
  /**
   * The borderColor in here isn't what gets saved, because saveSlide overwrites it with hex.
   */
  look: SlideLook;
  /** The colour as typed, which may be incomplete. */
  hex: string;
}

/** The full-screen ads that interrupt the TVs' normal content from time to time. */
export const adSlides = kept((_: StoreVisit) => ({
  isAsked: false,
  slides: 'loading' as Loaded<AdSlide>,
  viewerCan: { create: false, edit: false, reorder: false, delete: false },
  editor: null as SlideEditor | null,
  isAdding: false,
}));

/** Reloads the ads, if they have been requested before. */
export async function loadSlides(visit: StoreVisit): Promise<void> {
  const own = adSlides(visit);
  if (!own.isAsked) return;
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'ad-slides')), 'ad-slides');
  // Without an answer the list stays as it was, whereas an unreadable answer turns it into
  // 'failed' and leaves the rights alone.
  if (!answer) return;
  const found = broughtBy(answer, AdSlidesAnswer);
  own.slides = found?.slides ?? 'failed';
  if (!found) return;
  own.viewerCan = found.viewerCan;
  // Closes the editor if its ad is gone from the new list. Without an open editor the id is
  // undefined, which matches no ad, so null is merely set again.
  if (!findSlide(visit, own.editor?.id)) own.editor = null;
}

/**
 * Copies just the four fields that can be edited. A colour that isn't a valid hex colour becomes
 * #000000, so the editor starts with one that can be saved.
 */
function lookOf({ borderColor, borderWidth, depth, fit }: SlideLook): SlideLook {
  return { borderColor: isHexColor(borderColor) ? borderColor : '#000000', borderWidth, depth, fit };
}

export function editSlide(visit: StoreVisit, slide: AdSlide): void {
  const look = lookOf(slide);
  // before and look start as the same object. An edit must therefore replace look instead of
  // writing into it, or before would change as well and the merge in saveSlide would see no
  // difference.
  adSlides(visit).editor = { id: slide.id, before: look, look, hex: look.borderColor };
}

export function findSlide(visit: StoreVisit, id: string | undefined): AdSlide | undefined {
  return listed(adSlides(visit).slides).find((slide) => slide.id === id);
}

/**
 * The service's refusal of an ad beyond the limit gets the same text as the check in
 * addToRotation, which can miss ads added elsewhere since the last load.
 */
function slideErrorText(answer: ApiResult, what: string): string {
  if (answer.status === 409 && refusalName(answer.data) === 'ad_slide_cap_reached') return full();
  return hasOtherOrder(answer)
    ? 'The list changed in the meantime. The order was reloaded; try again.'
    : mediaErrorText(answer, what);
}

/**
 * Decides both the error text and the reload in slideChange, so the text that says the order was
 * reloaded goes together with an actual reload.
 */
function hasOtherOrder({ status, data }: ApiResult): boolean {
  return status === 400 && isRecord(data) && data.code === 'bad_order';
}

interface SlideChange<Data> extends Pick<Change<Data, StoreVisit>, 'ask' | 'send'> {
  what: string;
  /** Returns the success message. */
  done(answer: ApiResult, visit: StoreVisit, data: Data): string;
  /**
   * Takes back what was shown before the service answered. It is needed only by a change that
   * updates the list in send.
   */
  undo?(visit: StoreVisit): void;
}

function slideChange<Data>({ what, undo, done, ...given }: SlideChange<Data>) {
  return changeHandler<Data, StoreVisit>({
    ...given,
    place: SLIDES,
    failure: (answer) => slideErrorText(answer, what),
    // undo restores the old list before the reload is started, so the list from the service is the
    // one that remains.
    refused(answer, visit) {
      undo?.(visit);
      noteTermsConflict(visit, answer);
      if (hasOtherOrder(answer)) void loadSlides(visit);
      return false;
    },
    reloads: false,
    // The previews are dropped here, so the individual handlers needn't remember to do it.
    done(answer, visit, data) {
      forgetPreviews(visit);
      return done(answer, visit, data);
    },
  });
}

const addSlide = slideChange<{ mediaId: string }>({
  what: 'add that ad',
  async send({ mediaId }, visit) {
    const answer = await visit.api('POST', shopPath(visit.shopId, 'ad-slides'), { mediaId });
    // A successful status isn't enough: the answer must contain a readable ad, because done
    // appends exactly that ad to the list.
    return { ...answer, ok: broughtBy(answer, AdSlide) !== null };
  },
  done(answer, visit) {
    const own = adSlides(visit);
    const added = broughtBy(answer, AdSlide);
    if (added) own.slides = [...listed(own.slides), added];
    own.isAdding = false;
    return 'Ad added to the rotation.';
  },
});

/** Adds a picture to the rotation, unless that is full. */
export function addToRotation(visit: StoreVisit, mediaId: string): Promise<void> | undefined {
  // A full rotation is reported without a request. With a limit of 5, the fifth ad is still sent
  // and the sixth is not.
  if (listed(adSlides(visit).slides).length < screenLimit('MAX_AD_SLIDES'))
    return addSlide({ mediaId }, visit);
  say(visit, SLIDES, { tone: 'error', text: full() });
}

export const saveSlide = slideChange<{ editor: SlideEditor }>({
  what: 'save that ad',
  send({ editor: { id, before, look, hex } }, visit) {
    // Checked before anything is sent: #FF00A is one digit short and yields this hint instead of a
    // request.
    if (!isHexColor(hex)) return 'Enter a colour like #FF00A6 (a # and six hex digits).';
    return sendEdit(visit, {
      path: shopPath(visit.shopId, 'ad-slides', id),
      known: before,
      // Reads the whole list and picks the ad from it; the result is undefined if the list is
      // unreadable or the ad is gone. lookOf has to be applied here too, or an invalid stored
      // colour would differ from the #000000 in before and pass for somebody else's change.
      async newest() {
        const all = await broughtAtOnce(
          visit.api('GET', shopPath(visit.shopId, 'ad-slides')),
          AdSlidesAnswer,
        );
        const slide = all?.slides.find((one) => one.id === id);
        return slide && lookOf(slide);
      },
      // The merge gets three versions: the look when the editor was opened, the look as edited
      // with the typed colour, and the newest one known to the service.
      body: (newest) => mergeChanges(before, { ...look, borderColor: hex }, newest),
    });
  },
  done(answer, visit, { editor: { id } }) {
    const own = adSlides(visit);
    const saved = broughtBy(answer, SlidePart);
    own.slides = updateItem(listed(own.slides), id, saved);
    return 'Ad saved.';
  },
});

export const removeSlide = slideChange<{ id: string }>({
  what: 'remove that ad',
  ask: () => ({
    message: 'Remove this ad from the rotation? The image stays in your library.',
    yes: 'Remove',
    danger: true,
  }),
  send: ({ id }, visit) => sendDelete(visit, shopPath(visit.shopId, 'ad-slides', id)),
  done(_, visit, { id }) {
    const own = adSlides(visit);
    own.slides = listed(own.slides).filter((slide) => slide.id !== id);
    // An editor for another ad stays open.
    if (own.editor?.id === id) own.editor = null;
    return 'Ad removed from the rotation.';
  },
});

/** Shows the new order at once, and reverts it if the service refuses. */
export function moveSlide(visit: StoreVisit, from: number, to: number): Promise<void> | undefined {
  const own = adSlides(visit);
  const before = listed(own.slides);
  const moved = before[from];
  // Indexes outside the list find no ad, so moving the first ad up or the last one down ends here.
  // The busy check keeps a second move from changing the list while the first could still be
  // reverted.
  if (!moved || !before[to] || from === to || !own.viewerCan.reorder || isBusy(visit, SLIDES)) return;
  // Built anew for each move, so that send and undo share the list as it was before this move.
  const reorder = slideChange<object>({
    what: 'reorder the ads',
    send() {
      // The index to refers to the finished list: with A, B, C, moving from 0 to 2 first leaves B,
      // C and then gives B, C, A. toSpliced copies, so before stays intact for undo.
      const slides = before.toSpliced(from, 1).toSpliced(to, 0, moved);
      own.slides = slides;
      // The ids must be exactly those of the current ads, or the service refuses the order.
      return replace(visit, 'PUT', shopPath(visit.shopId, 'ad-slides', 'order'), {
        ids: slides.map(({ id }) => id),
      });
    },
    undo() {
      own.slides = before;
    },
    done: () => '',
  });
  return reorder({}, visit);
}
