import { type FormEvent, useState } from 'react';
import { useNavigate } from 'react-router';
import { isLobbyCode } from '#shared/lobby/lobby-codes';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { FormMessage } from '../../core/kit/notices/form-message';
import { lobbyCodeProblem } from './public-lobbies';
import './lobby-browser.css';

export type LobbiesTab = 'browse' | 'create';

interface LobbiesHeaderProps {
  tab: LobbiesTab;
  onTabChange: (tab: LobbiesTab) => void;
  /** Where no page around it says what this is. */
  heading?: boolean;
}

const TABS = { browse: 'Browse', create: 'Create' } as const;

export function LobbiesHeader({ tab, onTabChange, heading = false }: LobbiesHeaderProps) {
  const navigate = useNavigate();
  const [typed, setTyped] = useState('');
  const [error, setError] = useState('');

  async function join(event: FormEvent): Promise<void> {
    event.preventDefault();
    const code = typed.trim().toUpperCase();
    if (!code) return;
    if (!isLobbyCode(code)) return setError('Codes are 4 letters or numbers');
    const problem = await lobbyCodeProblem(code);
    if (problem) setError(problem);
    else navigate(`/lobby/${encodeURIComponent(code)}`);
  }

  return (
    <>
      {heading && (
        <SectionHeading eyebrow="The Arena" subtitle="Find a table already running or host one of your own.">
          Lobbies
        </SectionHeading>
      )}
      <div className="qlmr-lobbies-header">
        <form className="qlmr-lobbies-header__code" onSubmit={join}>
          <input
            aria-label="Join by Code"
            placeholder="XXXX"
            maxLength={4}
            autoComplete="off"
            spellCheck={false}
            value={typed}
            onChange={({ target }) => {
              setTyped(target.value.toUpperCase());
              setError('');
            }}
          />
          <button type="submit" className="qlmr-btn">
            Join
          </button>
        </form>
        <fieldset className="qlmr-lobbies__tiers" aria-label="Lobbies view">
          {(['browse', 'create'] as const).map((id) => (
            <button
              key={id}
              type="button"
              className="qlmr-btn"
              aria-pressed={id === tab}
              onClick={() => onTabChange(id)}
            >
              {TABS[id]}
            </button>
          ))}
        </fieldset>
      </div>
      {error && <FormMessage tone="error">{error}</FormMessage>}
    </>
  );
}
