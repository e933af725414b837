import type { Match, OpenProposal } from './match';

/** Puts the damage on the table that was proposed next. */
export function openNextProposal(match: Match): void {
  const [next = null, ...others] = match.nextProposals;
  match.openProposal = next;
  match.nextProposals = others;
  if (next) match.everybody().emit('game:damage_proposed', next.proposal);
}

/** For a player who can't answer them any more. */
export function dropProposalsTo(match: Match, defenderId: string): void {
  const isForThem = ({ proposal }: OpenProposal) => proposal.defenderId === defenderId;
  match.nextProposals = match.nextProposals.filter((next) => !isForThem(next));
  if (!match.openProposal || !isForThem(match.openProposal)) return;
  match.everybody().emit('game:proposal_cancelled');
  openNextProposal(match);
}
