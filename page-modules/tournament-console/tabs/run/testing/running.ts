import { type Answer, settled } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from '#modules/tournament-console/testing/mounted-console';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { installModule } from '#shared/lib/qlmr';
import { ORGANIZER_ACTIONS } from '#shared/permissions/domains';
import { demoBuilderModule, installTournamentModules } from '#shared/tournament/page-modules';

const PATH = '/tournament/tournaments/t1';

type Answers = Readonly<Record<string, Answer>>;

/**
 * The Run tab of a tournament, before somebody who may do everything there. The paths of `answers` continue that of the
 * tournament, as in "POST /next-round", those of `others` are whole.
 */
export async function running(tournament: object, answers: Answers = {}, others: Answers = {}) {
  installTournamentModules();
  installModule('tournamentDemoBuilder', demoBuilderModule, 'keep');
  let record = { status: 'active', viewerCan: ORGANIZER_ACTIONS, ...tournament };
  const answered = Object.entries(answers).map(([request, answer]) => {
    const [method, path] = request.split(' ');
    return [`${method} ${PATH}${path}`, answer];
  });
  const console = await mountedConsole(
    { [`GET ${PATH}`]: () => sampleTournament(record), ...Object.fromEntries(answered), ...others },
    { initial: { view: 'console', tournamentId: 't1' } },
  );
  console.requests.length = 0;

  function button(label: string): HTMLButtonElement {
    const found = [...console.root.querySelectorAll('button')].find(
      ({ textContent }) => textContent?.trim() === label,
    );
    if (!found) throw new Error(`There is no button "${label}"`);
    return found;
  }

  return {
    ...console,
    /** What the service tells of it from now on. */
    becomes(changes: object) {
      record = { ...record, ...changes };
    },
    /** What was sent with a request, or undefined when it wasn't sent. */
    sent(request: string) {
      const [method, path] = request.split(' ');
      return console.bodies[`${method} ${PATH}${path}`];
    },
    button,
    async pressButton(label: string) {
      button(label).click();
      await settled();
    },
    async enter(selector: string, value: string) {
      const field = console.find(selector) as HTMLInputElement;
      field.value = value;
      field.dispatchEvent(new Event('input', { bubbles: true }));
      field.dispatchEvent(new Event('change', { bubbles: true }));
      await settled();
    },
  };
}

/** Two players of Dice Throne, with three heroes each. */
export const PLAYERS = [
  { id: 'ann', name: 'Ann', roster: ['monk', 'druid', 'barbarian'] },
  { id: 'bo', name: 'Bo', roster: ['monk', 'duelist', 'pyromancer'] },
];

/** A round of these matches. Those of the first table on are Ann's against Bo. */
export function roundOf(...matches: object[]): object {
  return {
    currentRound: 1,
    players: PLAYERS,
    rounds: [
      {
        matches: matches.map((match, index) => ({
          id: `m${index + 1}`,
          table: index + 1,
          player1Id: 'ann',
          player2Id: 'bo',
          ...match,
        })),
      },
    ],
  };
}

export const REPORTED = { status: 'complete' };
