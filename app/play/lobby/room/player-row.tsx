/*
 * Draws a seat of the lobby, taken or open. For a taken seat, own tells whose it is: if it isn't
 * null, the row adds the player's picture, their rating and, in games without heroes, the button
 * to choose decks. Games with heroes show the hero among the facts, other games list the brought
 * decks below them. The hero's text depends on the selection mode in the lobby's settings.
 */
import type { LobbyPlayer } from '#shared/api/lobbies';
import { hasHeroes } from '#shared/games/has-heroes';
import { RATING_LABEL } from '#shared/games/rating';
import { countText } from '#shared/lib/texts';
import { DraftMode } from '#shared/lobby/draft-modes';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { Icon } from '../../../core/kit/icons/icon';
import { Avatar } from '../../../core/kit/portraits/avatar';
import { useProfileStore } from '../../../core/profile/profile-store';
import { PlayerLink } from '../../../players/player-link';
import { DeckIdentityChips } from '../../decks/deck-identity-chips';
import { useSkillRating } from '../../quick-match/skill-rating';
import { useHeroName } from '../heroes/use-hero-name';
import './player-row.css';

/** Additional data and actions for the row of the current player. */
interface OwnSeat {
  /**
   * Affects only the text here: in pick mode without a hero, true gives "Choose character" and
   * false "Choosing character…".
   */
  canManage: boolean;
  /**
   * In random mode without a known hero, true shows "Choose hero" instead of "Random hero".
   */
  choosesRandomHero: boolean;
  /** The random hero that the player has chosen. */
  randomHero: string | null;
  onChooseDecks: () => void;
}

interface LobbyPlayerRowProps {
  player: LobbyPlayer;
  settings: LobbySettings;
  /**
   * False hides the host badge, even if the player is marked as host.
   */
  hasHost: boolean;
  /**
   * Null for the row of somebody else.
   */
  own: OwnSeat | null;
}

/** A player in the lobby. */
export function LobbyPlayerRow({ player, settings, hasHost, own }: LobbyPlayerRowProps) {
  const { id, displayName, isReady } = player;
  const avatarUrl = useProfileStore(({ profile }) => profile?.avatarUrl);
  const isHeroGame = hasHeroes(settings.gameType ?? 'DICE_THRONE');
  return (
    <article className="qlmr-lobby-player" data-own={own !== null}>
      <Avatar name={displayName} url={own && avatarUrl} size="lg" />
      <div className="qlmr-lobby-player__text">
        <p className="qlmr-lobby-player__name">
          <PlayerLink playerId={id} displayName={displayName} liveSession />
          {player.isHost && hasHost && (
            <span className="qlmr-badge qlmr-badge--gold">
              <Icon name="crown" /> Host
            </span>
          )}
          {own && <span className="qlmr-lobby-player__you">(you)</span>}
        </p>
        <p className="qlmr-lobby-player__facts">
          {own && <OwnRating />}
          {isHeroGame && <HeroSlot settings={settings} own={own} />}
        </p>
        {!isHeroGame && <BroughtDecks {...{ player, settings, own }} />}
      </div>
      <span className={`qlmr-badge qlmr-badge--${isReady ? 'green' : 'red'}`}>
        {isReady ? 'Ready' : 'Not Ready'}
      </span>
    </article>
  );
}

function OwnRating() {
  const hasProfile = useProfileStore(({ profile }) => profile !== null);
  // Called even without a profile, since React needs the same hooks in each render; the result is
  // hidden afterwards.
  const rating = useSkillRating();
  return (
    hasProfile && (
      <span>
        {RATING_LABEL} {rating}
      </span>
    )
  );
}

/** The player's hero, or how it will be chosen. */
function HeroSlot({ settings, own }: Pick<LobbyPlayerRowProps, 'settings' | 'own'>) {
  const { selectionMode, characterSlug } = settings;
  const isPick = selectionMode === DraftMode.PICK;
  const isRandom = selectionMode === DraftMode.RANDOM;
  // Pick mode takes the hero from the lobby's settings, random mode from the own seat, so the
  // random hero of another player stays unknown here. Anything missing ends as null: in random
  // mode with own null, both brackets fail and the row shows "Random hero".
  const hero = useHeroName((isPick && characterSlug) || (isRandom && own?.randomHero) || null);
  if (hero) return <strong>{hero}</strong>;
  if (isPick) return <span>{own?.canManage ? 'Choose character' : 'Choosing character…'}</span>;
  if (isRandom) return <span>{own?.choosesRandomHero ? 'Choose hero' : 'Random hero'}</span>;
  // Reached by selection modes other than pick and random, and also when no mode is set.
  return <span>Draft / Ban</span>;
}

function BroughtDecks({ player, settings, own }: Omit<LobbyPlayerRowProps, 'hasHost'>) {
  const { gameType = 'DICE_THRONE', deckMode = 'select' } = settings;
  const { decks = [], deckCount } = player;
  // Used only if the list of decks is empty. A deckCount takes precedence, and 0 counts as known,
  // so it still gives a text about the pool. Without a count, the select mode says "No deck";
  // other modes give false, which React doesn't render.
  const none =
    deckCount === undefined
      ? deckMode === 'select' && 'No deck'
      : `${countText(deckCount, 'deck')} in the pool`;
  return (
    <p className="qlmr-lobby-player__decks">
      {decks.map(({ id, name, identity }) => (
        <span key={id}>
          {name} <DeckIdentityChips gameType={gameType} identity={identity} />
        </span>
      ))}
      {decks.length === 0 && none}
      {own && (
        <button type="button" className="qlmr-lobby-player__choose" onClick={onFirstClick(own.onChooseDecks)}>
          Choose decks
        </button>
      )}
    </p>
  );
}

/**
 * Fills the place of a player who hasn't come yet. It needs no data, so the caller decides how
 * many to show.
 */
export function OpenSeat() {
  return (
    <div className="qlmr-lobby-player qlmr-lobby-player--open">
      <Icon name="plus" />
      <div className="qlmr-lobby-player__text">
        <p>Waiting for player…</p>
        <p className="qlmr-lobby-player__facts">Share your lobby code</p>
      </div>
    </div>
  );
}
