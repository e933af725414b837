/*
 * Draws the top of a profile from two sources that arrive at different times. The profile gives
 * the name, the picture and the texts, while the loaded player data adds the rank and helps to
 * find the main game. That game sets the accent colour, the glyph and the background effect, so a
 * banner can be drawn before the data is there.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import { mainGameOf } from '#shared/stats/played-games';
import { GAME_COLOR_VARS, GAME_NAMES } from '../../content/games/game-names';
import { BannerEffectCanvas } from '../../core/kit/banner/banner-effect-canvas';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { SampleBadge } from '../../core/kit/notices/sample-badge';
import { Avatar } from '../../core/kit/portraits/avatar';
import { PortraitFrame } from '../../core/kit/portraits/portrait-frame';
import { styleVariables } from '../../core/kit/style-variables';
import type { PlayerProfile } from '../../core/profile/player-profile';
import type { PlayerData } from '../page/player-data';
import { memberSinceText } from './member-since';
import { ProfileActions } from './profile-actions';
import './profile-banner.css';

interface ProfileBannerProps {
  profile: PlayerProfile;
  /**
   * Null until loaded. The rank is left out until then.
   */
  data: PlayerData | null;
  isOwn: boolean;
}

/** The header of a profile, with the player's name, picture and buttons. */
export function ProfileBanner({ profile, data, isOwn }: ProfileBannerProps) {
  const { displayName, avatarUrl, tagline, location, createdAt, bannerKey, cosmetics, isSample } = profile;
  // Used for the heading, its tooltip and the avatar alike, so that they agree on the name shown.
  const name = displayPlayerName(displayName);
  // Gets both the game chosen for the banner and the played games, which are undefined before the
  // data arrives. The result is used as a key below without a check for null.
  const game = mainGameOf(bannerKey, data?.stats?.byGame);
  // Null without data or without a rank in this game. The "#" part and its separator then
  // disappear together.
  const rank = data?.summary?.ranks[game] ?? null;
  // Until the matches are loaded, the main game is only known if the player has chosen one.
  const isKnown = data !== null || game === bannerKey;
  // Drops a missing or empty location and an unknown date before joining, so no separator is left
  // over. With no location, the line is just the "Member since" text.
  const facts = [location, memberSinceText(createdAt)].filter(Boolean);
  // The canvas has the game as its key, so it is mounted anew if the main game changes when the
  // data arrives.
  return (
    <header
      className="qlmr-banner qlmr-profile-banner"
      style={styleVariables({ '--fx-accent': GAME_COLOR_VARS[game] })}
    >
      <BannerEffectCanvas key={game} variant="library" />
      <span className="qlmr-profile-banner__glyph" aria-hidden="true">
        <GameGlyph gameType={game} name="none" />
      </span>
      <PortraitFrame border={cosmetics.activePortraitBorder} size="lg">
        <Avatar url={avatarUrl} name={name} size="xl" />
      </PortraitFrame>
      <div className="qlmr-profile-banner__who">
        <h1 title={name}>
          <span>{name}</span> <SampleBadge isSample={!isOwn && isSample} />
        </h1>
        <p className="qlmr-profile-banner__main">
          {rank !== null && <b>#{rank}</b>}
          {rank !== null && ' · '}
          {isKnown && `${GAME_NAMES[game]} Main`}
        </p>
        {facts.length > 0 && <p className="qlmr-profile-banner__facts">{facts.join(' · ')}</p>}
        {tagline && (
          <q className="qlmr-profile-banner__tagline" title={tagline}>
            {tagline}
          </q>
        )}
      </div>
      <div className="qlmr-profile-banner__actions">
        <ProfileActions profile={profile} isOwn={isOwn} />
      </div>
    </header>
  );
}
