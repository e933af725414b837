/*
 * Shows the roster after it was confirmed, and below it the panel that starts the search. Selected
 * slugs are looked up in the map of known heroes and drawn as numbered cards; the random style has
 * a single placeholder card instead, because its heroes are offered only when the match starts.
 * The size of the saved collection matters for that style alone, where too few heroes block the
 * queue. Editing and joining are left to the callbacks of the parent.
 */
import { RANDOM_DRAFT_MIN_HEROES } from '#shared/lobby/draft-modes';
import type { LobbyTierId, RankedTier } from '#shared/lobby/tiers';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { GoButton } from '../../core/kit/buttons/go-button';
import { Panel } from '../../core/kit/layout/panel';
import { styleVariables } from '../../core/kit/style-variables';
import { useProfileStore } from '../../core/profile/profile-store';
import { QueuePanel } from '../queue/queue-panel';
import { savedHeroes, useHeroBySlug } from './heroes';
import type { DtStyle } from './roster-rules';
import { rosterSetColor } from './set-colors';
import './roster.css';

interface RosterLockedStageProps {
  selected: readonly string[];
  dtStyle: DtStyle;
  tier: LobbyTierId;
  /**
   * Handed on to the queue panel as it is. The block for too few heroes is a separate prop there.
   */
  rankedReason: string | null;
  onEditRoster: () => void;
  onJoinQueue: (queueType: RankedTier) => void;
}

/** The confirmed roster, with a button to search for a match. */
export function RosterLockedStage(props: RosterLockedStageProps) {
  const { selected, dtStyle, tier, rankedReason, onEditRoster, onJoinQueue } = props;
  const heroes = useHeroBySlug();
  // Counts the saved collection, not the selection: random heroes are drawn from all that the
  // player owns.
  const owned = useProfileStore(savedHeroes).length;
  const isRandom = dtStyle === 'random';
  const count = selected.length;
  // Used for all styles but random. One hero gives "Your hero is ready for battle.", three give
  // "Your 3 heroes are ready for battle."
  const isReady =
    count === 1 ? 'Your hero is ready for battle.' : `Your ${count} heroes are ready for battle.`;
  return (
    <>
      <Panel
        step={1}
        accent="arena"
        title="Roster Locked"
        eyebrow={isRandom ? 'Pick 1 of 3 random heroes when the match starts.' : isReady}
        actions={
          <>
            <button type="button" className="qlmr-btn" onClick={() => onEditRoster()}>
              Edit Roster
            </button>
            <GoButton className="qlmr-btn" to="/social?tab=lfg">
              Browse LFG
            </GoButton>
          </>
        }
      >
        <div className="qlmr-roster__locked">
          {isRandom ? (
            <div className="qlmr-roster__card" style={styleVariables({ '--place': '0' })}>
              <span className="qlmr-roster__blank">?</span>
              <strong>Random Hero</strong>
              <span className="qlmr-badge">1</span>
            </div>
          ) : (
            selected.map((slug, index) => {
              // The map also contains the built-in heroes, so a slug that the installed pack lacks
              // can still be shown. A slug that neither knows gets no card.
              const hero = heroes.get(slug);
              if (!hero) return null;
              return (
                <div
                  key={slug}
                  className="qlmr-roster__card"
                  style={styleVariables({ '--place': String(index) })}
                >
                  <HeroPortrait slug={slug} name={hero.name} />
                  <strong>{hero.name}</strong>
                  <span style={{ color: rosterSetColor(hero.set) }}>{hero.set}</span>
                  <span className="qlmr-badge">{index + 1}</span>
                </div>
              );
            })
          )}
        </div>
        {isRandom && <p>You'll pick 1 of 3 random heroes from your collection when the match starts</p>}
      </Panel>
      <QueuePanel
        tier={tier}
        rankedReason={rankedReason}
        blockReason={
          isRandom && owned < RANDOM_DRAFT_MIN_HEROES
            ? `Needs ${RANDOM_DRAFT_MIN_HEROES}+ heroes in your collection`
            : null
        }
        onQueue={onJoinQueue}
      />
    </>
  );
}
