import { useBoardCameraSlot } from '../../media/board-camera';
import { useTableStore } from './table-store';
import { cameraTransform, type OpponentView, useCameraSettings, useOpponentView } from './use-opponent-view';
import { type TableMedia, useTableMedia } from './use-table-media';

/** What is seen and heard of both tables, and how it is turned. */
export interface TableView {
  media: TableMedia;
  opponentView: OpponentView;
  toggleOpponentView(flag: keyof OpponentView): void;
  remoteTransform: string | undefined;
  localTransform: string | undefined;
}

export function useTableView(roomCode: string): TableView {
  const media = useTableMedia(roomCode);
  useCameraSettings(roomCode);
  const opponentCamera = useTableStore((store) => store.opponentCamera);
  const [opponentView, toggleOpponentView] = useOpponentView();
  const slot = useBoardCameraSlot();
  return {
    media,
    opponentView,
    toggleOpponentView,
    remoteTransform: cameraTransform(opponentCamera, opponentView),
    localTransform: slot ? cameraTransform(slot) : undefined,
  };
}
