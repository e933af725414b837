/*
 * Bundles what a table needs to show its players: the media of the others, the viewer's own way of
 * turning the opponent's picture, and the transform for the local camera. It also runs
 * `useCameraSettings`, which returns nothing but keeps the room informed.
 */
import { useBoardCameraSlot } from '../../media/camera-profiles/board-camera';
import {
  composeVideoTransform,
  type OpponentView,
  useOpponentViewTransform,
} from '../../media/view/opponent-view';
import { useCameraSettings } from './use-camera-settings';
import { type TableMedia, useTableMedia } from './use-table-media';

/** Video and audio of all players, and the transforms of their pictures. */
export interface TableView {
  media: TableMedia;
  opponentView: OpponentView;
  toggleOpponentView(flag: keyof OpponentView): void;
  localTransform: string | undefined;
}

export function useTableView(roomCode: string): TableView {
  const media = useTableMedia(roomCode);
  useCameraSettings(roomCode);
  const [opponentView, toggleOpponentView] = useOpponentViewTransform();
  const slot = useBoardCameraSlot();
  return { media, opponentView, toggleOpponentView, localTransform: composeVideoTransform(slot) };
}
