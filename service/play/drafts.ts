import { randomInt } from 'node:crypto';
import { DraftCommands } from '#shared/api/drafts';
import { HERO_ROSTER } from '#shared/codex/roster';
import { drawFrom } from '#shared/lib/lists';
import { DraftMode } from '#shared/lobby/draft-modes';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { rootNamespace } from '../realtime/root-namespace';
import { type Draft, type Drafter, startDraft } from './draft-rules';
import { lobbies } from './lobbies';
import { audienceOf, gameOf, isEverybodyReady, isIn, type Lobby, type Member, mayManage } from './lobby-book';
import { matchStart } from './match-start';

const ALL_SLUGS = HERO_ROSTER.map(({ slug }) => slug);

const isOfDecks = (lobby: Lobby) => gameOf(lobby) !== 'DICE_THRONE';

function drafterOf({ player, decks, heroes = [] }: Member, ofDecks: boolean): Drafter {
  const { id, displayName, collection } = player;
  const named = { id, displayName };
  if (ofDecks) return { ...named, roster: decks.map((deck) => deck.id), collection: [] };
  // Whoever hasn't told yet what stands on their shelf may choose from everything.
  return { ...named, roster: heroes, collection: collection.length > 0 ? collection : ALL_SLUGS };
}

/** The drafts in which the two players of a lobby settle what they play. */
export function drafts({ use }: Ground) {
  const time = use(clock);
  const { io, handle } = use(rootNamespace);
  const { book, begin, onLeft } = use(lobbies);
  const { isAwaited } = use(matchStart);
  /** By the lobby's code. */
  const running = new Map<string, Draft>();

  function tellAll(lobby: Lobby): void {
    const draft = running.get(lobby.code);
    for (const id of audienceOf(lobby)) if (draft) io.to(id).emit('draft_state_update', draft.viewOf(id));
  }

  function open(lobby: Lobby, [one, other]: readonly [Member, Member]): void {
    const ofDecks = isOfDecks(lobby);
    const brought = new Map([...one.decks, ...other.decks].map((deck) => [deck.id, deck]));
    const draft = startDraft({
      players: [drafterOf(one, ofDecks), drafterOf(other, ofDecks)],
      mode: (!ofDecks && lobby.settings.selectionMode) || DraftMode.DRAFT,
      ...(ofDecks && { decks: Object.fromEntries(brought) }),
      time,
      rollDie: () => randomInt(1, 7),
      draw: drawFrom,
      onChange: () => tellAll(lobby),
      onDone({ picks, ...order }) {
        running.delete(lobby.code);
        const decks = Object.entries(picks).flatMap(([playerId, id]) => {
          const deck = brought.get(id);
          return deck ? [[playerId, deck] as const] : [];
        });
        begin(lobby, { heroes: ofDecks ? {} : picks, decks: Object.fromEntries(decks), ...order });
      },
    });
    running.set(lobby.code, draft);
    tellAll(lobby);
  }

  // Nobody drafts alone or is led to an empty table, and no lobby is left whose members have gone on.
  onLeft((lobby, leaver) => {
    running.get(lobby.code)?.stop();
    if (!running.delete(lobby.code)) return;
    book.close(lobby);
    const message = `${leaver.displayName} left. This draft is over.`;
    io.to([...audienceOf(lobby)])
      .except(leaver.id)
      .emit('draft:error', { message });
  });

  handle(DraftCommands, (connection) => {
    const { player } = connection.data;
    const refuse = (message: string) => connection.emit('draft:error', { message });

    /** Shows the player where the draft stands, or brings them to the table when it is over. */
    function show(lobbyCode: string): void {
      const draft = running.get(lobbyCode);
      const lobby = book.find(lobbyCode);
      if (draft && lobby && isIn(lobby, player)) {
        connection.emit('draft_state_update', draft.viewOf(player.id));
      } else if (isAwaited(lobbyCode, player)) {
        connection.emit('game:ready', { roomCode: lobbyCode });
      } else {
        refuse('This draft is over.');
      }
    }

    const move =
      <Value extends { lobbyCode: string }>(make: (draft: Draft, value: Value) => string | undefined) =>
      (value: Value) => {
        const draft = running.get(value.lobbyCode);
        const refusal = draft ? make(draft, value) : 'This draft is over.';
        if (refusal) refuse(refusal);
      };

    return {
      'draft:start'({ lobbyCode }) {
        const lobby = book.find(lobbyCode);
        if (!lobby || !isIn(lobby, player) || running.has(lobbyCode)) return show(lobbyCode);
        const [one, other, ...more] = lobby.members;
        if (more.length > 0) return refuse('A draft is for two players. Start the game without one.');
        if (!one || !other || !isEverybodyReady(lobby)) return refuse('Everybody has to be ready first.');
        if (!mayManage(lobby, player)) return refuse('Only the host can start the draft.');
        open(lobby, [one, other]);
        io.to([...audienceOf(lobby)])
          .except(player.id)
          .emit('draft:starting', { lobbyCode });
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
}
