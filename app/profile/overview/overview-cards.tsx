/*
 * Lays out a player's profile overview as a series of cards, all fed from one `ProfileOverview`
 * object. Cards with fixed figures go through `FigureCard` and are present even without data, with
 * dashes in place of the values. The cards for games, top characters, the bio and the links return
 * null when they have nothing to show. Nothing is fetched or stored here.
 */
import type { ReactNode } from 'react';
import { TABLE } from '#shared/games/catalog';
import { RATING_LABEL } from '#shared/games/rating';
import { ownValue } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';
import type { Pillar } from '#shared/navigation/pillars';
import { SOCIAL_KINDS, socialLink } from '#shared/profile/social-links';
import { pctText, wholePctOf } from '#shared/stats/measures';
import { surfaceStatRows } from '#shared/stats/surface-stats';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { safeHttpUrl } from '../../core/dom/safe-url';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Panel } from '../../core/kit/layout/panel';
import { OutsideLink } from '../../core/kit/outside-link';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { WinRateBar } from '../../core/kit/tiles/win-rate-bar';
import { SOCIALS } from '../edit/profile-form';
import { winRateColor } from '../pieces/win-rate-tones';
import type { ProfileOverview } from './profile-overview';
import './overview-cards.css';

interface OverviewCardsProps {
  overview: ProfileOverview;
  /** The total number of heroes. */
  rosterSize: number;
}

/**
 * Stands for a value that isn't known, as opposed to a real 0.
 */
const UNKNOWN = '—';

export function OverviewCards({ overview, rosterSize }: OverviewCardsProps) {
  // `stats`, `tournaments` and `counts` can each be missing. Optional chaining then passes
  // undefined on, and `FigureCard` turns it into a dash.
  const { stats, tournaments, counts, collectionCount, isCollectionPrivate } = overview;
  // Only a missing count becomes a dash, and 0 stays 0. With 80 heroes in total, the card reads "0
  // of 80" or "— of 80". Without a known total it shows the count alone, and a private collection
  // hides both.
  const owned = collectionCount ?? UNKNOWN;
  return (
    <div className="qlmr-overview">
      <FigureCard
        title="Player Stats"
        accent="arena"
        figures={[
          { label: 'Games', value: stats?.gamesPlayed },
          { label: 'Wins', value: stats?.wins, accent: 'green' },
          { label: 'Losses', value: stats?.losses, accent: 'magenta' },
          { label: 'Win Rate', value: stats?.winRate == null ? null : `${stats.winRate}%`, accent: 'gold' },
        ]}
      />
      <PlayHistory surfaces={overview.surfaces} />
      <GamesByTitle {...overview} />
      <FigureCard
        title="Tournaments"
        accent="colosseum"
        figures={[
          { label: 'Attended', value: tournaments?.attended },
          { label: 'Top 8', value: tournaments?.topEight },
          { label: 'Won', value: tournaments?.won, accent: 'gold' },
        ]}
      />
      <FigureCard
        title="Community"
        accent="community"
        figures={[
          { label: 'Friends', value: counts?.friends },
          { label: 'Houses', value: counts?.houses },
          { label: 'Events', value: counts?.events },
        ]}
      />
      <FigureCard
        title="Collection"
        accent="library"
        figures={[
          {
            label: 'Heroes Owned',
            value: isCollectionPrivate ? 'Private' : rosterSize > 0 ? `${owned} of ${rosterSize}` : owned,
          },
        ]}
      />
      <TopCharacters heroes={overview.topCharacters} />
      <AboutMe bio={overview.bio} tags={overview.tags} />
      <Links links={overview.links} />
    </div>
  );
}

interface Figure {
  label: string;
  /**
   * Null and undefined are shown as a dash. Text must be complete already, which is why the win
   * rate is checked for null before its percent sign is added.
   */
  value: ReactNode;
  accent?: 'green' | 'magenta' | 'gold';
}

function FigureCard({
  title,
  accent,
  figures,
}: {
  title: string;
  accent: Pillar;
  figures: readonly Figure[];
}) {
  // The label is also the key of the tile, so labels must differ within a card.
  return (
    <Panel title={title} accent={accent} contentClassName="qlmr-overview__figures">
      {figures.map(({ value, ...figure }) => (
        <StatTile key={figure.label} {...figure} value={value ?? UNKNOWN} />
      ))}
    </Panel>
  );
}

function PlayHistory({ surfaces }: Pick<ProfileOverview, 'surfaces'>) {
  // The rows are built even without `surfaces`, so their labels stay visible next to placeholders.
  // `winRate` can be null and is meant for the text, while the bar uses the separate `pct`.
  return (
    <Panel title="Play History" accent="arena" contentClassName="qlmr-overview__rows">
      {surfaceStatRows(surfaces).map(({ surface, label, games, wins, losses, winRate, pct }) => (
        <div key={surface}>
          <p className="qlmr-overview__line">
            <b>{label}</b>
            <span>
              {surfaces ? `${countText(games, 'game')} (${wins}-${losses})` : '— games (—-—)'} ·{' '}
              {winRate === null ? UNKNOWN : `${winRate}%`}
            </span>
          </p>
          <WinRateBar percent={pct} />
        </div>
      ))}
    </Panel>
  );
}

function GamesByTitle({ byGame, ratings, ranks }: Pick<ProfileOverview, 'byGame' | 'ratings' | 'ranks'>) {
  const games = Object.entries(byGame);
  if (games.length === 0) return null;
  // The scale for the bars, which compare how much each game was played and not how often it was
  // won. With 40 and 10 games, the bars fill 100% and 25%. The minimum of 1 avoids dividing by
  // zero if all counts are 0.
  const most = Math.max(1, ...games.map(([, { gamesPlayed }]) => gamesPlayed));
  return (
    <Panel title="Games by Title" accent="arena" contentClassName="qlmr-overview__rows">
      {games.map(([game, { gamesPlayed, wins, losses }]) => {
        // Ranks and ratings are looked up by the same key as the game. Each can be missing on its
        // own, and then only its own label is left out.
        const rank = ranks[game];
        const rating = ratings[game];
        // A game that isn't in `TABLE` is shown by its key. The percentage needs both wins and
        // losses and at least one of either, but it is taken over all games played: 6 wins and 3
        // losses in 10 games count as 6 of 10, not 6 of 9.
        return (
          <div key={game}>
            <p className="qlmr-overview__line">
              <GameGlyph gameType={game} name="none" layout="row" />
              <b>{ownValue(TABLE, game)?.shortLabel ?? game}</b>
              {rank !== undefined && <span className="qlmr-badge qlmr-badge--gold">#{rank}</span>}
              <span>{gamesPlayed}</span>
            </p>
            <p className="qlmr-overview__line">
              <small>
                ({wins ?? UNKNOWN}-{losses ?? UNKNOWN}) ·{' '}
                {wins !== undefined && losses !== undefined && wins + losses > 0
                  ? pctText(wins, gamesPlayed)
                  : UNKNOWN}
              </small>
              {rating !== undefined && (
                <small>
                  {RATING_LABEL} {rating}
                </small>
              )}
            </p>
            <WinRateBar percent={(gamesPlayed / most) * 100} color="var(--cyan)" />
          </div>
        );
      })}
    </Panel>
  );
}

function TopCharacters({ heroes }: { heroes: ProfileOverview['topCharacters'] }) {
  if (heroes.length === 0) return null;
  // The number on the badge is the position in the list, so the order of `heroes` matters. The
  // portrait gets an empty name because the name follows as text. Without known losses, only the
  // number of wins is shown.
  return (
    <Panel title="Top Characters" accent="library" contentClassName="qlmr-overview__heroes">
      {heroes.map(({ slug, name, wins, losses, gamesPlayed }, index) => (
        <div key={slug} className="qlmr-overview__hero">
          <HeroPortrait slug={slug} name="" />
          <span className="qlmr-badge qlmr-badge--gold">#{index + 1}</span>
          <b>{name}</b>
          <small>{losses === undefined ? wins : <HeroResults {...{ wins, losses, gamesPlayed }} />}</small>
        </div>
      ))}
    </Panel>
  );
}

/**
 * Without `gamesPlayed`, wins and losses together count as all the games. The default applies to
 * undefined only.
 */
function HeroResults({
  wins,
  losses,
  gamesPlayed = wins + losses,
}: {
  wins: number;
  losses: number;
  gamesPlayed: number | undefined;
}) {
  // Everything that isn't a win counts against the rate, so the colour matches the percentage
  // beside it. With 6 wins and 2 losses in 10 games, the colour is computed from 6 and 4 and the
  // text from 6 of 10. Without a win or a loss the percentage is left out, which also avoids
  // dividing by zero when the default is used.
  return (
    <>
      {wins}–{losses}{' '}
      {wins + losses > 0 && (
        <span style={{ color: winRateColor(wins, gamesPlayed - wins) }}>
          {wholePctOf(wins, gamesPlayed)}%
        </span>
      )}
    </>
  );
}

function AboutMe({ bio, tags }: Pick<ProfileOverview, 'bio' | 'tags'>) {
  // Either a bio or a single tag is enough to show the card.
  if (!bio && tags.length === 0) return null;
  return (
    <Panel title="About Me" accent="community">
      {bio && <p className="qlmr-overview__bio">{bio}</p>}
      <p className="qlmr-overview__tags">
        {tags.map((tag) => (
          <span key={tag} className="qlmr-badge">
            {tag}
          </span>
        ))}
      </p>
    </Panel>
  );
}

function Links({ links }: Pick<ProfileOverview, 'links'>) {
  // `SOCIAL_KINDS` sets the order, whatever the order in `links`. Returning an empty list drops a
  // kind without a value, so filtering and mapping happen in one pass.
  const given = SOCIAL_KINDS.flatMap((kind) => {
    const value = links[kind];
    // An entry stays in the list even if `safeHttpUrl` gives no address for it. Its value is then
    // shown as plain text instead of a link.
    return value ? [{ kind, value, url: safeHttpUrl(socialLink(kind, value)) }] : [];
  });
  if (given.length === 0) return null;
  return (
    <Panel title="Links & Contact" accent="community" contentClassName="qlmr-overview__rows">
      {given.map(({ kind, value, url }) => (
        <p key={kind} className="qlmr-overview__line">
          <b>{SOCIALS[kind].label}</b>
          {url ? <OutsideLink href={url}>{value}</OutsideLink> : <span>{value}</span>}
        </p>
      ))}
    </Panel>
  );
}
