/*
 * Shows the first tab of a profile: summary cards at the top and, below them, combat totals,
 * tournaments, another player's collection and the reviews. `overviewOf` merges the profile with
 * the loaded `PlayerData` into the one object that the cards and the privacy check read. The lower
 * part is left out of the first render and follows in a deferred one. The tab keeps no state of
 * its own, since the look of the collection belongs to the parent.
 */
import { useDeferredValue } from 'react';
import { groupDigits } from '#shared/lib/numbers';
import { winRatePct } from '#shared/stats/win-rate';
import { useCollectibleHeroes } from '../../content/heroes/collection/collectible-heroes';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Panel } from '../../core/kit/layout/panel';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import type { PlayerProfile } from '../../core/profile/player-profile';
import { type CollectionLook, CollectionView } from '../collection/collection-view';
import { PlayerReviews } from '../collection/player-reviews';
import { TournamentHistory } from '../collection/tournament-history';
import type { PlayerData } from '../page/player-data';
import { OverviewCards } from './overview-cards';
import { PortraitBox } from './portrait-box';
import { overviewOf } from './profile-overview';
import './overview-tab.css';

interface OverviewTabProps {
  profile: PlayerProfile;
  data: PlayerData;
  isOwn: boolean;
  /**
   * Held by the parent, so that the chosen look outlives this tab, which unmounts when another one
   * is opened.
   */
  look: CollectionLook;
  onLook: (look: CollectionLook) => void;
}

export function OverviewTab({ profile, data, isOwn, look, onLook }: OverviewTabProps) {
  const rosterSize = useCollectibleHeroes().length;
  // For the player's own profile `isCollectionPrivate` is false, whatever the profile says.
  const overview = overviewOf(profile, data, isOwn);
  // Render the part below the window after the first paint.
  const isLowerPartDue = useDeferredValue(true, false);
  // The collection is left out of the player's own overview. For others the privacy flag is
  // checked before `profile.collection` is handed on, and the view gets no `isEditable`.
  return (
    <div className="qlmr-overview-tab">
      {isOwn && <PortraitBox profile={profile} />}
      <OverviewCards overview={overview} rosterSize={rosterSize} />
      {isLowerPartDue && (
        <>
          <CombatStats
            {...data}
            statsPath={isOwn ? '/profile?' : `/profile?player=${encodeURIComponent(profile.id)}&`}
          />
          <TournamentHistory entries={data.tournaments} />
          {!isOwn &&
            (overview.isCollectionPrivate ? (
              <Panel title="Character Collection" accent="library">
                This player keeps their collection private.
              </Panel>
            ) : (
              <Panel accent="library">
                <CollectionView
                  owned={profile.collection}
                  heroStats={data.heroStats}
                  look={look}
                  onLook={onLook}
                />
              </Panel>
            ))}
          <PlayerReviews playerId={profile.id} />
        </>
      )}
    </div>
  );
}

/** The player's damage and healing in Dice Throne. */
function CombatStats({ stats, heroStats, statsPath }: PlayerData & { statsPath: string }) {
  // Either level can be null: the whole answer, or just its inner `stats`. Both end in an empty
  // object, so the three tiles show 0.
  const { total_damage_dealt, total_damage_received, total_healed } = stats?.stats ?? {};
  // Undefined for an empty list, and then the line about the most played hero is left out.
  const [first] = heroStats;
  // Only a strictly greater count replaces the best, so the earlier hero wins a tie: of 3, 8 and 8
  // games, the second hero is taken. If all have 0 games, the first one stays and is shown without
  // a win rate.
  const most = heroStats.reduce(
    (best, hero) => (hero.gamesPlayed > (best?.gamesPlayed ?? 0) ? hero : best),
    first,
  );
  // `statsPath` has to end in `?` or `&`, because the tab is simply appended:
  // `/profile?tab=game-stats` or `/profile?player=p2&tab=game-stats`.
  return (
    <Panel
      title="Player Stats"
      accent="arena"
      actions={
        <GoButton className="qlmr-btn qlmr-btn--sm" to={`${statsPath}tab=game-stats`}>
          Full Stats →
        </GoButton>
      }
    >
      <div className="qlmr-statrow">
        <StatTile label="Dmg Dealt" value={groupDigits(total_damage_dealt ?? 0)} accent="orange" />
        <StatTile label="Dmg Received" value={groupDigits(total_damage_received ?? 0)} accent="magenta" />
        <StatTile label="Healed" value={groupDigits(total_healed ?? 0)} accent="green" />
      </div>
      {most && (
        <p className="qlmr-overview-tab__most">
          <small>Most Played</small> <b>{most.name}</b> {most.gamesPlayed}G · {most.wins}W / {most.losses}L{' '}
          {most.gamesPlayed > 0 && `${winRatePct(most)}%`}
        </p>
      )}
    </Panel>
  );
}
