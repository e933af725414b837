/*
 * Edits the ban list and saves it after each edit, without a save button. An edit is applied to
 * the merged list, stored in the draft and sent at once; drawing reads the same merged list, so
 * bans made here and by other organizers appear together. After a successful save the answer names
 * the players hit by the ban, and each gets a button that starts a swap on the Players tab.
 */
import { outcome } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, pieceEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { row } from '#modules/kit/pieces/row';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { saveSettings } from '#modules/tournament-console/desk/save-settings';
import type { Section } from '#modules/tournament-console/desk/sections';
import { heroName, loadHeroRoster } from '#modules/tournament-console/heroes';
import {
  type BanEditor,
  banListEvents,
  drawBanList,
  newBanSearch,
} from '#modules/tournament-console/ruleset/ban-list';
import { startSwap } from '#modules/tournament-console/tabs/players/swap-seat';
import { BanListAnswer } from '#shared/api/tournament-calls';
import type { BanList } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { mergeChanges } from '#shared/lib/merging';

const BANS = 'bans';

const states = kept(() => ({
  search: newBanSearch(),
  /** Players whose hero was removed by the last ban. */
  affected: [] as BanListAnswer['affectedPlayers'],
  /** `told` is the list last received from the service, `mine` the one with local changes. */
  draft: null as { told: BanList; mine: BanList } | null,
}));

/** Merges the local changes into the latest list from the service, which other organizers may have changed. */
function currentBans(desk: Desk): BanList {
  const state = states(desk);
  const told = desk.tournament.banList;
  const mine = state.draft ? mergeChanges(state.draft.told, state.draft.mine, told) : told;
  // Storing the merged list with the new `told` makes it the base of the next merge. If `told` had
  // no cards, `mine` has `A` and the service now has `B`, the draft becomes `told` with `B` and
  // `mine` with both, so `A` still counts as a local change.
  state.draft = { told, mine };
  return mine;
}

/**
 * A failed save leaves the draft alone, so its ban is sent again with the next one.
 */
const save = change({
  place: BANS,
  overlaps: true,
  async send(_, desk) {
    // Passing a function leaves the merge to the moment the request body is needed, instead of
    // fixing the list beforehand.
    const answer = await saveSettings(desk, '/banlist', () => currentBans(desk));
    // An answer without affected players empties the list; a failed save keeps the previous one.
    if (answer.ok) states(desk).affected = broughtBy(answer, BanListAnswer)?.affectedPlayers ?? [];
    return answer;
  },
  failure: 'Could not save the ban list.',
});

function banEditor(desk: Desk): BanEditor {
  const { console, frame, tournament } = desk;
  const state = states(desk);
  return {
    console,
    frame,
    place: 'format',
    gameType: tournament.gameType,
    banList: currentBans(desk),
    search: state.search,
    change(edit) {
      // `told` must be the list that `currentBans` has just merged with, or the next merge would
      // mistake changes of others for local ones.
      state.draft = { told: desk.tournament.banList, mine: edit(currentBans(desk)) };
      void save({}, desk);
    },
  };
}

const on = pageEvents<Desk>()({
  actions: {
    'format-ban-swap'({ id }: { id: string }, desk) {
      startSwap(desk, id);
      desk.openTab('players');
    },
  },
});

function draw(desk: Desk): Markup {
  return panel(
    { title: 'Bans', key: 'bans', className: 'qlmr-tn-section' },
    html`${drawBanList(banEditor(desk))}${outcome(desk, BANS)}${drawAffected(desk)}`,
  );
}

function drawAffected(desk: Desk): Markup | false {
  const { affected } = states(desk);
  const nameOf = (hero: string) => heroName(desk.console, desk.tournament.gameType, hero);
  return (
    affected.length > 0 &&
    html`
      <div>
        <h3>These players have a now-banned hero on their roster:</h3>
        ${affected.map(({ id, name, heroes }) =>
          row({
            key: id,
            title: `${hostRules.displayPlayerName(name)} (${heroes.map(nameOf).join(', ')})`,
            action: button('Swap', { size: 'sm', on: on.action('format-ban-swap', { id }) }),
          }),
        )}
      </div>`
  );
}

export const bans: Section = {
  needs: ['event.banlist'],
  draw,
  on: [on, pieceEvents(banListEvents, banEditor)],
  load: loadHeroRoster,
};
