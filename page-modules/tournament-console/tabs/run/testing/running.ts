import { type Answer, settled } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from '#modules/tournament-console/testing/mounted-console';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { installModule } from '#shared/lib/qlmr';
import { ORGANIZER_ACTIONS } from '#shared/permissions/domains';
import { demoBuilderModule, installTournamentModules } from '#shared/tournament/page-modules';

const PATH = '/tournament/tournaments/t1';

type Answers = Readonly<Record<string, Answer>>;

/**
 * Opens the Run tab of a tournament for an organizer with all rights. Paths in `answers` are relative to the tournament
 * (e.g. "POST /next-round"), those in `others` are complete.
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
    if (!found) throw new Error(`No button with the label "${label}"`);
    return found;
  }

  return {
    ...console,
    /** Changes the tournament on the service. */
    becomes(changes: object) {
      record = { ...record, ...changes };
    },
    /** The body of a request; undefined if it wasn't sent. */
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

/** Two players of Dice Throne with three heroes each. */
export const PLAYERS = [
  { id: 'ann', name: 'Ann', roster: ['monk', 'druid', 'barbarian'] },
  { id: 'bo', name: 'Bo', roster: ['monk', 'duelist', 'pyromancer'] },
];

/** A tournament in round 1 with these matches, by default between Ann and Bo. */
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
