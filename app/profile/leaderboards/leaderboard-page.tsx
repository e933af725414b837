/*
 * Draws the whole leaderboard page from one Place, which is read anew from the router's location
 * on each render. The page holds no copy of it: a control derives the next Place with one of the
 * "with" functions and hands it to go, which writes it to the router, and the changed location
 * causes the next render. The view then decides which board is mounted, while the cards about the
 * player's rank and the game stay beside all of them.
 */
import { useEffect, useEffectEvent } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { findFormat } from '#shared/formats/formats';
import { gameCategory } from '#shared/games/catalog';
import { hasHeroes } from '#shared/games/has-heroes';
import { useTopOnChange } from '../../core/dom/use-top-on-change';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { GoButton } from '../../core/kit/buttons/go-button';
import { TicketButton } from '../../core/kit/buttons/ticket-button';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { LeaderboardInfoCard } from './aside/leaderboard-info-card';
import { MyRankCard } from './aside/my-rank-card';
import { DeckArchetypesView } from './decks/deck-archetypes-view';
import { DeckInsightsAside } from './decks/deck-insights-aside';
import { BansBoard, DraftsBoard } from './drafts/draft-boards';
import { FormatsView } from './formats/formats-view';
import { FactionsBoard, HeroesBoard } from './heroes/hero-boards';
import { FormatSelect } from './kit/format-select';
import { LeaderboardGamePicker } from './leaderboard-game-picker';
import {
  isRankedBoard,
  type Place,
  readPlace,
  showsDeckAside,
  withDeck,
  withFormat,
  withGame,
  withScope,
  withView,
  writePlace,
} from './place';
import { PlayerSearchBox } from './player-search-box';
import { PlayersBoard } from './players/players-board';
import { ScopeIcon } from './scope-icons';
import { LEADERBOARD_SCOPES, type LeaderboardScope, viewsOf } from './views';
import './leaderboard.css';

/**
 * The Record type requires a label for each scope, so adding a scope without one fails to compile.
 */
const SCOPE_LABELS: Readonly<Record<LeaderboardScope, string>> = {
  ranked: 'Ranked · Online',
  tournament: 'Online Tournaments',
  throne_room: 'In-Person',
};

/** The leaderboards of all games: players, heroes, decks and drafts. */
export function LeaderboardPage() {
  const { search, state } = useLocation();
  const navigate = useNavigate();
  // May already differ from the address: if the game lacks the requested view, this is the
  // corrected place. The right board is thus drawn before the effect below updates the address.
  const place = readPlace(search, state);
  const { game, view, scope } = place;
  // Replaces the history entry unless isStep is set, so that Back leaves the page instead of
  // undoing one filter after the other. Opening or closing a deck is such a step.
  const go = (next: Place, isStep = false) => {
    const { search, state } = writePlace(next);
    // The query and the state have to be written together. Game, scope, page and format travel in
    // the state, and without it they would fall back to the address or to their defaults.
    navigate({ search }, { replace: !isStep, state });
  };
  // The address may name a view that the game doesn't have. Correct it.
  const settle = useEffectEvent(() => go(place));
  useEffect(() => {
    // The two differ only after a correction: RIFTBOUND with "?view=decks" yields "?view=players".
    // Once that is written they are equal, so the effect doesn't repeat.
    if (place.search !== search) settle();
  }, [place.search, search]);
  // Works from the players' board, too, since withDeck also switches to the view of decks. Null
  // leads to the list of all decks.
  const openDeck = (key: string | null) => go(withDeck(place, key), true);
  // Depends on the deck alone, so changing the page, scope or format doesn't trigger it.
  const top = useTopOnChange(place.deck ?? '');
  // A game can offer the view "heroes" although hasHeroes is false for it. It then keeps the
  // general title and gets the board of factions.
  const isHeroes = view === 'heroes' && hasHeroes(game);
  // Choosing a format card also switches to the ranked players, because no other board has
  // formats. An id that findFormat doesn't know for the game becomes "", which means all formats.
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      <PageBanner
        pillar="colosseum"
        eyebrow="THE COLOSSEUM"
        title={
          <>
            {isHeroes ? 'HERO ' : 'LEADER'}
            <span className="qlmr-banner__accent">{isHeroes ? 'LEADERBOARDS' : 'BOARDS'}</span>
          </>
        }
        subtitle="See where you stand across every game, format and hero."
        actions={
          <GoButton className="qlmr-btn" to="/">
            Back to Home
          </GoButton>
        }
      >
        <fieldset className="qlmr-leaderboard__scopes" aria-label="Where matches were played">
          {LEADERBOARD_SCOPES.map((one) => (
            <TicketButton
              key={one}
              aria-pressed={one === scope}
              variant={one === scope ? 'solid' : 'outline'}
              icon={<ScopeIcon scope={one} />}
              onClick={() => go(withScope(place, one))}
            >
              {SCOPE_LABELS[one]}
            </TicketButton>
          ))}
        </fieldset>
      </PageBanner>
      <LeaderboardGamePicker game={game} onChange={(next) => go(withGame(place, next))} />
      <div className="qlmr-leaderboard__tools">
        <SegmentedControl
          size="lg"
          options={viewsOf(game)}
          value={view}
          onChange={(next) => go(withView(place, next))}
        />
        {isRankedBoard(place) && gameCategory(game) === 'tcg' && (
          <FormatSelect
            game={game}
            value={place.format}
            onChange={(format) => go(withFormat(place, format))}
          />
        )}
        <PlayerSearchBox game={game} />
      </div>
      <div className="qlmr-leaderboard__columns" ref={top}>
        {view === 'players' && (
          <div className="qlmr-leaderboard__main">
            <PlayersBoard place={place} go={go} onOpenDeck={openDeck} />
          </div>
        )}
        {view === 'heroes' && (isHeroes ? <HeroesBoard /> : <FactionsBoard game={game} />)}
        {view === 'drafts' && <DraftsBoard />}
        {view === 'bans' && <BansBoard game={game} />}
        {view === 'formats' && (
          <FormatsView
            game={game}
            onSelect={(format) =>
              go(
                withFormat(
                  withScope(withView(place, 'players'), 'ranked'),
                  findFormat(game, format)?.id ?? '',
                ),
              )
            }
          />
        )}
        {view === 'decks' && (
          <DeckArchetypesView
            game={game}
            selected={place.deck}
            onOpen={openDeck}
            onClose={() => openDeck(null)}
          />
        )}
        <div className="qlmr-leaderboard__common">
          <MyRankCard game={game} />
          {showsDeckAside(place) && <DeckInsightsAside game={game} onOpen={openDeck} />}
          <LeaderboardInfoCard game={game} />
        </div>
      </div>
    </div>
  );
}
