/*
 * Shows the ban list with its editor, and names the players whose heroes a ban has just taken. The
 * editor hands over each change as a function from one list to the next; the desk's queue runs
 * these one at a time, and save applies each to the list then held and sends the whole result. The
 * answer brings the affected players, who stay listed until the next successful save.
 */
import { BanListAnswer } from '#shared/api/tournament-calls';
import type { BanList } from '#shared/api/tournaments';
import { change, outcome, sendOnNewest } from '#shared/console-ui/desk/change';
import { type Desk, kept } from '#shared/console-ui/desk/desk';
import type { Section } from '#shared/console-ui/desk/sections';
import { heroName, loadHeroRoster } from '#shared/console-ui/heroes';
import { playerName } from '#shared/console-ui/players';
import {
  type BanEditor,
  banListEvents,
  drawBanList,
  newBanSearch,
} from '#shared/console-ui/ruleset/ban-list';
import { startSwap } from '#shared/console-ui/tabs/players/swap-seat';
import { html, type Markup } from '#shared/lib/markup';
import { taskQueue } from '#shared/lib/task-queue';
import { button } from '#shared/ui/kit/button';
import { panel } from '#shared/ui/kit/panel';
import { row } from '#shared/ui/kit/row';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents, pieceEvents } from '#shared/ui/page-module/page-events';

const BANS = 'bans';

const states = kept(() => ({
  search: newBanSearch(),
  /** Who brought a hero that the last ban took from them. */
  affected: [] as BanListAnswer['affectedPlayers'],
  /** However fast one ban follows another, each builds on the last. */
  queue: taskQueue(),
}));

interface Ban {
  edit(banList: BanList): BanList;
  /**
   * Starts as false and is set by save once it is done, which is how the queued task learns of
   * success.
   */
  isSaved: boolean;
}

const save = change<Ban>({
  place: BANS,
  // The edit runs inside the callback, on the list the tournament has at that moment. Applied to
  // the list that was drawn, it could undo a ban made since.
  send: ({ edit }, desk) =>
    sendOnNewest(desk, () => desk.api('PUT', '/banlist', edit(desk.tournament.banList))),
  failure: 'Could not save the ban list.',
  done(answer, desk, ban) {
    ban.isSaved = true;
    // Replaced and not added to: an answer without a readable list of players empties the earlier
    // one.
    states(desk).affected = broughtBy(answer, BanListAnswer)?.affectedPlayers ?? [];
  },
});

function banEditor(desk: Desk): BanEditor {
  const { console, frame, tournament } = desk;
  const { search, queue } = states(desk);
  return {
    console,
    frame,
    idPrefix: 'tn-f',
    gameType: tournament.gameType,
    banList: tournament.banList,
    search,
    // Gives true once the ban is saved and false otherwise, so that the editor can tell the two
    // apart.
    change: (edit) =>
      queue(async () => {
        const ban: Ban = { edit, isSaved: false };
        await save(ban, desk);
        return ban.isSaved;
      }),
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
  // Kept apart from the tournament's record, since these players are known only from the answer to
  // a save.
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
            title: `${playerName(name)} (${heroes.map(nameOf).join(', ')})`,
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
  enter: loadHeroRoster,
};
