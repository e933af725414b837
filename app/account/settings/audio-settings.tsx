/*
 * Lets the player choose a microphone, an output device and the volume of the other players'
 * voices. The device lists and the chosen ids come from the monitoring store, and each choice goes
 * straight back to it, so there is no save step. The volume has a hook of its own. Both device
 * rows share one select, which differs only in its list, value and handler.
 */
import { useEffect } from 'react';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { byPlace, deviceOptions } from '../../media/camera-setup/device-options';
import { useVoiceVolume, VoiceVolumeSlider } from '../../media/camera-setup/voice-volume';
import { SettingsRow, SettingsSection } from './settings-frame';

interface DeviceSelectProps {
  label: string;
  /** The label of the first option, which selects no device. */
  none: string;
  devices: readonly MediaDeviceInfo[];
  value: string;
  onChange: (deviceId: string) => void;
}

/**
 * Holds no state: `value` decides which option is shown, and a choice only appears once the caller
 * has stored it. The current value goes into `deviceOptions` together with the device list, since
 * the options are built from both.
 */
function DeviceSelect({ label, none, devices, value, onChange }: DeviceSelectProps) {
  return (
    <select aria-label={label} value={value} onChange={({ target }) => onChange(target.value)}>
      {deviceOptions(none, devices, value, byPlace).map((option) => (
        <option key={option.value} value={option.value}>
          {option.label}
        </option>
      ))}
    </select>
  );
}

export function AudioSettings() {
  const microphones = useMonitoringStore((store) => store.availableMicrophones);
  const outputs = useMonitoringStore((store) => store.availableAudioOutputs);
  const { microphoneDeviceId, audioOutputDeviceId } = useMonitoringStore((store) => store.profile);
  const { refreshCameras, setMicrophone, setAudioOutput } = useMonitoringStore.getState();
  const [volume, setVolume] = useVoiceVolume();
  // Starts a refresh of the device lists when the section appears. `void` makes the effect return
  // undefined, because React takes a returned value for a cleanup function.
  useEffect(() => void refreshCameras(), [refreshCameras]);

  return (
    <SettingsSection
      id="audio"
      title="Audio"
      desc="Microphone, output device, and how loud the table sounds."
      icon="microphone"
    >
      <SettingsRow icon="microphone" label="Microphone" desc="What the other players hear you through.">
        <DeviceSelect
          label="Microphone"
          none="System default"
          devices={microphones}
          value={microphoneDeviceId}
          onChange={setMicrophone}
        />
      </SettingsRow>
      <SettingsRow icon="speaker" label="Speaker / Output" desc="Where the other players' voices come out.">
        <DeviceSelect
          label="Speaker or output device"
          none="System default"
          devices={outputs}
          value={audioOutputDeviceId}
          onChange={setAudioOutput}
        />
      </SettingsRow>
      <SettingsRow
        icon="speakerLoud"
        label="Voice Volume"
        desc="How loud the other players are. Applies live to anyone already talking."
        stack
      >
        <VoiceVolumeSlider value={volume} onChange={setVolume} />
      </SettingsRow>
    </SettingsSection>
  );
}
