import { useBoardCameraSlot } from '../../media/camera-profiles/board-camera';
import {
  composeVideoTransform,
  type OpponentView,
  useOpponentViewTransform,
} from '../../media/view/opponent-view';
import { useTableStore } from './table-store';
import { useCameraSettings } from './use-camera-settings';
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
  const [opponentView, toggleOpponentView] = useOpponentViewTransform();
  const slot = useBoardCameraSlot();
  return {
    media,
    opponentView,
    toggleOpponentView,
    remoteTransform: composeVideoTransform(opponentCamera, opponentView),
    localTransform: composeVideoTransform(slot),
  };
}
