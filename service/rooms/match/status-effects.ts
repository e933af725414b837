/*
 * Puts status effects on a player's seat, restacks them and takes them off. Applying adds to a
 * held effect or pushes a new one, while removal and single steps share `changeStacks`, which
 * drops an effect once its stacks are used up. Applied effects and complete removals are announced
 * to everybody.
 */
import { clamp } from '#shared/lib/numbers';
import { whilePlaying } from './commands';
import { givenName } from './given-names';
import type { Match } from './match';

const STACKS_MAX = 99;

function changeStacks(match: Match, targetId: string, definitionId: string, by: number): void {
  const target = match.seatOf(targetId);
  const effect = target?.statusEffects.find((held) => held.definitionId === definitionId);
  if (!target || !effect) return;
  // No lower limit is needed: a removal passes -99, which takes a held count of 1 to 99 to zero or
  // below, so the effect is dropped next.
  effect.stacks = Math.min(STACKS_MAX, effect.stacks + by);
  if (effect.stacks > 0) return;
  target.statusEffects = target.statusEffects.filter((held) => held !== effect);
  match.everybody().emit('game:status_removed', { name: effect.name, targetName: target.displayName });
}

export const statusEffectCommands = whilePlaying({
  'game:apply_status'(match, seat, { targetId, definitionId, ...given }) {
    const target = match.seatOf(targetId);
    const name = givenName(match, seat.id, given.name.trim().slice(0, 40));
    if (!target || !name) return;
    // A fraction is cut before the limits apply: 2.9 counts as 2, and 0 as 1.
    const stacks = clamp(Math.trunc(given.stacks), 1, STACKS_MAX);
    const held = target.statusEffects.find((effect) => effect.definitionId === definitionId);
    if (held) held.stacks = Math.min(STACKS_MAX, held.stacks + stacks);
    else if (target.statusEffects.length < STACKS_MAX)
      target.statusEffects.push({ definitionId, name, stacks });
    match.note('status_effect', seat.id, { name, stacks }, target.id);
    const notice = { appliedBy: seat.displayName, name, stacks, targetName: target.displayName };
    match.everybody().emit('game:status_applied', notice);
  },
  'game:remove_status': (match, _seat, { targetId, definitionId }) =>
    changeStacks(match, targetId, definitionId, -STACKS_MAX),
  'game:modify_status_stacks': (match, _seat, { targetId, definitionId, stackChange }) =>
    changeStacks(match, targetId, definitionId, Math.sign(stackChange)),
});
