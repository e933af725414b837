/** What a board camera can be asked to capture, in the order in which pickers list it. */
export const CAMERA_RESOLUTIONS = {
  '480p': { width: 854, height: 480, label: '480p (Low Bandwidth)' },
  '720p': { width: 1280, height: 720, label: '720p (Standard)' },
  '1080p': { width: 1920, height: 1080, label: '1080p (High Quality)' },
  native: { width: 4096, height: 2160, label: 'Native (Highest Available)' },
} as const;

export type CameraResolution = keyof typeof CAMERA_RESOLUTIONS;

export interface CameraQuality {
  resolution: CameraResolution;
  frameRate: number;
  /** In the device's own range; null leaves the device's own setting. */
  brightness: number | null;
  contrast: number | null;
}

export interface CharacterDetection {
  mode: string;
  fromCollection: boolean;
}

export const DEFAULT_CAMERA_QUALITY: Readonly<CameraQuality> = {
  resolution: '720p',
  frameRate: 24,
  brightness: null,
  contrast: null,
};

export const DEFAULT_CHARACTER_DETECTION: Readonly<CharacterDetection> = {
  mode: 'auto-dice',
  fromCollection: true,
};

/** A new camera profile, still without an id and a device. Copy it; the defaults themselves never change. */
export const DEFAULT_CAMERA_PROFILE = {
  name: 'Default',
  microphoneDeviceId: '',
  audioOutputDeviceId: '',
  zones: [],
  cameras: [],
  diceStabilityMs: 1000,
  confidenceThreshold: 0.85,
  processingFps: 10,
  diceCharacterId: '',
  diceTestAllCharacters: false,
  characterDetection: { ...DEFAULT_CHARACTER_DETECTION },
  cameraQuality: { ...DEFAULT_CAMERA_QUALITY },
};
