/*
 * Edits the prize list as a draft kept for the desk and saves it on request. While the draft is
 * null, the editor shows the desk's own list; the first edit records that list as the merge base
 * and starts the draft. Saving compares the base with the current list to decide between replacing
 * and merging. Afterwards the base moves to the desk's list, while the draft stays.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, pieceEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { saveSettings } from '#modules/tournament-console/desk/save-settings';
import type { Section } from '#modules/tournament-console/desk/sections';
import { maxPrizeRows } from '#modules/tournament-console/host-choices';
import {
  drawPrizeList,
  namedPrizes,
  type PrizeDraft,
  type PrizeEditor,
  prizeDrafts,
  prizeListEvents,
} from '#modules/tournament-console/ruleset/prize-list';
import { html, type Markup } from '#shared/lib/markup';
import { isSame, mergeLists } from '#shared/lib/merging';
import { sortedBy } from '#shared/lib/sorting';
import type { PrizeRow } from '#shared/tournament/formats/prizes';

const PRIZES = 'prizes';

interface Draft {
  /**
   * The list on the service when it was first edited here or last saved, as the base for merging. Unused while `prizes`
   * is null.
   */
  before: readonly PrizeRow[];
  prizes: readonly PrizeDraft[] | null;
}

const drafts = kept((): Draft => ({ before: [], prizes: null }));

function prizeEditor(desk: Desk): PrizeEditor {
  const draft = drafts(desk);
  return {
    place: 'format',
    prizes: draft.prizes ?? prizeDrafts(desk.tournament.prizeList),
    change(prizes) {
      // Only the first edit sets the base. Taking it again on later edits would hide from the
      // merge whatever had changed in between.
      if (!draft.prizes) draft.before = desk.tournament.prizeList;
      draft.prizes = prizes;
    },
  };
}

const save = change<Draft>({
  place: PRIZES,
  send({ before, prizes }, desk) {
    return saveSettings(desk, '/prizes', ({ prizeList }) => {
      // Without a draft there is nothing to merge, so the list goes back as it was received.
      if (!prizes) return { prizeList };
      const mine = namedPrizes(prizes);
      if (isSame(before, prizeList)) return { prizeList: mine };
      // Another organizer has changed the list meanwhile: keep their changes to other places.
      const merged = mergeLists(before, mine, prizeList, ({ place }) => place);
      // Rows are cut from the end, so the sort has to come first. With a limit of 2, places 3, 1
      // and 2 become 1 and 2.
      const inOrder = sortedBy(merged, (a, b) => a.place - b.place);
      return { prizeList: inOrder.slice(0, maxPrizeRows()) };
    });
  },
  failure: 'Could not save prizes.',
  // A later save then merges against what this one stored, instead of taking these rows for
  // another organizer's change.
  loaded(_, desk) {
    drafts(desk).before = desk.tournament.prizeList;
  },
});

/**
 * The spread hands `save` a snapshot, so an edit made during the request changes the kept draft
 * but not the values being sent.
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
