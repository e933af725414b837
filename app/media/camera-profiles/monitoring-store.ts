/*
 * Keeps the current monitoring profile, the saved profiles, the device lists and the detection
 * results in one store. A change to a profile goes through `keep`, which updates the memory and
 * then the storage; `edit` merges a few fields into the current profile and hands the result to
 * `keep`. Both are passed with `get` and `set` to the groups of actions, so these share one state
 * and one way of saving. State that isn't part of the profile goes through `set`, and `keep`
 * doesn't write it to storage.
 */
import {
  type CameraQuality,
  type MonitoringProfile,
  showsBoard,
  showsDice,
} from '#shared/camera/camera-profile';

import { createDeviceStore } from '../../core/device/device-store';
import { cameraSlotActions } from './camera-slot-actions';
import { findDevices } from './find-devices';
import type { MonitoringAccess, MonitoringState, ZoneDetectionResult } from './monitoring-state';
import { profileActions } from './profile-actions';
import {
  faceCamSwitch,
  followSavedProfiles,
  followStoredProfile,
  persistProfile,
  readSavedProfiles,
  readStoredProfile,
} from './profile-storage';
import { singleCameraZoneActions, zoneActions } from './zone-actions';

/**
 * The action types are derived from the functions themselves, so a new action appears in the store
 * without a second declaration.
 */
type MonitoringStore = MonitoringState & ReturnType<typeof monitoringActions>;

/** The player's camera and microphone settings. They are stored for the device, not for the account. */
export const useMonitoringStore = createDeviceStore<MonitoringStore>()((set, get) => {
  // The profile and `changes` go into one update, so that subscribers don't see a new zone before
  // it is selected. `persistProfile` can throw; the edit then stays in memory, `savedProfiles`
  // keeps its old list, and the error reaches the caller.
  const keep = (profile: MonitoringProfile, changes?: Partial<MonitoringState>) => {
    set({ ...changes, profile });
    set({ savedProfiles: persistProfile(profile) });
  };
  // The merge is shallow. A nested object such as `cameraQuality` is replaced whole, so a caller
  // that changes one of its fields has to spread the others.
  const edit = (changes: Partial<MonitoringProfile>) => keep({ ...get().profile, ...changes });

  return {
    profile: readStoredProfile(),
    savedProfiles: readSavedProfiles(),
    activeCameraSlotId: null,
    activeZoneId: null,
    availableCameras: [],
    availableMicrophones: [],
    availableAudioOutputs: [],
    faceCamEnabled: faceCamSwitch.read(),
    isCalibrating: false,
    isMonitoring: false,
    latestResults: new Map(),
    ...monitoringActions({ get, set, keep, edit }),
  };
});

// Without this, a window would overwrite settings saved in another one, and a running match would ignore them.
followStoredProfile((profile) => useMonitoringStore.setState({ profile }));
followSavedProfiles((savedProfiles) => useMonitoringStore.setState({ savedProfiles }));

function monitoringActions(access: MonitoringAccess) {
  return {
    ...profileActions(access),
    ...cameraSlotActions(access),
    ...zoneActions(access),
    ...singleCameraZoneActions(access),
    ...deviceActions(access),
    ...detectionActions(access),
    isRankedReady: () => showsBoard(access.get().profile),
    isZonesReady: () => showsDice(access.get().profile),
  };
}

function deviceActions({ get, set, edit }: MonitoringAccess) {
  // Held in the closure and not in the state, so that changing it doesn't notify subscribers.
  let isRefreshing = false;
  const editQuality = (changes: Partial<CameraQuality>) =>
    edit({ cameraQuality: { ...get().profile.cameraQuality, ...changes } });

  return {
    async refreshCameras(): Promise<void> {
      // A call during a running search returns at once; its promise doesn't wait for the new
      // lists.
      if (isRefreshing) return;
      isRefreshing = true;
      await findDevices()
        .then(set)
        .finally(() => {
          // This also runs after a failure. Otherwise one failed search would block every later
          // refresh.
          isRefreshing = false;
        });
    },

    /** Sets the device chosen at the table. Cameras in `profile.cameras` keep theirs. */
    setCamera: (cameraDeviceId: string) => edit({ cameraDeviceId }),
    setMicrophone: (microphoneDeviceId: string) => edit({ microphoneDeviceId }),
    setAudioOutput: (audioOutputDeviceId: string) => edit({ audioOutputDeviceId }),
    setCameraResolution: (resolution: CameraQuality['resolution']) => editQuality({ resolution }),
    setCameraFrameRate: (frameRate: number) => editQuality({ frameRate }),
    setCameraBrightness: (brightness: number | null) => editQuality({ brightness }),
    setCameraContrast: (contrast: number | null) => editQuality({ contrast }),
  };
}

function detectionActions({ get, set, edit }: MonitoringAccess) {
  const editCharacterDetection = (changes: Partial<MonitoringProfile['characterDetection']>) =>
    edit({ characterDetection: { ...get().profile.characterDetection, ...changes } });

  return {
    setCalibrating: (isCalibrating: boolean) => set({ isCalibrating }),
    setMonitoring: (isMonitoring: boolean) => set({ isMonitoring }),
    // The copy gives the state a new reference, without which selectors of `latestResults` would
    // see no change. A newer result replaces the earlier one of the same type.
    updateDetection: (result: ZoneDetectionResult) =>
      set({ latestResults: new Map(get().latestResults).set(result.type, result) }),
    setConfidenceThreshold: (confidenceThreshold: number) => edit({ confidenceThreshold }),
    setDiceStabilityMs: (diceStabilityMs: number) => edit({ diceStabilityMs }),
    setProcessingFps: (processingFps: number) => edit({ processingFps }),
    setDiceCharacterId: (diceCharacterId: string) => edit({ diceCharacterId }),
    setDiceTestAllCharacters: (diceTestAllCharacters: boolean) => edit({ diceTestAllCharacters }),
    setCharacterDetectionMode: (mode: string) => editCharacterDetection({ mode }),
    setCharacterDetectionFromCollection: (fromCollection: boolean) =>
      editCharacterDetection({ fromCollection }),
  };
}
