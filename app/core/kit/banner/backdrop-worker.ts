/*
 * Gives each canvas that the page hands over its own stage, which is then driven by the messages
 * on the canvas's port.
 */
import { type BackdropMotion, type BackdropScene, backdropStage } from './backdrop-stage';

export interface HandedCanvas {
  canvas: OffscreenCanvas;
  /** Receives the scene and the motion from the page. */
  port: MessagePort;
}

addEventListener('message', ({ data: { canvas, port } }: MessageEvent<HandedCanvas>) => {
  const context = canvas.getContext('2d');
  if (!context) return;
  const stage = backdropStage(context);
  port.onmessage = ({ data }: MessageEvent<BackdropScene | BackdropMotion>) => {
    // A motion is a string, a scene an object.
    if (typeof data === 'string') stage.setMotion(data);
    else stage.setScene(data);
  };
});
