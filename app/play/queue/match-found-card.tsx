/*
 * Shows a match that waits for the player's answer: both sides, the terms, the time left and the
 * buttons to accept or decline. The match comes in as a prop, while the game, the queued decks and
 * the two actions come from the matchmaking store. A clock re-renders the card, and the remaining
 * time is derived anew from the deadline, so no counter has to be kept. Hero games show the roster
 * and a style, other games the deck names and a format.
 */
import { useEffect, useRef, useState } from 'react';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { RATING_LABEL } from '#shared/games/rating';
import { secondsLeft } from '#shared/lib/dates';
import { capitalize, withArticle } from '#shared/lib/texts';
import { DraftMode } from '#shared/lobby/draft-modes';
import type { RankedTier } from '#shared/lobby/tiers';
import { GAME_NAMES } from '../../content/games/game-names';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { useAnswer } from '../../core/async/use-answer';
import { useDeviceNow } from '../../core/dom/use-now';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { useProfileStore } from '../../core/profile/profile-store';
import { listDecks } from '../decks/deck-client';
import { type PendingMatch, useMatchmakingStore } from '../quick-match/matchmaking-store';
import { useHeroNames } from '../roster/heroes';
import { CountdownRing } from './countdown-ring';
import './queue.css';

/**
 * Written as they appear in a badge or chip. Sentences lower the case first and add the article.
 */
export const QUEUE_LABELS: Readonly<Record<RankedTier, string>> = {
  RANKED: 'Ranked',
  UNRANKED: 'Unranked',
  CASUAL: 'Casual',
};

const STYLE_LABELS: Readonly<Record<DraftMode, string>> = {
  pick: 'Select a Hero',
  random: 'Random Hero',
  draft: 'Bring 3 Ban 1',
};

/**
 * Keeps the order of the ids, not that of the list. An id without a deck, or a deck with an empty
 * name, turns into [] and vanishes in flatMap: ids a, b, c with b deleted give the names of a and
 * c.
 */
async function deckNames(playerId: string, deckIds: readonly string[]): Promise<string[]> {
  const { decks } = await listDecks(playerId);
  return deckIds.flatMap((id) => decks.find((deck) => deck.id === id)?.name || []);
}

/** The names of the decks with which the player is searching. */
function useQueuedDecks(gameType: GameType): readonly string[] {
  // An empty id stands for a profile that isn't there, and the check below then skips the request.
  const playerId = useProfileStore((store) => store.profile?.id) ?? '';
  const queued = useMatchmakingStore((store) => store.queuedDeckIds);
  const hasDecks = !hasHeroes(gameType) && playerId !== '' && queued.length > 0;
  // The key is null when there is nothing to look up. Otherwise it is made of the queued ids, for
  // example "a,b", so a different selection has a different key.
  const { answer } = useAnswer(hasDecks ? queued.join() : null, () => deckNames(playerId, queued));
  // Empty until the names have arrived, in which case the card falls back to 'Your deck'.
  return answer ?? [];
}

interface MatchFoundCardProps {
  pending: PendingMatch;
  selectedRoster: readonly string[];
  /** "" for games without formats. */
  formatName: string;
}

/**
 * UNRANKED becomes "An unranked match has been found for you." Also used for the screen reader
 * announcement, so the two wordings agree.
 */
export function matchFoundText({ queueType }: PendingMatch): string {
  return `${capitalize(withArticle(QUEUE_LABELS[queueType].toLowerCase()))} match has been found for you.`;
}

/** A match that both players must accept. */
export function MatchFoundCard({ pending, selectedRoster, formatName }: MatchFoundCardProps) {
  const gameType = useMatchmakingStore((store) => store.gameType);
  const displayName = useProfileStore((store) => store.profile?.displayName);
  const { acceptMatch, declineMatch } = useMatchmakingStore.getState();
  // Taken from the deadline in each render, so a late tick delays the display but adds no lasting
  // error.
  const seconds = secondsLeft(pending.deadlineAt - useDeviceNow(true, 250));
  // The initializer runs only in the first render, which fixes the full length of the ring to the
  // time left at that moment. With 20 seconds left at first and 15 now, the ring shows 15 / 20, or
  // three quarters. The minimum of 1 keeps the total positive if the deadline has already passed.
  const [total] = useState(() => Math.max(1, seconds));
  const queuedDecks = useQueuedDecks(gameType);
  const heroNames = useHeroNames();
  // There are only a few seconds to answer, and in a small window the buttons may be out of view.
  const card = useRef<HTMLElement>(null);
  const accept = useRef<HTMLButtonElement>(null);
  // Runs on mount only. With the clock as a dependency it would scroll the page again while the
  // player reads.
  useEffect(() => {
    // In braces, because newer browsers return a promise here, which an effect must not return.
    card.current?.scrollIntoView({ block: 'nearest' });
    // The focused button disappeared with the search screen.
    if (document.activeElement === document.body) accept.current?.focus({ preventScroll: true });
  }, []);
  const { opponent, queueType, resolvedSelectionMode, selectionMode, accepted } = pending;
  const queue = QUEUE_LABELS[queueType];
  const isHeroGame = hasHeroes(gameType);
  // The resolved mode wins. Without one, only RANDOM is kept and any other selection mode is
  // labelled as a draft, so an unresolved 'pick' reads 'Bring 3 Ban 1'.
  const mode =
    resolvedSelectionMode ?? (selectionMode === DraftMode.RANDOM ? DraftMode.RANDOM : DraftMode.DRAFT);
  // The label also serves as the React key, so it must differ between the chips.
  const chips = [
    ['Game', GAME_NAMES[gameType]],
    ['Queue Type', queue],
    isHeroGame ? ['Style', STYLE_LABELS[mode]] : ['Format', formatName],
  ];

  // Accepting disables just the first button and changes its text. Declining stays possible while
  // the opponent hasn't answered.
  return (
    <section ref={card} className="qlmr-queue__found" aria-label="Match Found!">
      <span className="qlmr-badge qlmr-badge--green">Match Found!</span>
      <p>{matchFoundText(pending)}</p>
      <div className="qlmr-queue__sides">
        <div className="qlmr-queue__side">
          <strong>{displayName ?? 'You'} (You)</strong>
          <div className="qlmr-queue__roster">
            {isHeroGame &&
              selectedRoster.map((slug) => (
                <HeroPortrait key={slug} slug={slug} name={heroNames.get(slug) ?? slug} />
              ))}
            {isHeroGame && selectedRoster.length === 0 && <span className="qlmr-roster__blank">?</span>}
            {!isHeroGame && <GameGlyph gameType={gameType} name="none" />}
          </div>
          {!isHeroGame && <span>{queuedDecks.join(', ') || 'Your deck'}</span>}
        </div>
        <strong className="qlmr-queue__versus">VS</strong>
        <div className="qlmr-queue__side">
          <strong>{opponent.displayName}</strong>
          <span>
            {RATING_LABEL} {opponent.skillRating}
          </span>
          <GameGlyph gameType={gameType} name="none" />
        </div>
      </div>
      <ul className="qlmr-queue__chips" aria-label="Match info">
        {chips.map(([label, value]) => (
          <li key={label}>
            <span>{label}</span> <strong>{value}</strong>
          </li>
        ))}
      </ul>
      <div className="qlmr-queue__clock">
        <CountdownRing seconds={seconds} total={total} />
        <p>
          <strong>Seconds remaining</strong>
          <br />
          Both players must accept to proceed.
        </p>
      </div>
      <div className="qlmr-actions">
        <button
          ref={accept}
          type="button"
          className="qlmr-btn qlmr-btn--primary qlmr-btn--lg"
          disabled={accepted}
          onClick={acceptMatch}
        >
          {accepted ? 'Waiting for opponent...' : 'Accept Match'}
        </button>
        <button type="button" className="qlmr-btn qlmr-btn--lg" onClick={declineMatch}>
          Decline
        </button>
      </div>
      <p className="qlmr-setup__note">If both players accept, the match will start.</p>
    </section>
  );
}
