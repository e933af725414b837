/*
 * Draws the content of a profile card from a profile that is already loaded: name and main game,
 * overall figures, heroes, achievements and the list of games. The main game is worked out once
 * and its figures go to both the head and the tiles, so the two agree. It is null for a player
 * without games, and each part has its own way to show that. The card loads nothing and leaves
 * closing to its owner through `onClose`.
 */
import { useLocation, useNavigate } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import { heroOfRecord, type PlayerProfileSummary, type ProfileHero } from '#shared/api/player-profiles';
import type { GameType } from '#shared/games/game-types';
import { GAME_NAMES } from '../content/games/game-names';
import { HeroPortrait } from '../content/heroes/portraits/hero-portrait';
import { resolveMediaUrl } from '../core/api/media-url';
import { openBeside } from '../core/device/open-beside';
import { Icon } from '../core/kit/icons/icon';
import { Avatar } from '../core/kit/portraits/avatar';
import { StatTile } from '../core/kit/tiles/stat-tile';
import { GamesOfProfile } from './games-of-profile';
import { type GameFigures, gameFigures, gamesText, profileMainGame } from './profile-figures';
import { profilePath } from './profile-path';
import './player-profile-card.css';

const TOP_CHARACTERS_MAX = 6;

interface PlayerProfileCardProps {
  playerId: string;
  profile: PlayerProfileSummary;
  topCharacters?: readonly ProfileHero[];
  onClose: () => void;
}

export function PlayerProfileCard({
  playerId,
  profile,
  topCharacters = [],
  onClose,
}: PlayerProfileCardProps) {
  const navigate = useNavigate();
  // During a match, open the profile in a new window: leaving this screen would forfeit the match.
  const isAtTable = useLocation().pathname.startsWith('/game/');
  const mainGame = profileMainGame(profile);
  // Passes null on if there is no main game, so `gameFigures` is only called with a real one.
  const main = mainGame && gameFigures(profile, mainGame);
  // The heroes from the caller are a substitute, not an addition: a single hero in the profile is
  // enough for them to be ignored.
  const known = profile.topCharacters.length > 0 ? profile.topCharacters : topCharacters;
  // The shortened list serves the badges here as well as the details in `GamesOfProfile`, so
  // neither shows more than six.
  const heroes = known.slice(0, TOP_CHARACTERS_MAX);
  return (
    <article className="qlmr-player-card">
      <ProfileHead profile={profile} main={main} />
      <button
        type="button"
        className="qlmr-btn"
        onClick={() => {
          // The path is the same in both cases, only the window differs. The card closes either
          // way, so it doesn't stay open over the page that follows or over the running match.
          const path = profilePath(playerId);
          if (isAtTable) openBeside(path);
          else void navigate(path);
          onClose();
        }}
      >
        View Full Profile →
      </button>
      <MainFigures main={main} />
      {heroes.length > 0 && (
        <section>
          <h3>Top Characters</h3>
          <ul className="qlmr-player-card__badges">
            {heroes.map((hero) => (
              <HeroBadge key={heroOfRecord(hero).slug} hero={hero} />
            ))}
          </ul>
        </section>
      )}
      {profile.achievements.length > 0 && (
        <section>
          <h3>Achievements</h3>
          <ul className="qlmr-player-card__badges">
            {profile.achievements.map(({ key, name }) => (
              <li key={key}>
                <Icon name="trophy" /> {name}
              </li>
            ))}
          </ul>
        </section>
      )}
      <GamesOfProfile profile={profile} heroes={heroes} />
    </article>
  );
}

function ProfileHead({ profile, main }: { profile: PlayerProfileSummary; main: GameFigures | null }) {
  // Goes through `displayPlayerName` so that a deleted account shows a readable text instead of
  // its stored name. The avatar gets the same text.
  const name = displayPlayerName(profile.displayName);
  return (
    <header className="qlmr-player-card__head">
      <Avatar url={resolveMediaUrl(profile.avatarUrl)} name={name} size="xl" />
      <div>
        <h2>{name}</h2>
        <p>
          {main && subtitle(main.game, main.rank)}{' '}
          {profile.region && <span className="qlmr-badge">{profile.region}</span>}
        </p>
      </div>
    </header>
  );
}

/**
 * Compares with null, since a player may have a main game without being ranked. Rank 7 gives "#7 ·
 * Magic: The Gathering Main", no rank gives just the title.
 */
function subtitle(game: GameType, rank: number | null): string {
  const title = `${GAME_NAMES[game]} Main`;
  return rank === null ? title : `#${rank} · ${title}`;
}

/**
 * Without a main game, the tiles remain and show zeros, with a dash for the rating because 0 would
 * look like a real one. The list of surfaces disappears. "In Person" hands two surfaces to
 * `gamesText`, which adds them up: 4 and 6 games are shown as 10.
 */
function MainFigures({ main }: { main: GameFigures | null }) {
  return (
    <>
      <div className="qlmr-statrow qlmr-player-card__figures">
        <StatTile label="Games" value={main?.gamesPlayed ?? 0} />
        <StatTile label="Wins" value={main?.wins ?? 0} />
        <StatTile label="Losses" value={main?.losses ?? 0} />
        <StatTile label="Win Rate" value={`${main?.winRate ?? 0}%`} />
        <StatTile label="Rating" value={main?.rating ?? '—'} />
      </div>
      {main && (
        <dl className="qlmr-player-card__surfaces">
          <div>
            <dt>
              <Icon name="camera" /> Online
            </dt>
            <dd>{gamesText(main.surfaces?.online)}</dd>
          </div>
          <div>
            <dt>
              <Icon name="users" /> In Person
            </dt>
            <dd>{gamesText(main.surfaces?.throne_room, main.surfaces?.casual)}</dd>
          </div>
        </dl>
      )}
    </>
  );
}

/**
 * Records can lack a name or a count of losses. `heroOfRecord` supplies the slug and name to show,
 * and missing losses count as 0. The portrait is hidden from screen readers because the name
 * follows as text.
 */
function HeroBadge({ hero }: { hero: ProfileHero }) {
  const { slug, name } = heroOfRecord(hero);
  return (
    <li>
      <span className="qlmr-player-card__hero" aria-hidden="true">
        <HeroPortrait slug={slug} name={name} variant="mask" />
      </span>
      {name} {hero.wins}–{hero.losses ?? 0}
    </li>
  );
}
