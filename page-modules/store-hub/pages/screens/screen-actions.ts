/*
 * Handles what can be done to a screen as a whole: opening it for editing, disconnecting it, and
 * ending a tournament's takeover. Editing just sets page parameters. The other actions ask first,
 * send a request, and then bring the list and previews up to date: a takeover reloads the list,
 * while a disconnected screen is taken out locally.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { sendDelete } from '#modules/kit/frame/host-api';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { toastedFailure } from '#modules/store-hub/toasted-failure';
import { dropEditor } from './editor/editor';
import { findScreen, loadScreens, removeScreen, screenPath, showAnew } from './screen-list';

interface OfScreen {
  sid: string;
}

interface Taken extends OfScreen {
  tid: string;
}

/**
 * 403 and 404 have texts of their own; the first text is the general one.
 */
const COULD_NOT_RELEASE = toastedFailure('Could not release the takeover.', {
  403: "You can't release this takeover. Ask the tournament's organizer.",
  404: 'That takeover has already ended.',
});

/** Ends a takeover, so that the screen returns to its schedule. Only the texts depend on who does it. */
function releaseTakeover(question: { message: string; yes: string }, done: string) {
  // `failure` and `refused` are passed separately instead of spread, because a refusal here also
  // has to reload the list.
  return changeHandler<Taken, StoreVisit>({
    place: ({ sid }) => `takeover ${sid}`,
    ask: () => question,
    send: ({ sid, tid }, visit) =>
      visit.api(
        'DELETE',
        `/tournament/tournaments/${encodeURIComponent(tid)}/screens/${encodeURIComponent(sid)}`,
      ),
    failure: COULD_NOT_RELEASE.failure,
    refused(answer, visit) {
      // Usually the takeover has already ended: reload the list.
      void afterTakeover(visit);
      // The message doesn't wait for the reload started above.
      return COULD_NOT_RELEASE.refused(answer, visit);
    },
    done: (_, visit) => visit.toast('ok', done),
    reloads: afterTakeover,
  });
}

function afterTakeover(visit: StoreVisit): Promise<void> {
  // Must come before `loadScreens`, which may load the details again: that would otherwise find
  // the content from during the takeover in the cache.
  showAnew(visit);
  return loadScreens(visit);
}

const disconnectScreen = changeHandler<OfScreen, StoreVisit>({
  place: ({ sid }) => `disconnect ${sid}`,
  ask: ({ sid }, visit) => ({
    message: `Disconnect ${findScreen(visit, sid)?.name || 'this screen'}? The TV stops showing your content immediately.`,
    yes: 'Disconnect',
    danger: true,
  }),
  send: ({ sid }, visit) => sendDelete(visit, screenPath(visit, sid)),
  ...toastedFailure('Could not disconnect the screen.'),
  reloads: false,
  done(_, visit, { sid }) {
    // Remove the screen before `showAnew`, which may request content and time slots for each
    // screen still in the list.
    removeScreen(visit, sid);
    showAnew(visit);
    visit.toast('ok', 'Screen disconnected.');
    // The editor and the parameters are left alone if they belong to another screen or none is
    // open.
    if (visit.params.id !== sid) return;
    // Drop unpublished changes without asking: the screen no longer exists.
    dropEditor(visit);
    visit.nav.setParams({});
  },
});

/** Actions for a whole screen, shared by its card and its editor. */
export const screenActions = storeEvents()({
  actions: {
    edit({ sid }: OfScreen, visit) {
      visit.nav.setParams({ id: sid, step: '1' });
    },
    'edit-sched'({ sid }: OfScreen, visit) {
      visit.nav.setParams({ id: sid, step: '3' });
    },
    revoke: disconnectScreen,
    release: releaseTakeover(
      { message: 'Release this screen from the tournament? It returns to its schedule.', yes: 'Release' },
      'Takeover released.',
    ),
    override: releaseTakeover(
      {
        message:
          'Override the tournament on this screen? It returns to its schedule until the tournament takes it over again.',
        yes: 'Override',
      },
      'Override done. The screen is back on its schedule.',
    ),
  },
});
