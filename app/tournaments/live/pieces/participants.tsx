import { displayPlayerName } from '#shared/account/deleted-players';
import type { LiveParticipant } from '#shared/api/live-tournament-events';
import { PlayerLink } from '../../../players/player-link';
import './participants.css';

type Participants = readonly LiveParticipant[];

/**
 * The name of a player in a match. `stranger` is used for players who have left the tournament, "TBD" for those who
 * aren't decided yet.
 */
export function participantName(
  participants: Participants,
  playerId: string | null,
  stranger = 'Unknown',
): string {
  if (!playerId) return 'TBD';
  const found = participants.find((participant) => participant.playerId === playerId);
  return found?.displayName ? displayPlayerName(found.displayName) : stranger;
}

interface ParticipantLinkProps {
  participants: Participants;
  playerId: string | null;
  stranger?: string;
}

/** The same name, as a link that opens the player's card. */
export function ParticipantLink({ participants, playerId, stranger }: ParticipantLinkProps) {
  const name = participantName(participants, playerId, stranger);
  return playerId ? (
    <PlayerLink playerId={playerId} displayName={name} liveSession />
  ) : (
    <em className="qlmr-tourney-tbd">{name}</em>
  );
}

/** Converts a hero's slug into words. */
export const characterName = (slug: string) => slug.replaceAll('-', ' ');

export const recordText = ({ wins, losses }: Pick<LiveParticipant, 'wins' | 'losses'>) =>
  `${wins}W-${losses}L`;
