/*
 * Connects the controls of the post composer to its state. Handlers write to the record that
 * `composer` keeps for the visit, and those that affect the preview then redraw the draft or load
 * other content. Turning on a block is the one change sent to the service from here; submitting
 * the form hands over to `runPostSteps`.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { postErrorText } from '#modules/store-hub/pages/announcements/shop-content';
import { switchBlock } from '#modules/store-hub/pages/screens/screen-list';
import { withBlock } from '#modules/store-hub/pages/screens/screen-looks';
import { forgetShown } from '#modules/store-hub/store-cache';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { ScreenBlockKey } from '#shared/displays/screen-choices';
import {
  chooseType,
  closeComposer,
  composer,
  loadPictures,
  loadPreview,
  loadScreens,
  openComposer,
  type PostDraft,
  type PostType,
  showDraft,
} from './composer';
import { runPostSteps } from './run-post';

const PREVIEW_DELAY_MS = 250;

type TextField = 'title' | 'body' | 'releaseDate' | 'message' | 'hours';
type Tick = 'onScreens' | 'onPage' | 'toFeed';

interface TurnedOn {
  id: string;
  block: ScreenBlockKey;
}

const SHOWN = { enabled: true };

export const composerEvents = pageEvents<StoreVisit>()({
  actions: {
    'open-composer': (_, visit) => openComposer(visit),

    'close-composer': (_, visit) => closeComposer(visit),

    'post-type': ({ type }: { type: PostType }, visit) => chooseType(visit, type),

    'post-step'({ step }: { step: PostDraft['step'] }, visit) {
      composer(visit).draft.step = step;
    },

    'post-picture'({ id }: { id: string }, visit) {
      composer(visit).draft.mediaId = id;
    },

    'upload-picture': (_, { nav }) => nav.go('media', { tab: 'library' }),

    'load-screens': (_, visit) => loadScreens(visit),
    'load-pictures': (_, visit) => loadPictures(visit),
    'load-preview': (_, visit) => loadPreview(visit),

    'turn-on': changeHandler<TurnedOn, StoreVisit>({
      place: ({ id }) => `turn on ${id}`,
      send({ id, block }, visit) {
        // The lists differ after an earlier "turn on": `screens` includes that local change, while
        // `loaded` is still what the service sent. `switchBlock` gets both.
        const { screens, loaded } = composer(visit);
        const screen = screens?.find((one) => one.id === id);
        return screen ? switchBlock(visit, screen, block, true, loaded) : 'This screen no longer exists.';
      },
      failure: '',
      refused(answer, visit) {
        composer(visit).problem = postErrorText(answer, 'Could not turn that on.');
        return true;
      },
      reloads: false,
      // Nothing is reloaded after success, so the new block state is patched into a copy of the
      // list. `loaded` stays as it was received.
      done(_, visit, { id, block }) {
        const own = composer(visit);
        own.screens =
          own.screens?.map((one) =>
            one.id === id ? { ...one, blocks: withBlock(one.blocks, block, SHOWN) } : one,
          ) ?? null;
        own.problem = '';
        // The preview content predates the change. Cached content is forgotten first, and the
        // empty key then makes `loadPreview` request it again instead of reusing the model.
        forgetShown(visit);
        own.model = { key: '', value: 'loading' };
        void loadPreview(visit);
      },
    }),
  },
  forms: { post: (_, visit) => runPostSteps(visit) },
  inputs: {
    'write-post'({ field, value }: Entered & { field: TextField }, visit) {
      const own = composer(visit);
      // The draft is updated at once and only the preview waits, so submitting right after a
      // keystroke still sends the full text.
      own.draft[field] = value;
      // Send a corrected message also to the TVs that already show the first one.
      if (field === 'message' || field === 'hours') own.done.clear();
      const show = () => {
        showDraft(visit);
        visit.frame.redraw();
      };
      // Redrawing the preview waits for a pause of 250 ms in typing.
      visit.frame.whenQuiet('preview', show, PREVIEW_DELAY_MS);
    },
  },
  changes: {
    'tick-post'({ field, checked }: Entered & { field: Tick }, visit) {
      composer(visit).draft[field] = checked;
    },

    'tick-release'({ checked }, visit) {
      composer(visit).draft.isRelease = checked;
      showDraft(visit);
    },

    'tick-screen'({ id, checked }: Entered & { id: string }, visit) {
      const { draft } = composer(visit);
      // Builds a new set because the draft's set is read-only. With a and b ticked, unticking a
      // leaves b.
      const others = [...draft.screenIds].filter((one) => one !== id);
      draft.screenIds = new Set(checked ? [...others, id] : others);
    },

    'preview-screen'({ value }, visit) {
      // The preview key contains this id, so choosing another TV makes `loadPreview` fetch its
      // content.
      composer(visit).previewId = value;
      void loadPreview(visit);
    },
  },
});
