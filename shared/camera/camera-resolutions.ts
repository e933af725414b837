/** The resolutions for board cameras, in the order of the picker. */
export const CAMERA_RESOLUTIONS = {
  '480p': { width: 854, height: 480, label: '480p (Low Bandwidth)' },
  '720p': { width: 1280, height: 720, label: '720p (Standard)' },
  '1080p': { width: 1920, height: 1080, label: '1080p (High Quality)' },
  native: { width: 4096, height: 2160, label: 'Native (Highest Available)' },
} as const;

export type CameraResolution = keyof typeof CAMERA_RESOLUTIONS;

export const CAMERA_RESOLUTION_KEYS = Object.keys(CAMERA_RESOLUTIONS) as CameraResolution[];
