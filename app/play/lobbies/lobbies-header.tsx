/*
 * Renders the top of the lobbies section: an optional heading, the field to join by code and the
 * buttons that switch between browsing and creating. The current tab belongs to the caller, so a
 * click only reports the new value and the pressed button follows the tab prop.
 */
import { Link } from 'react-router';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { JoinByCode } from './join-by-code';
import './lobby-browser.css';

export type LobbiesTab = 'browse' | 'create';

interface LobbiesHeaderProps {
  tab: LobbiesTab;
  onTabChange: (tab: LobbiesTab) => void;
  /** Set this if the page has no heading of its own. */
  hasHeading?: boolean;
}

/**
 * The two texts that JoinByCode chooses from when a lookup fails.
 */
const TEXTS = { unknown: 'Lobby not found', offline: 'Could not connect to server' } as const;
/**
 * The values have to be members of LobbiesTab, since they are compared with tab and passed to
 * onTabChange.
 */
const VIEWS = [
  { value: 'browse', label: 'Browse' },
  { value: 'create', label: 'Create' },
] as const;

export function LobbiesHeader({ tab, onTabChange, hasHeading = false }: LobbiesHeaderProps) {
  // The visible "Join by Code" is hidden from screen readers because the field has the same text
  // as its label.
  return (
    <>
      {hasHeading && (
        <SectionHeading eyebrow="The Arena" subtitle="Find a table already running or host one of your own.">
          Lobbies
        </SectionHeading>
      )}
      <div className="qlmr-lobbies-header">
        <div className="qlmr-lobbies-header__join">
          <span aria-hidden="true">Join by Code</span>
          <JoinByCode label="Join by Code" placeholder="XXXX" texts={TEXTS} />
          <Link to="/tournament/lobby">Live Tournaments →</Link>
        </div>
        <fieldset className="qlmr-lobbies__tiers" aria-label="Lobbies view">
          {VIEWS.map(({ value, label }) => (
            <button
              key={value}
              type="button"
              className="qlmr-btn"
              aria-pressed={value === tab}
              onClick={() => onTabChange(value)}
            >
              {label}
            </button>
          ))}
        </fieldset>
      </div>
    </>
  );
}
