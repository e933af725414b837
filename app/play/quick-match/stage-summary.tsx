/*
 * Shows the choices made so far as a row of three cells: game, style or format, and match info.
 * The page passes in the raw choices; their display texts are looked up here, in the style
 * options, the format table and the match facts. Games with heroes show their style in the second
 * cell, card games their format with the deck style below it. All cells report a click through the
 * same callback, which isn't told which cell it came from.
 */
import type { ReactNode } from 'react';
import { findFormat } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { DT_SELECTION_STYLE_LABELS, type DtSelectionStyle } from '#shared/lobby/quick-match';
import { LOBBY_TIERS, type LobbyTierId } from '#shared/lobby/tiers';
import { GAME_NAMES } from '../../content/games/game-names';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Icon } from '../../core/kit/icons/icon';
import type { DtStyle } from '../roster/roster-rules';
import { matchFacts } from './match-info-panel';
import { DT_STYLE_OPTIONS } from './style-options';

interface StageSummaryProps {
  gameType: GameType;
  formatId: string;
  dtStyle: DtStyle;
  cardStyle: DtSelectionStyle;
  tier: LobbyTierId;
  onChange: () => void;
}

/** The choices of the previous steps, each with a button to change it. */
export function StageSummary({ gameType, formatId, dtStyle, cardStyle, tier, onChange }: StageSummaryProps) {
  const isHeroGame = hasHeroes(gameType);
  // Undefined if no option has this value. The cell then falls back to a fixed title and the
  // shield icon, and has no note.
  const style = DT_STYLE_OPTIONS.find(({ value }) => value === dtStyle);
  // Card games have no Dice Throne style, so it is withheld here even though the props contain
  // one.
  const facts = matchFacts({ gameType, formatId, tier, dtStyle: isHeroGame ? dtStyle : undefined });
  // Gives undefined for a key that the facts don't contain. The last cell relies on that: its
  // title falls back to "Match Info", and a missing match length is filtered out before joining,
  // so that no separator is left at the end.
  const factOf = (key: string) => facts.find((fact) => fact.key === key)?.value;
  return (
    <fieldset className="qlmr-stage" aria-label="Your Quick Match choices">
      <SummaryCell
        eyebrow="Game"
        title={GAME_NAMES[gameType]}
        changeLabel="Change game"
        icon={<GameGlyph gameType={gameType} name="none" layout="row" />}
        onChange={onChange}
      />
      {isHeroGame ? (
        <SummaryCell
          eyebrow="Style"
          title={style?.label ?? 'Bring 3 Ban 1'}
          sub={style?.description}
          changeLabel="Change style"
          icon={<Icon name={style?.icon ?? 'shield'} />}
          onChange={onChange}
        />
      ) : (
        <SummaryCell
          eyebrow="Format"
          title={findFormat(gameType, formatId)?.name}
          sub={DT_SELECTION_STYLE_LABELS[cardStyle]}
          changeLabel="Change format"
          icon={<Icon name="cards" />}
          onChange={onChange}
        />
      )}
      <SummaryCell
        eyebrow="Match Info"
        title={factOf('players') ?? 'Match Info'}
        sub={[LOBBY_TIERS[tier].label, factOf('matchLength')].filter(Boolean).join(' · ')}
        changeLabel="Change match info"
        icon={<Icon name="crown" />}
        onChange={onChange}
      />
    </fieldset>
  );
}

/**
 * `sub` is left out of the markup if it is empty or undefined. `changeLabel` is the accessible
 * name of the button: the visible text "Change →" is the same in every cell and wouldn't tell them
 * apart.
 */
interface SummaryCellProps {
  eyebrow: string;
  title: ReactNode;
  sub?: ReactNode;
  changeLabel: string;
  icon: ReactNode;
  onChange: () => void;
}

function SummaryCell({ eyebrow, title, sub, changeLabel, icon, onChange }: SummaryCellProps) {
  return (
    <div className="qlmr-stage__cell">
      <span className="qlmr-stage__icon" aria-hidden="true">
        {icon}
      </span>
      <div>
        <p className="qlmr-panel__eyebrow">{eyebrow}</p>
        <strong>{title}</strong>
        {sub && <p className="qlmr-setup__note">{sub}</p>}
      </div>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm qlmr-btn--ghost"
        aria-label={changeLabel}
        onClick={() => onChange()}
      >
        Change →
      </button>
    </div>
  );
}
