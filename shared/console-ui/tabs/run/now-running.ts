import type { TournamentRecord } from '#shared/api/tournaments';
import type { Section } from '#shared/console-ui/desk/sections';
import { html } from '#shared/lib/markup';
import { panel } from '#shared/ui/kit/panel';

/** How the current round is called: "R3", "Top 8", "Groups R1/3". */
export function roundLabel({
  stage,
  currentRound,
  totalRounds,
  rounds,
  bracketView,
}: TournamentRecord): string {
  const round = rounds[currentRound - 1];
  if (stage === 'elimination') {
    return bracketView?.header.roundLabel || (round ? `Top ${2 * round.matches.length}` : 'Top Cut');
  }
  if (stage === 'groups') return `Groups R${currentRound || 1}${totalRounds ? `/${totalRounds}` : ''}`;
  return currentRound > 0 ? `R${currentRound}` : 'Registration';
}

export const nowRunning: Section = {
  draw({ tournament }) {
    const { stage, totalRounds, playerCount, rounds, currentRound } = tournament;
    const tables = rounds[currentRound - 1]?.matches.length ?? 0;
    return panel(
      { title: 'Now Running', key: 'now-running' },
      html`
        <p class="qlmr-tn-round">${roundLabel(tournament)}</p>
        ${totalRounds && stage !== 'elimination' && html`<p>OF ${totalRounds} ROUNDS</p>`}
        <p>${playerCount} PLAYERS${tables > 0 && ` • ${tables} TABLES`}</p>`,
    );
  },
};
