/*
 * Connects the shared ban list editor to the wizard. `banEditor` builds the editor's view of a
 * wizard, for drawing as well as for events, and edits end up in `plan.banList`.
 */
import { kept } from '#modules/kit/frame/kept';
import { pieceEvents } from '#modules/kit/frame/page-events';
import { panel } from '#modules/kit/pieces/panel';
import {
  type BanEditor,
  banListEvents,
  drawBanList,
  newBanSearch,
} from '#modules/tournament-console/ruleset/ban-list';
import { isDiceThrone, type Wizard, type WizardStep } from './wizard';

/**
 * The search isn't part of the plan, so it is never sent with the tournament.
 */
const search = kept((_: Wizard) => newBanSearch());

function banEditor(wizard: Wizard): BanEditor {
  const { console, frame, plan } = wizard;
  return {
    console,
    frame,
    place: 'builder',
    gameType: plan.gameType,
    banList: plan.banList,
    search: search(wizard),
    // Reads the list from the plan at the time of the edit, since `banList` above may be out of
    // date by then.
    change(edit) {
      plan.banList = edit(plan.banList);
    },
  };
}

export const bans: WizardStep = {
  label: 'Bans',
  isPart: isDiceThrone,
  draw: (wizard) =>
    panel({ title: 'Bans', key: 'bans', className: 'qlmr-tn-section' }, drawBanList(banEditor(wizard))),
  on: [pieceEvents(banListEvents, banEditor)],
};
