/*
 * Runs the two-player draft before a match and connects it to the players' sockets. The map from
 * lobby code to draft is the shared state: an entry exists only while that draft is going on, and
 * every command looks its draft up there. Starting one hands both players to the draft rules,
 * whose callbacks send out new states and, at the end, open the match with the picks. Moves from
 * clients go straight to the rules, and a text that comes back is sent to that client as an error.
 */
import { randomInt } from 'node:crypto';
import { DraftCommands } from '#shared/api/drafts';
import type { PlayerRecord } from '#shared/api/players';
import { hasHeroes } from '#shared/games/has-heroes';
import { drawFrom } from '#shared/lib/lists';
import { DraftMode } from '#shared/lobby/draft-modes';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { profiles } from '../players/profiles';
import { rootNamespace } from '../realtime/root-namespace';
import { attendance } from './attendance';
import { type Draft, type Drafter, startDraft } from './draft-rules';
import { lobbies } from './lobbies';
import { gameOf, idsOf, isEverybodyReady, type Lobby, type Member, mayManage, memberOf } from './lobby-book';
import { matchStart, shelfOf } from './match-start';

/**
 * In games of decks the roster holds deck ids and the collection stays empty. Otherwise the roster
 * holds the heroes chosen in the queue, and the collection comes from the player's shelf.
 */
function drafterOf({ player, decks, heroes }: Member, ofDecks: boolean): Drafter {
  const { id, displayName } = player;
  const named = { id, displayName };
  if (ofDecks) return { ...named, roster: decks.map((deck) => deck.id), collection: [] };
  return { ...named, roster: heroes, collection: shelfOf(player) };
}

/** Drafts, in which the two players of a lobby choose what they play. */
export function drafts({ use }: Ground) {
  const time = use(clock);
  const { io, handle } = use(rootNamespace);
  const { book, begin, onLeft } = use(lobbies);
  const { arrive } = use(attendance);
  const { isAwaited } = use(matchStart);
  const { onCollected } = use(profiles);
  /** Lobby code → its draft. */
  const running = new Map<string, Draft>();
  // The map is keyed by the lobby's own code, while codes from clients may come in lower case.
  const draftAt = (code: string) => running.get(code.toUpperCase());

  // Passing null as the player excludes nobody, so the whole lobby is addressed.
  const others = (lobby: Lobby, player: PlayerRecord | null) =>
    io.to(idsOf(lobby).filter((id) => id !== player?.id));

  // Each player gets a separate message, because the view is made for that player's id. Without a
  // running draft nothing is sent.
  function tellAll(lobby: Lobby): void {
    const draft = running.get(lobby.code);
    if (!draft) return;
    for (const id of idsOf(lobby)) io.to(id).emit('draft_state_update', draft.viewOf(id));
  }
  // A shelf that changes during a draft is passed on to it, as the drafter's collection was read
  // once at the start. Players without a lobby or a draft are skipped.
  onCollected((player) => running.get(book.of(player)?.code ?? '')?.collect(player.id, shelfOf(player)));

  /**
   * Starts the draft of a lobby, or returns the reason why it can't start. The client of `starter` already goes to the
   * draft by itself.
   */
  function start(lobby: Lobby, starter: PlayerRecord | null): string | undefined {
    const [one, other, ...more] = lobby.members;
    if (more.length > 0) return 'A draft is for two players. Start the game without one.';
    if (!one || !other || !isEverybodyReady(lobby)) return 'Everybody has to be ready first.';
    const ofDecks = !hasHeroes(gameOf(lobby));
    // Keeps the decks as they are at the start, by id, so that the picked ids can be turned back
    // into decks when the draft ends.
    const brought = new Map([...one.decks, ...other.decks].map((deck) => [deck.id, deck]));
    const draft = startDraft({
      players: [drafterOf(one, ofDecks), drafterOf(other, ofDecks)],
      mode: (!ofDecks && lobby.settings.selectionMode) || DraftMode.DRAFT,
      ...(ofDecks && { decks: Object.fromEntries(brought) }),
      time,
      // The upper bound of `randomInt` is exclusive, so this gives 1 to 6.
      rollDie: () => randomInt(1, 7),
      draw: drawFrom,
      onChange: () => tellAll(lobby),
      onDone({ picks, bans, brought: offered, ...order }) {
        // Removed before the match begins, so a late move finds no draft and `show` can send its
        // player to the table.
        running.delete(lobby.code);
        // For decks, `picks` maps player ids to deck ids. A pick that matches no brought deck is
        // left out.
        const decks = Object.entries(picks).flatMap(([playerId, id]) => {
          const deck = brought.get(id);
          return deck ? [[playerId, deck] as const] : [];
        });
        begin(lobby, {
          heroes: ofDecks ? {} : picks,
          decks: Object.fromEntries(decks),
          ...(!ofDecks && { bans, brought: offered }),
          ...order,
        });
      },
    });
    // Must come before `tellAll`, which finds the draft in this map.
    running.set(lobby.code, draft);
    tellAll(lobby);
    others(lobby, starter).emit('draft:starting', { lobbyCode: lobby.code });
  }

  // When a player leaves, the draft and its lobby end: the other player can't draft alone.
  onLeft((lobby, leaver) => {
    running.get(lobby.code)?.stop();
    // Leaving a lobby without a draft ends here, so that lobby stays open for the others.
    if (!running.delete(lobby.code)) return;
    book.close(lobby);
    const message = `${leaver.displayName} left. This draft is over.`;
    others(lobby, leaver).emit('draft:error', { message });
  });

  handle(DraftCommands, (connection) => {
    const { player } = connection.data;
    const refuse = (message: string) => connection.emit('draft:error', { message });

    /** Sends the state of the draft or, when that is over, sends the player to the table. */
    function show(lobbyCode: string): void {
      const code = lobbyCode.toUpperCase();
      const draft = draftAt(code);
      const lobby = book.find(code);
      if (draft && lobby && memberOf(lobby, player)) {
        arrive(connection);
        connection.emit('draft_state_update', draft.viewOf(player.id));
      } else if (isAwaited(code, player)) {
        connection.emit('game:ready', { roomCode: code });
      } else {
        refuse('This draft is over.');
      }
    }

    // Wraps a move as a command handler: it finds the draft by code, makes the move and reports a
    // refusal to this connection only. An accepted move needs no answer here.
    const move =
      <Value extends { lobbyCode: string }>(make: (draft: Draft, value: Value) => string | undefined) =>
      (value: Value) => {
        const draft = draftAt(value.lobbyCode);
        // The opponent's move may have ended the draft just before this one arrived.
        if (!draft) return show(value.lobbyCode);
        const refusal = make(draft, value);
        if (refusal) refuse(refusal);
      };

    return {
      'draft:start'({ lobbyCode }) {
        const lobby = book.find(lobbyCode);
        // A second start, for example when both players of a lobby without a host press the
        // button, shows the running draft instead of replacing it.
        if (!lobby || !memberOf(lobby, player) || draftAt(lobbyCode)) return show(lobbyCode);
        arrive(connection);
        const refusal = mayManage(lobby, player)
          ? start(lobby, player)
          : 'Only the host can start the draft.';
        if (refusal) refuse(refusal);
      },
      'draft:join': ({ lobbyCode }) => show(lobbyCode),
      'draft:roster_select': move(({ moves }, { characterId }) => moves.bringHero(player.id, characterId)),
      'draft:ban': move(({ moves }, { characterId }) => moves.ban(player.id, characterId)),
      'draft:order_choice': move(({ moves }, { choice }) => moves.chooseOrder(player.id, choice)),
      'draft:pick': move(({ moves }, { characterId }) => moves.pick(player.id, characterId)),
      'draft:confirm': move(({ moves }) => moves.lockIn(player.id)),
      'draft:skip_reveal': move(({ moves }) => moves.skipReveal(player.id)),
    };
  });

  return { start, isRunning: ({ code }: Lobby) => running.has(code) };
}
