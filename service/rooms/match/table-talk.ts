import type { VisualEffect } from '#shared/api/game-events';
import { GAME_CHAT_MAX } from '#shared/chat/message-limits';
import { receiptKey } from '#shared/evidence/receipts';
import { SECOND_MS } from '#shared/lib/dates';
import { isWholeNumber } from '#shared/lib/numbers';
import { isOneOf } from '#shared/lib/records';
import { cutText } from '#shared/lib/texts';
import { Refusal } from '../../core/refusal';
import { type CommandTable, isBeingPlayed, type Sender } from './commands';
import { givenName } from './given-names';
import type { Match } from './match';

/** The time limit after a player presses "Timer". The client's button shows the same number. */
const CALL_TIMER_MS = 90 * SECOND_MS;

const SHA256 = /^[0-9a-f]{64}$/i;
/** For each player. Clients send one every minute and at some events. */
const RECEIPTS_MAX = 1000;

const EFFECT_TYPES = ['damage', 'heal', 'phase', 'ability', 'elimination'] as const;
const EFFECT_FIELDS_MAX = 8;
const EFFECT_TEXT_MAX = 80;

/** Limits what an effect can contain, as it is sent to all players. Returns null for an unknown type. */
function withinBounds(match: Match, senderId: string, { type, data }: VisualEffect): VisualEffect | null {
  if (!isOneOf(EFFECT_TYPES, type)) return null;
  const fields = Object.entries(data).slice(0, EFFECT_FIELDS_MAX);
  const shown = fields.flatMap(([name, value]) => {
    if (typeof value === 'string')
      return [[name, givenName(match, senderId, cutText(value, EFFECT_TEXT_MAX))]];
    return isWholeNumber(value) ? [[name, value]] : [];
  });
  return { type, data: Object.fromEntries(shown) };
}

/** Posts a chat message within the player's rate limit. */
function say(match: Match, { id }: Sender, said: Parameters<Match['say']>[1]): void {
  match.pace.lines.count(id);
  match.say(id, said);
}

/** Commands that are the same in every game: timer, ping, chat, captures and visual effects. */
export const tableTalkCommands: CommandTable = {
  'game:start_timer'(match, { seat }) {
    const target = seat && match.rivalOf(seat);
    // When both players press at the same time, the second request must not start a timer against its own sender.
    if (!target || match.timer || !isBeingPlayed(match.state)) return;
    const endsAt = match.now() + CALL_TIMER_MS;
    match.timer = { startedBy: seat.id, targetId: target.id, endsAt };
    match.everybody().emit('game:timer_started', match.timer);
    match.countDown('timer', CALL_TIMER_MS, () => {
      match.timer = null;
      match.everybody().emit('game:timer_expired');
    });
  },
  'game:stop_timer'(match, { seat }) {
    const isInvolved = seat && [match.timer?.startedBy, match.timer?.targetId].includes(seat.id);
    if (!isInvolved) return;
    match.stopCountdown('timer');
    match.timer = null;
    match.everybody().emit('game:timer_cancelled');
  },
  'game:ping'(match, { seat }) {
    if (!seat) return;
    const ping = { from: seat.id, fromName: seat.displayName, timestamp: match.now() };
    match.others(seat.id).emit('game:ping', ping);
  },

  'game:chat'(match, sender, { text }) {
    const said = match.spoken(sender.id, text);
    if (!said) throw new Refusal(400, 'Write something first.');
    if (said.length > GAME_CHAT_MAX) {
      throw new Refusal(400, `Messages have at most ${GAME_CHAT_MAX} characters.`);
    }
    say(match, sender, { type: 'chat', text: said });
  },
  'game:share_card_link'(match, sender, { imageUrl, title, subtitle }) {
    const cardShare = {
      imageUrl: imageUrl.slice(0, 500),
      title: match.spoken(sender.id, title).slice(0, 120),
      subtitle: subtitle.slice(0, 120),
    };
    say(match, sender, { type: 'card_share', text: cardShare.title, cardShare });
  },

  // After an upload the client starts counting its frames again, so the same `seq` can appear twice.
  'game:capture_receipt'({ receipts }, { seat }, { seq, sha256 }) {
    if (!seat || !SHA256.test(sha256)) return;
    const own = [...receipts.values()].filter(({ playerId }) => playerId === seat.id);
    if (own.length >= RECEIPTS_MAX) return;
    const key = receiptKey(seat.id, seq, sha256);
    if (!receipts.has(key)) receipts.set(key, { playerId: seat.id, seq, sha256 });
  },
  'game:camera_settings'({ cameras, others }, { seat }, { roomCode, playerId, ...settings }) {
    if (!seat) return;
    cameras.set(seat.id, settings);
    others(seat.id).emit('game:camera_settings', { playerId: seat.id, ...settings });
  },
  'game:trigger_animation'(match, sender, { animation }) {
    const effect = withinBounds(match, sender.id, animation);
    if (!effect) return;
    // The sender's own client has already played the effect.
    if (!sender.seat && match.mayProduce(sender.id)) match.everybody().emit('game:animation', effect);
    else if (sender.seat && match.pace.effects.admits(sender.id))
      match.others(sender.id).emit('game:animation', effect);
  },
};
