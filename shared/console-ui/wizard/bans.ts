/*
 * Turns the shared ban list editor into a step of the wizard. An adapter presents the wizard in
 * the shape the editor expects, and both the drawing and the events go through it, so they work on
 * the same plan and the same search.
 */
import {
  type BanEditor,
  banListEvents,
  drawBanList,
  newBanSearch,
} from '#shared/console-ui/ruleset/ban-list';
import { panel } from '#shared/ui/kit/panel';
import { kept } from '#shared/ui/page-module/kept';
import { pieceEvents } from '#shared/ui/page-module/page-events';
import { isDiceThrone, type Wizard, type WizardStep } from './wizard';

/**
 * Kept for each wizard, because the adapter is built anew at every use and would otherwise start a
 * new search each time.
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
    // The edit gets the list as it is at that moment, and its result replaces the one in the plan.
    // Nothing is sent.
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
