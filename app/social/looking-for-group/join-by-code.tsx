/*
 * Leads from a typed code to its lobby. The text is checked here first, then looked up, and just a
 * lobby found open is navigated to; the other findings become a short error. The lookups share one
 * `latestRequest`, so typing, submitting again or leaving makes an older answer count for nothing.
 */
import { type FormEvent, useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { isLobbyCode, LOBBY_CODE_LENGTH } from '#shared/lobby/lobby-codes';
import { latestRequest } from '../../core/async/latest-request';
import { findLobby, type LobbyFinding } from '../../play/lobbies/find-lobby';
import { lobbyPath } from '../../play/lobbies/lobby-path';

const ERRORS: Readonly<Record<LobbyFinding, string>> = {
  open: '',
  unknown: 'Not found',
  'out of reach': 'Offline',
};

export function JoinByCode() {
  const [code, setCode] = useState('');
  const [error, setError] = useState('');
  // Passed as an initializer, so that one object lasts through all renders.
  const [lookups] = useState(latestRequest);
  const navigate = useNavigate();

  // Whoever has gone elsewhere meanwhile isn't brought to the lobby any more.
  useEffect(() => lookups.cancel, [lookups]);

  const change = (text: string) => {
    // A lookup under way belongs to the old text. Its answer could otherwise put an error beside
    // the new one, or lead away in the middle of typing.
    lookups.cancel();
    setCode(text.toUpperCase());
    setError('');
  };
  const join = async (event: FormEvent) => {
    event.preventDefault();
    const wanted = code.trim();
    if (wanted === '') return;
    if (!isLobbyCode(wanted)) return setError('Codes are 4 letters or numbers');
    const isNewest = lookups.begin();
    const finding = await findLobby(wanted);
    // Must stand before both the error and the navigation.
    if (!isNewest()) return;
    setError(ERRORS[finding]);
    if (finding === 'open') navigate(lobbyPath(wanted));
  };

  return (
    <form className="qlmr-lfg__join" onSubmit={join}>
      <p className="qlmr-field__error" role="alert">
        {error}
      </p>
      <input
        name="lobby-code"
        aria-label="Lobby code"
        aria-invalid={error !== '' || undefined}
        placeholder="CODE"
        maxLength={LOBBY_CODE_LENGTH}
        autoComplete="off"
        spellCheck={false}
        value={code}
        onChange={({ target }) => change(target.value)}
      />
      <button type="submit" className="qlmr-btn">
        Join
      </button>
    </form>
  );
}
