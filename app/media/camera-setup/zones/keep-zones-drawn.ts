import { useMonitoringStore } from '../../camera-profiles/monitoring-store';
import { drawZones } from './draw-zones';
import { draftPoints, type Size, type ZoneEditorStore } from './zone-editor';

/** Redraws the zones whenever they, the editor or the canvas size change. Returns a function that stops this. */
export function keepZonesDrawn(canvas: HTMLCanvasElement, editor: ZoneEditorStore, feed: Size): () => void {
  let request = 0;

  function draw(): void {
    request = 0;
    const { clientWidth: width, clientHeight: height } = canvas;
    const { activeZoneId, isCalibrating, getActiveSlot } = useMonitoringStore.getState();
    const { draft, pointer, isByKeyboard, isGameViewShown } = editor.getState();
    const slot = getActiveSlot();
    const context = canvas.getContext('2d');
    if (!slot || !context) return;
    // Use the resolution of the screen instead of the camera's, so that lines and texts have the same size for every
    // camera.
    canvas.width = width * devicePixelRatio;
    canvas.height = height * devicePixelRatio;
    context.scale(devicePixelRatio, devicePixelRatio);
    const size = { width, height };
    drawZones(context, size, {
      slot,
      selectedId: activeZoneId,
      isEditable: isCalibrating,
      draft: draftPoints(draft),
      pointer,
      isByKeyboard,
      gameView: isGameViewShown ? feed : null,
    });
  }

  const drawSoon = () => {
    request ||= requestAnimationFrame(draw);
  };
  const resizes = new ResizeObserver(drawSoon);
  resizes.observe(canvas);
  const ends = [useMonitoringStore.subscribe(drawSoon), editor.subscribe(drawSoon)];
  return () => {
    cancelAnimationFrame(request);
    resizes.disconnect();
    for (const end of ends) end();
  };
}
