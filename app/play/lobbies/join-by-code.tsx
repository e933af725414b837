/*
 * Looks up a typed lobby code and opens the lobby if the request succeeds. Typing, submitting
 * again and leaving the page each make an earlier lookup outdated, and its answer is then dropped.
 * Errors appear below the field and go away with the next change of the text.
 */
import { type FormEvent, useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { nothing } from '#shared/lib/reading';
import { isLobbyCode, LOBBY_CODE_LENGTH } from '#shared/lobby/lobby-codes';
import { callService, isRefusal } from '../../core/api/call-service';
import { latestRequest } from '../../core/async/latest-request';
import { CapitalsInput } from '../../core/kit/fields/capitals-input';
import { lobbyPath } from './lobby-path';
import './join-by-code.css';

interface JoinByCodeProps {
  label: string;
  placeholder: string;
  /** The error texts for an unknown code and for a failed request. */
  texts: { unknown: string; offline: string };
}

/** A field to join a lobby by its code. */
export function JoinByCode({ label, placeholder, texts }: JoinByCodeProps) {
  const [typed, setTyped] = useState('');
  const [error, setError] = useState('');
  // Passed as an initializer, so React calls it once and all renders share one tracker.
  const [lookups] = useState(latestRequest);
  const navigate = useNavigate();

  // Don't open the lobby if the player has left this page meanwhile.
  useEffect(() => lookups.cancel, [lookups]);

  const change = (text: string) => {
    // The answer to the old code must not put an error under the new text or open the old lobby.
    lookups.cancel();
    setTyped(text);
    setError('');
  };
  const join = async (event: FormEvent) => {
    event.preventDefault();
    const code = typed.trim();
    // An empty field is ignored without an error.
    if (code === '') return;
    // A malformed code is reported here and never sent.
    if (!isLobbyCode(code)) return setError('Codes are 4 letters or numbers');
    const isNewest = lookups.begin();
    const problem = await callService(`/api/lobbies/${code}`, nothing).then(
      () => null,
      (failure) => (isRefusal(failure) ? texts.unknown : texts.offline),
    );
    // Checked before both outcomes, because navigating is as wrong as an error once the lookup is
    // outdated.
    if (!isNewest()) return;
    if (problem) setError(problem);
    else navigate(lobbyPath(code));
  };

  return (
    <form className="qlmr-join-by-code" onSubmit={join}>
      <CapitalsInput
        name="lobby-code"
        aria-label={label}
        aria-invalid={error !== '' || undefined}
        placeholder={placeholder}
        maxLength={LOBBY_CODE_LENGTH}
        value={typed}
        onChange={change}
      />
      <button type="submit" className="qlmr-btn">
        Join
      </button>
      <p className="qlmr-field__error" role="alert">
        {error}
      </p>
    </form>
  );
}
