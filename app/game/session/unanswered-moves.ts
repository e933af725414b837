import type { GameCommands, GameServerEvents } from '#shared/api/game-events';
import { SECOND_MS } from '#shared/lib/dates';
import { deviceNow } from '#shared/lib/now';
import type { GameSocket } from '../../core/realtime/game-socket';

type Answers = readonly (keyof GameServerEvents)[];

const MARKERS: Answers = ['game:replay_markers'];
const CHAT: Answers = ['game:chat', 'game:chat_error'];

/** What each command is answered with: most of them with the room's new state, and some with nothing. */
const ANSWERS: { readonly [Command in keyof GameCommands]?: Answers } = {
  'game:join': [],
  'game:ping': [],
  'game:camera_settings': [],
  'game:capture_receipt': [],
  'game:trigger_animation': [],
  'game:host_get_log': [],
  'game:get_markers': [],
  'game:mark_replay': MARKERS,
  'game:remove_marker': MARKERS,
  'game:chat': CHAT,
  'game:share_card_link': CHAT,
  'game:tracker_set': ['game:trackers', 'game:state'],
  'game:adjust_proposal': ['game:proposal_adjusted'],
  'game:send_back_proposal': ['game:proposal_sent_back'],
  'game:cancel_proposal': ['game:proposal_cancelled'],
  'game:activate_ability': ['game:animation'],
  'game:start_timer': ['game:timer_started'],
  'game:stop_timer': ['game:timer_cancelled', 'game:timer_expired'],
  'game:declare_result': ['game:result_declared', 'game:chat'],
  'game:confirm_result': ['game:result_rejected', 'game:finished'],
  'game:request_rematch': ['game:rematch_requested'],
  'game:rolloff_start': ['game:rolloff_started'],
  'game:rolloff_submit': ['game:state', 'game:rolloff_result', 'game:rolloff_tie'],
};
const NEW_STATE: Answers = ['game:state'];

/** What comes in so much later shows that the line was whole when the move was made. */
const DELIVERED_AFTER_MS = 3 * SECOND_MS;

/** How long nothing comes in after a move before the room is asked whether it is there, and after that. */
const PATIENCE_MS = 4 * SECOND_MS;

interface Reactions {
  /** Says something to the room that it always answers. */
  ask(): void;
  /** Whether the room has stopped answering. The connection itself notices a dead line much later. */
  onSilence(isSilent: boolean): void;
  /** The connection was lost before the room had answered so many moves. */
  onDoubt(count: number): void;
}

type Connection = Pick<GameSocket, 'on' | 'off' | 'onAny' | 'offAny' | 'onAnyOutgoing' | 'offAnyOutgoing'>;

/**
 * Follows which moves the room has answered. Nobody can tell of the others whether they have counted: said again they
 * might count twice, so the player has to look.
 */
export function watchAnswers(connection: Connection, { ask, onSilence, onDoubt }: Reactions): () => void {
  let unanswered: { at: number; answers: Answers }[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isSilent = false;

  function setSilent(next: boolean): void {
    if (next !== isSilent) onSilence(next);
    isSilent = next;
  }
  function hearAgain(): void {
    clearTimeout(timer);
    timer = undefined;
    setSilent(false);
  }

  const said = (event: string) => {
    const answers = event.startsWith('game:')
      ? ((ANSWERS as Record<string, Answers>)[event] ?? NEW_STATE)
      : [];
    if (answers.length === 0) return;
    unanswered.push({ at: deviceNow(), answers });
    timer ??= setTimeout(() => {
      timer = setTimeout(() => setSilent(true), PATIENCE_MS);
      ask();
    }, PATIENCE_MS);
  };
  const heard = (event: string) => {
    hearAgain();
    const since = deviceNow() - DELIVERED_AFTER_MS;
    unanswered = unanswered.filter(({ at }) => at > since);
    const answered = unanswered.findIndex(({ answers }) => (answers as readonly string[]).includes(event));
    if (answered >= 0) unanswered.splice(answered, 1);
  };
  const lost = () => {
    hearAgain();
    if (unanswered.length > 0) onDoubt(unanswered.length);
    unanswered = [];
  };

  connection.onAnyOutgoing(said);
  connection.onAny(heard);
  connection.on('disconnect', lost);
  return () => {
    hearAgain();
    connection.offAnyOutgoing(said);
    connection.offAny(heard);
    connection.off('disconnect', lost);
  };
}
