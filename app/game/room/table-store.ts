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
  /** Orientation of the other players' cameras, by player id. */
  cameras: ReadonlyMap<string, CameraSettings>;
  proposal: DamageProposal | null;
  answer: DefenderAnswer;
  /**
   * The `answer` that the player has already sent (confirmed, sent back or denied). The same object as `answer` until
   * that changes.
   */
  givenAnswer: DefenderAnswer | null;
  /** The opponent whom the player has hidden and muted. Known only to this client, and kept for a rematch. */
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

/** State of the table that isn't part of `GameState`: camera settings and the current damage proposal. */
export const useTableStore = createPlayerStore<TableState>(() => EMPTY_TABLE);

export const useIsFeedCut = (opponent: Pick<GamePlayer, 'id'> | null) =>
  useTableStore(({ cutPlayerId }) => opponent !== null && opponent.id === cutPlayerId);

/** The answer that accepts the proposal unchanged. */
export const asProposed = ({ amount }: DamageProposal): DefenderAnswer => ({
  ...NO_ANSWER,
  finalDamage: amount,
});

/** Listens to the table's events. The room must have been joined before. Returns the function that stops it. */
export function watchTable(): () => void {
  const isMe = (id: string) => id === useGameStore.getState().myPlayerId;
  const say = (line: string) => line && useGameStore.getState().addSystemMessage(line);
  const endProposal = () => useTableStore.setState({ proposal: null });

  useTableStore.setState(({ cutPlayerId }) => ({ ...EMPTY_TABLE, cutPlayerId }));
  return handleEvents(
    getGameSocket(),
    {
      // An answer sent on a dead connection is lost, and not every service repeats the proposal: allow answering again.
      connect: () => useTableStore.setState({ givenAnswer: null }),
      'game:camera_settings': ({ playerId, ...camera }) =>
        useTableStore.setState(({ cameras }) => ({ cameras: new Map(cameras).set(playerId, camera) })),
      'game:player_disconnected'({ playerId }) {
        if (!isMe(playerId)) captureEventFrame('disconnect');
      },
      'game:damage_proposed': (proposal) =>
        useTableStore.setState({ proposal, answer: asProposed(proposal) }),
      'game:proposal_adjusted'({ adjustedBy, ...answer }) {
        // Skip the player's own adjustments: by the time they are echoed, `answer` may already be newer.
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

/** "" if nothing happened. */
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
