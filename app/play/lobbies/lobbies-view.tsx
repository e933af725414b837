/*
 * Puts the header and the chosen tab behind one age gate, so neither is rendered outside it.
 */
import { WebcamAgeGate } from '../age-gate/webcam-age-gate';
import { CreateLobbyPage } from '../create-lobby/create-lobby-page';
import { LobbiesHeader, type LobbiesTab } from './lobbies-header';
import { LobbyBrowser } from './lobby-browser';

interface LobbiesViewProps {
  tab: LobbiesTab;
  onTabChange: (tab: LobbiesTab) => void;
  hasHeading?: boolean;
}

export function LobbiesView({ tab, onTabChange, hasHeading = false }: LobbiesViewProps) {
  // Only one tab is mounted at a time, so the filters of LobbyBrowser start afresh after a visit
  // to the create tab.
  return (
    <WebcamAgeGate>
      <LobbiesHeader {...{ tab, onTabChange, hasHeading }} />
      {tab === 'browse' ? <LobbyBrowser onCreate={() => onTabChange('create')} /> : <CreateLobbyPage />}
    </WebcamAgeGate>
  );
}
