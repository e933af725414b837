import { WebcamAgeGate } from '../age-gate/webcam-age-gate';
import { CreateLobbyPage } from '../create-lobby/create-lobby-page';
import { LobbiesHeader, type LobbiesTab } from './lobbies-header';
import { LobbyBrowser } from './lobby-browser';

interface LobbiesViewProps {
  tab: LobbiesTab;
  onTabChange: (tab: LobbiesTab) => void;
  heading?: boolean;
}

export function LobbiesView({ tab, onTabChange, heading = false }: LobbiesViewProps) {
  return (
    <WebcamAgeGate>
      <LobbiesHeader {...{ tab, onTabChange, heading }} />
      {tab === 'browse' ? <LobbyBrowser onCreate={() => onTabChange('create')} /> : <CreateLobbyPage />}
    </WebcamAgeGate>
  );
}
