/*
 * Turns changes of the draft into spoken messages. Each render works out the text of the phase,
 * the list of bans and whether time is running out, and two effects announce them when they
 * change. The effect events read the values of the latest render, so the clock can tick without
 * causing a new message.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { announce } from '#modules/kit/dom/announce';
import type { DraftRoll, DraftState } from '#shared/api/drafts';
import { countText } from '#shared/lib/texts';
import { drafterOf, isDraftTurn } from '#shared/lobby/draft-turns';
import { useHeroNames } from '../roster/heroes';
import { deckName, draftStepIndex, draftSteps, draftStyle } from './draft-context';
import { draftTurnText } from './draft-turn-text';

const LAST_SECONDS = 10;

function rollsText(draft: DraftState, order: string, rolls: readonly DraftRoll[]): string {
  // Results are added as they arrive, for example "Rolling for ban order. Ana: 4". Each new one
  // changes the phase text and so causes another announcement.
  const results = rolls.map(({ playerId, roll }) => `${drafterOf(draft, playerId)?.displayName}: ${roll}`);
  // Before the first roll the joined results are empty, and trim removes the space left at the
  // end.
  return [`Rolling for ${order}.`, results.join(', ')].join(' ').trim();
}

/** The announcement of a phase for screen readers. */
function phaseText(draft: DraftState, playerId: string | null): string {
  const style = draftStyle(draft);
  switch (draft.phase) {
    case 'WAITING':
    case 'DONE':
      return '';
    case 'BAN_ROLL':
      return rollsText(draft, 'ban order', draft.banRollResults);
    case 'ORDER_ROLL':
      return rollsText(draft, 'pick and turn order', draft.orderRollResults);
    case 'REVEAL':
      return 'Match ready.';
    case 'ROSTER_SELECT':
    case 'CONFIRM':
      return draftSteps(style)[draftStepIndex(draft.phase, style)]?.hint ?? '';
    default:
      return draftTurnText(draft, playerId);
  }
}

/** Announces each phase, whose turn it is, bans, and the last seconds to screen readers. */
export function useSpokenDraft(draft: DraftState | null, playerId: string | null, timeLeft: number): void {
  const heroNames = useHeroNames();
  const saidBans = useRef<readonly string[]>([]);
  const bans = (draft?.players ?? []).flatMap(({ displayName, bannedCharacterId: item }) => {
    if (!draft || item === null) return [];
    const name = draft.itemKind === 'deck' ? deckName(draft, item) : (heroNames.get(item) ?? item);
    return `${name} of ${displayName} is banned.`;
  });
  const phase = draft ? phaseText(draft, playerId) : '';
  const isTimed =
    draft !== null && draft.timerEndsAt !== null && playerId !== null && isDraftTurn(draft, playerId);
  const timeText = `${countText(timeLeft, 'second')} left.`;
  // Stays true from 10 down to 1, so the effect that depends on it speaks once and not every
  // second.
  const isRunningOut = isTimed && timeLeft > 0 && timeLeft <= LAST_SECONDS;

  const sayPhase = useEffectEvent(() => {
    // Bans are compared by their whole sentence, so those already handled are not repeated with
    // the next phase.
    const newBans = bans.filter((ban) => !saidBans.current.includes(ban));
    // Updated even if the phase has no text and nothing is said.
    saidBans.current = bans;
    if (phase) announce([...newBans, phase, isTimed && timeText].filter(Boolean).join(' '));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: announces again when either changes.
  useEffect(() => sayPhase(), [phase, bans.length]);

  const sayTime = useEffectEvent(() => announce(timeText));
  useEffect(() => {
    if (isRunningOut) sayTime();
  }, [isRunningOut]);
}
