/*
 * Shows the phase in which a player fills the slots of a roster one hero at a time. The slots,
 * counters and tiles are all derived from the draft prop, and the only state kept here is the set
 * whose heroes are listed. A click on a tile sends the choice at once, without a confirm step, and
 * the tile turns pressed only when a later draft prop has the hero in the player's roster. Beside
 * the panel stands the rival, with less detail in a blind draft.
 */
import { useState } from 'react';
import { HERO_SETS } from '#shared/codex/hero-traits';
import { classNames } from '#shared/lib/class-names';
import { formatStopwatch } from '#shared/lib/clock-times';
import { BRING_COUNT } from '#shared/lobby/draft-modes';
import { draftChoices, drafterOf, isBlindDraft, rivalOf, rosterLimit } from '#shared/lobby/draft-turns';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { Panel } from '../../core/kit/layout/panel';
import { styleVariables } from '../../core/kit/style-variables';
import { AddOwnedHeroes } from '../roster/add-owned-heroes';
import { useHeroList, useHeroNames } from '../roster/heroes';
import { rosterSetColor } from '../roster/set-colors';
import { BlindPickCard, DraftSidePanel, submittedSummary } from './draft-items';
import { DraftLayout } from './draft-layout';
import type { DraftViewProps } from './draft-views';
import { isUrgent } from './phase-clock';
import '../roster/roster.css';
import './draft.css';
import './roster-select-view.css';

/** Each player brings some of their own heroes. A choice can't be undone. */
export function RosterSelectView({ draft, playerId, timeLeft, send, ...frame }: DraftViewProps) {
  const heroes = useHeroList();
  const names = useHeroNames();
  // HERO_SETS gives both the first value and the buttons, so one set is open from the start and
  // one button is pressed.
  const [activeSet, setActiveSet] = useState<string>(HERO_SETS[0]);
  const own = drafterOf(draft, playerId);
  const rival = rivalOf(draft, playerId);
  // A viewer who has no place in the draft gets an empty roster, so the slots still render but
  // none is filled.
  const roster = own?.roster ?? [];
  // rosterLimit needs a drafter, so a viewer without one falls back to BRING_COUNT. The limit sets
  // the number of slots, the counter and the point where tiles lock.
  const limit = own ? rosterLimit(draft, own) : BRING_COUNT;
  // Without a playerId nothing is available, which disables every hero tile below.
  const available = playerId ? draftChoices(draft, playerId) : [];
  // In a blind draft the rival's panel gets no summary and shows a BlindPickCard instead, which is
  // told whether the rival has picked but not what.
  const isBlind = isBlindDraft(draft);
  // Gives undefined for a slug that is not in the hero list. Such a hero still fills a slot but
  // counts towards no set.
  const setOf = (slug: string) => heroes.find((hero) => hero.slug === slug)?.set;

  return (
    <DraftLayout draft={draft} {...frame}>
      <div className="qlmr-draft__select">
        <Panel
          accent="arena"
          eyebrow="Your collection"
          title={draft.selectionMode === 'pick' ? 'SELECT YOUR HERO' : 'SELECT YOUR ROSTER'}
          actions={
            <>
              {draft.timerEndsAt !== null && (
                <strong
                  className={classNames('qlmr-draft__clock', isUrgent(timeLeft) && 'is-urgent')}
                  role="timer"
                >
                  {formatStopwatch(timeLeft)}
                </strong>
              )}
              <AddOwnedHeroes />
              <strong>
                {roster.length}/{limit}
              </strong>
            </>
          }
        >
          <div className="qlmr-draft__slots">
            {Array.from({ length: limit }, (_, index) => {
              // Past the end of the roster this is undefined, which makes the slot an empty one.
              // With a limit of 3 and one hero brought, slot 1 shows the hero and the others show
              // 2 and 3.
              const slug = roster[index];
              const number = index + 1;
              // The portrait gets an empty name because the name is written next to it. If the
              // name is not known, the slug is shown.
              return slug ? (
                <div key={slug} className="qlmr-draft__slot is-filled">
                  <HeroPortrait slug={slug} name="" />
                  {names.get(slug) ?? slug}
                </div>
              ) : (
                <div key={number} className="qlmr-draft__slot">
                  {number}
                </div>
              );
            })}
          </div>
          <div className="qlmr-draft__sets">
            {HERO_SETS.map((set) => {
              // Counts the brought heroes of this set, also while another set is open. A count of
              // 0 is left out of the button.
              const count = roster.filter((slug) => setOf(slug) === set).length;
              return (
                <button
                  key={set}
                  type="button"
                  className="qlmr-btn qlmr-btn--sm"
                  style={styleVariables({ '--sec-accent': rosterSetColor(set) })}
                  aria-pressed={set === activeSet}
                  onClick={() => setActiveSet(set)}
                >
                  {set} {count > 0 && `(${count})`}
                </button>
              );
            })}
          </div>
          <div className="qlmr-draft__heroes">
            {heroes
              .filter((hero) => hero.set === activeSet)
              .map(({ slug, name, unreleased }) => {
                // A brought hero stays in the list with a check mark, but disabled, so it can't be
                // sent twice. A tile is also disabled if the hero is unreleased, is not among the
                // draft choices, or if the roster is full.
                const isBrought = roster.includes(slug);
                return (
                  <button
                    key={slug}
                    type="button"
                    className="qlmr-roster__tile"
                    title={name}
                    aria-pressed={isBrought}
                    disabled={!available.includes(slug) || unreleased || isBrought || roster.length >= limit}
                    onClick={onFirstClick(() => send('draft:roster_select', { characterId: slug }))}
                  >
                    <HeroPortrait slug={slug} name={name} />
                    {isBrought && <span className="qlmr-draft__check">✓</span>}
                    <span>{name}</span>
                  </button>
                );
              })}
          </div>
        </Panel>
        {rival && (
          <DraftSidePanel
            player={rival}
            isSelf={false}
            summary={isBlind ? undefined : submittedSummary(draft, rival.roster.length)}
          >
            {isBlind && <BlindPickCard picked={rival.hasPicked ?? false} />}
          </DraftSidePanel>
        )}
      </div>
    </DraftLayout>
  );
}
