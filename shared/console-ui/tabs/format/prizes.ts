/*
 * Edits the prizes of a tournament as a draft and saves them all at once. While the draft is null
 * the tournament's own list is shown, changes by others included; the first edit here puts a draft
 * in its place, and a save that succeeds takes it away again.
 */
import { change, isBusy, outcome } from '#shared/console-ui/desk/change';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import type { Section } from '#shared/console-ui/desk/sections';
import {
  drawPrizeList,
  namedPrizes,
  type PrizeDraft,
  type PrizeEditor,
  prizeDrafts,
  prizeListEvents,
} from '#shared/console-ui/ruleset/prize-list';
import { html, type Markup } from '#shared/lib/markup';
import { button, buttonRow } from '#shared/ui/kit/button';
import { panel } from '#shared/ui/kit/panel';
import { pageEvents, pieceEvents } from '#shared/ui/page-module/page-events';

const PRIZES = 'prizes';

/** Until somebody changes the prizes here, they follow the tournament. */
const drafts = kept(() => ({ prizes: null as readonly PrizeDraft[] | null }));

function prizeEditor(desk: Desk): PrizeEditor {
  const draft = drafts(desk);
  return {
    idPrefix: 'tn-fp',
    prizes: draft.prizes ?? prizeDrafts(desk.tournament.prizeList),
    change(prizes) {
      // Each edit brings a list of its own, and done below relies on that to notice newer edits.
      draft.prizes = prizes;
    },
  };
}

const save = change<{ prizes: readonly PrizeDraft[] | null }>({
  place: PRIZES,
  send: (_, desk) => desk.api('PUT', '/prizes', { prizeList: namedPrizes(prizeEditor(desk).prizes) }),
  failure: 'Could not save prizes.',
  done(_, desk, sent) {
    const draft = drafts(desk);
    // Compares the lists themselves, not their contents: if somebody edited while the save was
    // under way, the draft is another list and is kept for the next save.
    if (draft.prizes === sent.prizes) draft.prizes = null;
  },
});

/**
 * The copy holds on to the list as it was when the button was pressed, because the draft itself
 * may change before the answer comes.
 */
const on = pageEvents<Desk>()({
  actions: { 'format-prize-save': (_, desk) => save({ ...drafts(desk) }, desk) },
});

function draw(desk: Desk): Markup {
  const isSaving = isBusy(desk, PRIZES);
  return panel(
    { title: 'Prizes', key: 'prizes', className: 'qlmr-tn-section' },
    html`
      ${drawPrizeList(prizeEditor(desk))}
      ${outcome(desk, PRIZES)}
      ${buttonRow(
        button(isSaving ? 'Saving…' : 'Save Prizes', {
          look: 'primary',
          disabled: isSaving,
          on: on.action('format-prize-save'),
        }),
      )}`,
  );
}

export const prizes: Section = {
  needs: ['event.prizes'],
  draw,
  on: [on, pieceEvents(prizeListEvents, prizeEditor)],
};
