/*
 * Renders the code, status badge and round of a running tournament as a fragment, so the caller
 * supplies the surrounding element.
 */
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { classNames } from '#shared/lib/class-names';
import { ownValue } from '#shared/lib/records';
import type { TournamentPhase } from '#shared/tournament/live-tournaments';

interface Phase {
  label: string;
  tone: string;
}

/**
 * The record type makes the compiler demand an entry for each `TournamentPhase`, so a new phase
 * can't be forgotten here.
 */
const PHASES: Readonly<Record<TournamentPhase, Phase>> = {
  LOBBY: { label: 'Lobby', tone: 'cyan' },
  BRACKET_SHOW: { label: 'Bracket', tone: 'cyan' },
  MATCH_ACTIVE: { label: 'Matches Active', tone: 'red' },
  MATCH_END: { label: 'Match End', tone: 'gold' },
  TOURNAMENT_END: { label: 'Complete', tone: 'green' },
  CANCELLED: { label: 'Cancelled', tone: 'red' },
};

/** The status of the tournament. */
function PhaseBadge({ status }: { status: string }) {
  // `status` is a plain string and may miss the table: an unlisted 'PAUSED' would show as the
  // label 'PAUSED', and its empty tone adds no colour class.
  const { label, tone } = ownValue<Phase>(PHASES, status) ?? { label: status, tone: '' };
  return <span className={classNames('qlmr-badge', tone && `qlmr-badge--${tone}`)}>{label}</span>;
}

/** The key facts about a running tournament. */
export function TournamentFacts({ tournament }: { tournament: LiveTournament }) {
  const { code, status, currentRound, format, phase } = tournament;
  const isCut = format === 'SWISS_TOPCUT' && phase === 'TOP_CUT';
  return (
    <>
      <code>{code}</code>
      <PhaseBadge status={status} />
      <span>
        Round {currentRound}
        {isCut && ' · Top cut'}
      </span>
    </>
  );
}
