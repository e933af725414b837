import { SECOND_MS } from '#shared/lib/dates';
import type { Match, OpenProposal } from './match';

/** Nobody has read the next proposal by then: what comes earlier answers the one before, on a slow line. */
const UNREAD_MS = SECOND_MS;

/** Puts the damage on the table that was proposed next. */
export function openNextProposal(match: Match): void {
  const [next = null, ...others] = match.nextProposals;
  if (next && match.openProposal) next.followedAt = match.now();
  match.openProposal = next;
  match.nextProposals = others;
  if (next) match.everybody().emit('game:damage_proposed', next.proposal);
}

/** Tells a connection or all pages of a player, by their id, what waits for an answer. */
export function tellProposal(match: Match, to: string, { proposal, answer }: OpenProposal): void {
  match.one(to).emit('game:damage_proposed', proposal);
  if (answer) match.one(to).emit('game:proposal_adjusted', { adjustedBy: '', ...answer });
}

/** The proposal that the player's command is about. Commands don't name it, so null when it may be the one before. */
export function proposalFor(match: Match, playerId: string): OpenProposal | null {
  const { openProposal, now } = match;
  if (!openProposal?.followedAt || now() - openProposal.followedAt >= UNREAD_MS) return openProposal;
  // Their page takes the proposal for answered, and has to offer it again.
  tellProposal(match, playerId, openProposal);
  return null;
}

/** For a player who can't answer them any more. */
export function dropProposalsTo(match: Match, defenderId: string): void {
  const isForThem = ({ proposal }: OpenProposal) => proposal.defenderId === defenderId;
  match.nextProposals = match.nextProposals.filter((next) => !isForThem(next));
  if (!match.openProposal || !isForThem(match.openProposal)) return;
  match.everybody().emit('game:proposal_cancelled');
  openNextProposal(match);
}
