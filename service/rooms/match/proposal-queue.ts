import { SECOND_MS } from '#shared/lib/dates';
import type { Match, OpenProposal } from './match';

/** After a proposal opens, commands that arrive within this time were probably meant for the previous one. */
const UNREAD_MS = SECOND_MS;

/** Opens the proposal that has waited longest. */
export function openNextProposal(match: Match): void {
  const [next = null, ...others] = match.nextProposals;
  if (next && match.openProposal) next.followedAt = match.now();
  match.openProposal = next;
  match.nextProposals = others;
  if (next) match.everybody().emit('game:damage_proposed', next.proposal);
}

/** Sends an open proposal to one socket or to all clients of a player, by their id. */
export function tellProposal(match: Match, to: string, { proposal, answer }: OpenProposal): void {
  match.one(to).emit('game:damage_proposed', proposal);
  if (answer) match.one(to).emit('game:proposal_adjusted', { adjustedBy: '', ...answer });
}

/**
 * The proposal that the player's command refers to. Commands don't contain its id, so the result is null when they may
 * mean the previous one.
 */
export function proposalFor(match: Match, playerId: string): OpenProposal | null {
  const { openProposal, now } = match;
  if (!openProposal?.followedAt || now() - openProposal.followedAt >= UNREAD_MS) return openProposal;
  // The client believes that it has answered this proposal, so it must receive it again.
  tellProposal(match, playerId, openProposal);
  return null;
}

/** Removes all proposals for a player who can no longer answer them. */
export function dropProposalsTo(match: Match, defenderId: string): void {
  const isForThem = ({ proposal }: OpenProposal) => proposal.defenderId === defenderId;
  match.nextProposals = match.nextProposals.filter((next) => !isForThem(next));
  if (!match.openProposal || !isForThem(match.openProposal)) return;
  match.everybody().emit('game:proposal_cancelled');
  openNextProposal(match);
}
