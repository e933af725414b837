import type { EventsOf } from '#shared/api/events';
import {
  type CameraSettings,
  type DamageProposal,
  type DefenderAnswer,
  GameServerEvents,
} from '#shared/api/game-events';
import type { GamePlayer } from '#shared/api/game-state';
import { getGameSocket } from '../../core/realtime/game-socket';
import { handleEvents } from '../../core/realtime/handle-events';
import { createPlayerStore } from '../../core/session/player-store';
import { captureEventFrame } from '../../safety/evidence/capture-session';
import { useGameStore } from '../session/game-store';

interface TableState {
  /** How the others' cameras stand, by player id. */
  cameras: ReadonlyMap<string, CameraSettings>;
  proposal: DamageProposal | null;
  answer: DefenderAnswer;
  /** The `answer` with which the player has confirmed the proposal, sent it back or denied it. */
  givenAnswer: DefenderAnswer | null;
  /** The opponent whom the player neither sees nor hears, which nobody else knows. A rematch keeps it. */
  cutPlayerId: string | null;
}

const NO_ANSWER: DefenderAnswer = { finalDamage: 0, counterDamage: 0, defenderHeal: 0 };
const EMPTY_TABLE: TableState = {
  cameras: new Map(),
  proposal: null,
  answer: NO_ANSWER,
  givenAnswer: null,
  cutPlayerId: null,
};

/** What the players at a table tell each other beside the game's state. */
export const useTableStore = createPlayerStore<TableState>(() => EMPTY_TABLE);

export const useIsFeedCut = (opponent: Pick<GamePlayer, 'id'> | null) =>
  useTableStore(({ cutPlayerId }) => opponent !== null && opponent.id === cutPlayerId);

/** The damage as it was proposed. */
export const asProposed = ({ amount }: DamageProposal): DefenderAnswer => ({
  ...NO_ANSWER,
  finalDamage: amount,
});

/** Follows the table until the returned function is called. The room must have been joined. */
export function watchTable(): () => void {
  const isMe = (id: string) => id === useGameStore.getState().myPlayerId;
  const say = (line: string) => line && useGameStore.getState().addSystemMessage(line);
  const endProposal = () => useTableStore.setState({ proposal: null });

  useTableStore.setState(({ cutPlayerId }) => ({ ...EMPTY_TABLE, cutPlayerId }));
  return handleEvents(
    getGameSocket(),
    {
      // An answer that was given on a dead line is lost, and not every service asks again.
      connect: () => useTableStore.setState({ givenAnswer: null }),
      'game:camera_settings': ({ playerId, ...camera }) =>
        useTableStore.setState(({ cameras }) => ({ cameras: new Map(cameras).set(playerId, camera) })),
      'game:player_disconnected'({ playerId }) {
        if (!isMe(playerId)) captureEventFrame('disconnect');
      },
      'game:damage_proposed': (proposal) =>
        useTableStore.setState({ proposal, answer: asProposed(proposal) }),
      'game:proposal_adjusted'({ adjustedBy, ...answer }) {
        // What the player sees runs ahead of the room.
        if (!isMe(adjustedBy)) useTableStore.setState({ answer });
      },
      'game:damage_resolved': endProposal,
      'game:proposal_cancelled': endProposal,
      'game:proposal_sent_back'(sentBack) {
        endProposal();
        say(sentBackLine(sentBack));
      },
      'game:upkeep_resolved': (upkeep) => say(upkeepLine(upkeep)),
      'game:status_applied': ({ appliedBy, name, stacks, targetName }) =>
        say(`${appliedBy} applied ${name} (${stacks}) to ${targetName}`),
      'game:status_removed': ({ name, targetName }) => say(`${name} removed from ${targetName}`),
    },
    GameServerEvents,
  );
}

type Told<Event extends keyof typeof GameServerEvents> = Parameters<
  EventsOf<typeof GameServerEvents>[Event]
>[0];

function sentBackLine(sentBack: Told<'game:proposal_sent_back'>): string {
  const { sentBackBy, proposal, reason } = sentBack;
  const { adjustedDamage = proposal.amount, adjustedCounter = 0, adjustedHeal = 0 } = sentBack;
  const suggestions = [
    adjustedDamage !== proposal.amount && `dmg→${adjustedDamage}`,
    adjustedCounter > 0 && `counter→${adjustedCounter}`,
    adjustedHeal > 0 && `heal→${adjustedHeal}`,
  ].filter(Boolean);
  const suggested = suggestions.length > 0 ? ` (suggested: ${suggestions.join(', ')})` : '';
  const why = reason ? ` — "${reason}"` : '';
  return `${sentBackBy} sent back ${proposal.amount} ${proposal.type} damage${suggested}${why}`;
}

/** "" when nothing came of it. */
function upkeepLine(upkeep: Told<'game:upkeep_resolved'>): string {
  const { playerName, damage, healing, removedEffects } = upkeep;
  return [
    damage > 0 && `${playerName} took ${damage} status effect damage`,
    healing > 0 && `${playerName} healed ${healing} from status effects`,
    removedEffects.length > 0 && `Expired: ${removedEffects.join(', ')}`,
  ]
    .filter(Boolean)
    .join('. ');
}
