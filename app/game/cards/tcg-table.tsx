/*
 * Lays out the card match from the game store: own side on the left, boards and scores in the
 * centre, opponent and chat on the right. The store supplies match, player id and trackers, and
 * receives scores, shared cards and chat lines. Only what is open on this screen is local state:
 * roll-off banner, rules and shared card. A shared card goes out through `share` and, when clicked
 * in the chat, comes back through `showCard` to its dialog.
 */
import { useCallback, useState } from 'react';
import type { TcgCard } from '#shared/api/cards';
import { formatOrDefault } from '#shared/formats/formats';
import { ownValue } from '#shared/lib/records';
import { cardFaceFor } from '../../content/cards/faces/card-picture';
import { CardLookupPanel } from '../../content/cards/lookup/card-lookup-panel';
import { TCG_GAME_SLUGS } from '../../content/games/game-packs';
import { GameChatPanel } from '../chat/game-chat-panel';
import { OpponentBoard } from '../hud/opponent-board';
import { OwnBoard } from '../hud/own-board';
import { ResultDeclarationDialog } from '../hud/result-declaration-dialog';
import { ResultNotices } from '../hud/result-notices';
import { TableCalls } from '../hud/table-calls';
import { TableHead } from '../hud/table-head';
import { TableReportButton } from '../hud/table-report-button';
import type { TableView } from '../room/table-view';
import { useGameStore } from '../session/game-store';
import { QuickRulesDialog } from './quick-rules-dialog';
import { RollOffBanner } from './rolloff-banner';
import { type SharedCard, SharedCardDialog } from './shared-card-dialog';
import { TableActions } from './table-actions';
import { TcgPlayerHeader } from './tcg-player-header';
import { TrackerBar } from './tracker-bar';
import { useRollOffBanner } from './use-rolloff-banner';
import '../hud/game-table.css';
import './tcg-table.css';

/** The match screen of card games: both boards, both scores and the card search. */
export function TcgTable({ view }: { view: TableView }) {
  const gameState = useGameStore((store) => store.gameState);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const trackers = useGameStore((store) => store.trackers);
  // Actions are taken once per render without a subscription; the three values above are what
  // causes a redraw.
  const { setTracker, shareCardLink, sendChat } = useGameStore.getState();
  const rollOff = useRollOffBanner();
  const [areRulesOpen, setRulesOpen] = useState(false);
  const [sharedCard, setSharedCard] = useState<SharedCard | null>(null);
  // Keeps one identity across renders, so the chat panel isn't given a new callback each time a
  // score changes. It uses nothing but a state setter, hence the empty dependency list.
  const showCard = useCallback((src: string, name: string) => setSharedCard({ src, name }), []);
  // Must stay below all hooks, whose number may not differ between renders.
  if (!gameState || !myPlayerId) return null;

  const { players, gameType, format: formatId } = gameState;
  // Null if the player's id isn't among the seats. The own board and tracker still work then, with
  // `You` as the name.
  const me = players.find(({ id }) => id === myPlayerId) ?? null;
  const myName = me?.displayName || 'You';
  // The first player with another id; null while nobody else is seated.
  const opponent = players.find(({ id }) => id !== myPlayerId) ?? null;
  const format = formatOrDefault(gameType, formatId);
  // Undefined for games without a catalog. Both lookup panels then give way to a note, and the
  // rules dialog shows its own.
  const slug = ownValue(TCG_GAME_SLUGS, gameType);

  // Prefers a link to the card's picture. Without a slug or an image face, the card is sent as a
  // chat line: its name, followed by the set in brackets if it has one.
  function share(card: TcgCard): void {
    const face = slug && cardFaceFor(slug, card);
    if (face && face.kind === 'image') shareCardLink(face.src, card.name, card.set);
    else sendChat(card.set ? `${card.name} (${card.set})` : card.name);
  }
  // Called as a function and not used as a component. A component defined here would be a new type
  // on each render, and React would remount the panels and lose their search.
  const lookup = (side: 'me' | 'opp') => (
    <div className="qlmr-tcg-table__lookup">
      {slug ? (
        <CardLookupPanel
          game={slug}
          side={side}
          accent={side === 'me' ? 'cyan' : 'magenta'}
          onShare={share}
        />
      ) : (
        <p>Card lookup unavailable for this game</p>
      )}
    </div>
  );

  return (
    <div className="qlmr-game-table qlmr-tcg-table">
      <aside className="qlmr-game-table__side" aria-label="Your side">
        <TcgPlayerHeader player={me} isMe formatName={format?.name} match={gameState} />
        {lookup('me')}
      </aside>

      <div className="qlmr-game-table__centre">
        <ResultNotices />
        <TableHead>
          <TableActions onRollOff={rollOff.open} onQuickRules={() => setRulesOpen(true)} />
          <TableReportButton />
        </TableHead>
        <OpponentBoard view={view} opponent={opponent} label={opponent?.displayName} />
        {rollOff.isShown && <RollOffBanner format={format} onDismiss={rollOff.close} />}
        <TrackerBar
          me={{ id: myPlayerId, displayName: myName }}
          {...{ format, opponent, trackers }}
          agreed={gameState.startingHealth}
          onSet={setTracker}
        />
        <OwnBoard view={view} label={myName}>
          <TableCalls />
        </OwnBoard>
      </div>

      <aside className="qlmr-game-table__side" aria-label="Opponent's side">
        <TcgPlayerHeader player={opponent} formatName={format?.name} match={gameState} />
        {lookup('opp')}
        <GameChatPanel onCardShareClick={showCard} />
      </aside>

      <ResultDeclarationDialog />
      {areRulesOpen && <QuickRulesDialog slug={slug} onClose={() => setRulesOpen(false)} />}
      {sharedCard && (
        <SharedCardDialog card={sharedCard} gameType={gameType} onClose={() => setSharedCard(null)} />
      )}
    </div>
  );
}
