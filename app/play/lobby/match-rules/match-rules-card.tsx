/*
 * Shows the match settings as a read-only list, with longer rule texts behind a button. Both parts
 * are computed from `settings` on each render: `lobbyFacts` fills the list and `ruleDescriptions`
 * the texts. The only state is whether the texts are open.
 */
import { useState } from 'react';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { Icon } from '../../../core/kit/icons/icon';
import { Panel } from '../../../core/kit/layout/panel';
import { useHeroName } from '../heroes/use-hero-name';
import { lobbyFacts } from './lobby-room-facts';
import { ruleDescriptions } from './rule-descriptions';
import './match-rules-card.css';

/** The settings of the match, with explanations that can be expanded. */
export function MatchRulesCard({ settings }: { settings: LobbySettings }) {
  // Independent of the settings, so open descriptions stay open and show the new texts when the
  // lobby changes.
  const [isExplained, setExplained] = useState(false);
  const heroName = useHeroName(settings.characterSlug);
  // An empty list hides the button too, so a game without rule texts offers nothing to expand.
  const descriptions = ruleDescriptions(settings);
  return (
    <Panel accent="arena" eyebrow="Rules" title="Match Rules" padding="sm">
      <dl className="qlmr-match-rules">
        {lobbyFacts(settings, heroName).map(({ icon, label, value }) => (
          <div key={label}>
            <dt>
              <Icon name={icon} /> {label}
            </dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      {descriptions.length > 0 && (
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm qlmr-match-rules__toggle"
          aria-expanded={isExplained}
          onClick={() => setExplained(!isExplained)}
        >
          {isExplained ? 'Hide' : 'View'} Rule Descriptions
        </button>
      )}
      {isExplained &&
        descriptions.map(({ title, text }) => (
          <section key={title} className="qlmr-match-rules__description">
            <h3>{title}</h3>
            <p>{text}</p>
          </section>
        ))}
    </Panel>
  );
}
