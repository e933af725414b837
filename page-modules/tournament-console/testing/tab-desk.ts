import { type Answer, settled } from '#modules/kit/frame/testing/fake-host';
import { enterIn, findIn, sendIn } from '#modules/kit/testing/controls';
import { ORGANIZER_ACTIONS } from '#shared/permissions/domains';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import { deskWith } from './desk-with';
import { sampleTournament } from './sample-tournament';

/** The viewer has all rights, and players bring no heroes unless the format says so. */
function tournamentWith({ format = {}, ...given }: { format?: object; [field: string]: unknown }) {
  return sampleTournament({
    viewerCan: ORGANIZER_ACTIONS,
    players: [
      { id: 'ann', name: 'Ann' },
      { id: 'bo', name: 'Bo' },
    ],
    formatConfigV2: { ...FORMAT_PRESETS_V2.custom.config, heroRule: 'open', bring: 0, ...format },
    ...given,
  });
}

/** Opens a tab of a tournament. Keys of `answers` without a leading slash are relative to the tournament. */
export function tabDesk(
  tab: string,
  given: Parameters<typeof tournamentWith>[0] = {},
  answers: Readonly<Record<string, Answer>> = {},
) {
  let record = tournamentWith(given);
  const sent: [request: string, body: unknown][] = [];
  const path = '/tournament/tournaments/t1';
  const { desk } = deskWith(
    {
      [`GET ${path}`]: () => record,
      ...Object.fromEntries(
        Object.entries(answers).map(([request, answer]) => [
          request.replace(/ (?!\/)/, ` ${path}/`),
          (body: unknown) => {
            sent.push([request, body]);
            return answer;
          },
        ]),
      ),
    },
    record,
  );
  desk.openTab(tab);
  desk.frame.redraw();
  const { root } = desk.frame;

  const find = <Found extends HTMLElement = HTMLElement>(selector: string) => findIn<Found>(root, selector);
  return {
    desk,
    sent,
    find,
    has: (selector: string) => root.querySelector(selector) !== null,
    text: (selector = '.qlmr-tn-tab') => find(selector).textContent?.replace(/\s+/g, ' ').trim() ?? '',
    /** Names of the players in the order of the list. */
    names: () => [...root.querySelectorAll('.qlmr-listrow__title')].map((title) => title.textContent?.trim()),
    async press(selector: string) {
      find(selector).click();
      await settled();
    },
    async enter(selector: string, value: string) {
      enterIn(root, selector, value);
      await settled();
    },
    /** Clicks an item in the menu of a player or team. */
    async choose(id: string, action: string) {
      find(`[data-action="player-row-menu"][data-id="${id}"]`).click();
      find(`[role="menuitem"][data-action="${action}"]`).click();
      await settled();
    },
    async submit(form: string) {
      sendIn(root, `[data-form="${form}"]`);
      await settled();
    },
    /** Changes the tournament as another organizer would, and refreshes the page. */
    async change(changes: object) {
      record = tournamentWith({ ...given, ...changes });
      await Promise.all([desk.refresh(), settled()]);
    },
  };
}
