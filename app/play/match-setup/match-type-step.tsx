/*
 * Offers the match types as radio cards in a numbered panel. The choice belongs to the caller:
 * value marks the selected card and onSelect reports another one. The cards follow the order of
 * LOBBY_TIER_IDS and combine the texts from LOBBY_TIERS with the looks from TIER_LOOKS, so each id
 * needs an entry in both.
 */
import type { ReactNode } from 'react';
import { RATING_LABEL } from '#shared/games/rating';
import { classNames } from '#shared/lib/class-names';
import { LOBBY_TIER_IDS, LOBBY_TIERS, type LobbyTierId } from '#shared/lobby/tiers';
import { OptionCard } from '../../core/kit/choices/option-card';
import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { TIER_LOOKS } from '../lobbies/match-type-badge';
import './match-setup.css';

interface MatchTypeStepProps {
  value: LobbyTierId;
  onSelect: (tier: LobbyTierId) => void;
  /** Match type → why it is disabled. */
  disabled?: Partial<Record<LobbyTierId, string | null>>;
  /**
   * Independent of eyebrow, so set both together: with step 3 alone, the eyebrow still reads "Step
   * 1".
   */
  step?: number;
  eyebrow?: ReactNode;
  title?: ReactNode;
}

/** Selects the match type. */
export function MatchTypeStep(props: MatchTypeStepProps) {
  // Without disabled, each card can be chosen. A reason both disables its card and explains why;
  // null, a missing entry or an empty text leaves the card enabled.
  const { value, onSelect, disabled = {}, step = 1, eyebrow = 'Step 1', title = 'Match type' } = props;
  return (
    <Panel step={step} eyebrow={eyebrow} title={title} accent="arena">
      <RadioCardGroup label="Match type" className="qlmr-setup__cards">
        {LOBBY_TIER_IDS.map((id) => (
          <OptionCard
            key={id}
            value={id}
            label={LOBBY_TIERS[id].label}
            description={LOBBY_TIERS[id].summary}
            accent={TIER_LOOKS[id].tone}
            icon={<Icon name={TIER_LOOKS[id].icon} />}
            selected={id === value}
            disabled={Boolean(disabled[id])}
            disabledReason={disabled[id] ?? undefined}
            onSelect={onSelect}
          >
            <span className="qlmr-setup__chips">
              <CountsFor what={RATING_LABEL} counts={LOBBY_TIERS[id].elo} />
              <CountsFor what="Stats" counts={LOBBY_TIERS[id].stats} />
            </span>
          </OptionCard>
        ))}
      </RadioCardGroup>
    </Panel>
  );
}

/**
 * The tick or dash gives the answer as text, so it doesn't depend on the colour.
 */
function CountsFor({ what, counts }: { what: string; counts: boolean }) {
  return (
    <span className={classNames('qlmr-badge', counts && 'qlmr-badge--green')}>
      {what} {counts ? '✓' : '—'}
    </span>
  );
}
