/*
 * Holds what the control panels remember during a visit, and fills it from the host's API. There
 * is one mutable state per screen, found through `controlOf`, and one set of tournaments and
 * slides shared by the panels of all screens. The event handlers and the loaders write to these
 * objects in place, and the drawing functions read them. Each loader puts its result there instead
 * of returning it.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { can } from '#modules/store-hub/kit/rights';
import { screenPath } from '#modules/store-hub/pages/screens/screen-list';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { GivenPassesAnswer, type ScreenPassRow } from '#shared/api/screen-passes';
import type { FoundPlayers } from '#shared/api/share-targets';
import { type AdSlide, AdSlidesAnswer } from '#shared/api/shop-ads';
import { StoreSummary, type StoreTournament } from '#shared/api/store-summary';
import type { WindowChoice } from './pass-window';

/** The values of the form that gives somebody control of a screen. */
export interface PassGrantForm extends WindowChoice {
  search: string;
  /** Null before the first search. */
  found: FoundPlayers | 'searching' | 'failed' | null;
  player: FoundPlayers[number] | null;
  takeover: boolean;
  message: boolean;
}

export interface RotationForm {
  isEnabled: boolean;
  everyMinutes: string;
  secondsEach: string;
  isPicked: boolean;
  /** In the order in which they were selected. */
  slideIds: readonly string[];
}

/** The state of a screen's control panel, which is kept while the panel is closed. */
export interface ScreenControlState {
  isOpen: boolean;
  passes: readonly ScreenPassRow[] | 'loading' | 'failed';
  history: readonly ScreenPassRow[];
  showsHistory: boolean;
  grant: PassGrantForm;
  message: string;
  /** Null until the form is edited. `before` holds the values it had then. */
  rotation: { before: RotationForm; now: RotationForm } | null;
}

/**
 * One map per visit, from screen id to state.
 */
const controls = kept((_: StoreVisit) => new Map<string, ScreenControlState>());

/**
 * Creates the state at the first call for a screen and stores it, so later callers get the same
 * object and can change it directly. Even drawing a closed panel's button creates one.
 */
export function controlOf(visit: StoreVisit, sid: string): ScreenControlState {
  const known = controls(visit).get(sid);
  if (known) return known;
  const control: ScreenControlState = {
    isOpen: false,
    passes: 'loading',
    history: [],
    showsHistory: false,
    grant: {
      search: '',
      found: null,
      player: null,
      kind: 'next2h',
      start: '',
      end: '',
      tournamentId: '',
      takeover: true,
      message: true,
    },
    message: '',
    rotation: null,
  };
  controls(visit).set(sid, control);
  return control;
}

export async function loadPasses(visit: StoreVisit, sid: string): Promise<void> {
  const request = visit.api('GET', screenPath(visit, sid, 'passes'));
  const answer = await visit.frame.ask(request, `passes ${sid}`);
  // Without an answer the state stays as it was, so a list that is already shown remains.
  if (!answer) return;
  const found = broughtBy(answer, GivenPassesAnswer);
  const control = controlOf(visit, sid);
  // An answer that can't be read as passes becomes 'failed', which draws the retry notice, and
  // empties the history with it.
  control.passes = found?.passes ?? 'failed';
  control.history = found?.history ?? [];
}

/** Options shared by the control panels of all screens. */
export const choices = kept((_: StoreVisit) => ({
  /** Null until requested. */
  tournaments: null as readonly StoreTournament[] | null,
  slides: null as readonly AdSlide[] | 'loading' | 'failed' | null,
}));

export async function loadTournaments(visit: StoreVisit): Promise<void> {
  const own = choices(visit);
  if (own.tournaments) return;
  // The empty list is set before the request is awaited. It is truthy, so a second panel opened
  // meanwhile returns above and doesn't ask again, and until the answer comes the form simply has
  // no tournaments to offer.
  own.tournaments = [];
  const answer = await visit.frame.ask(visit.cache.load('summary', shopPath(visit.shopId, 'hub-summary')));
  const tournaments = (answer && broughtBy(answer, StoreSummary)?.tournaments) ?? [];
  // Only tournaments that can still be played are kept, as a pass for a finished one would be
  // refused.
  own.tournaments = tournaments.filter(({ status }) => status !== 'complete' && status !== 'cancelled');
}

export async function loadSlides(visit: StoreVisit): Promise<void> {
  const own = choices(visit);
  // Without this right no request is sent, and the slides count as failed at once.
  if (!can(visit.viewerCan, 'media.manage')) {
    own.slides = 'failed';
    return;
  }
  own.slides = 'loading';
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'ad-slides')), 'slides');
  if (answer) own.slides = broughtBy(answer, AdSlidesAnswer)?.slides ?? 'failed';
}
