/*
 * Lets the player choose a microphone and an output device and set the volume of the other
 * players' voices. The device lists and the chosen ids come from the monitoring store, and a
 * choice goes straight back through its setters, which save it. The volume has its own hook and
 * isn't part of the profile read here.
 */
import { NO_MICROPHONE } from '#shared/camera/camera-profile';
import { Field } from '../../core/kit/fields/field';
import { SelectField } from '../../core/kit/fields/select-field';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { deviceOptions } from './device-options';
import { InputLevel } from './input-level';
import { useVoiceVolume, VoiceVolumeSlider } from './voice-volume';

export function AudioSettings() {
  const microphones = useMonitoringStore((store) => store.availableMicrophones);
  const outputs = useMonitoringStore((store) => store.availableAudioOutputs);
  const { microphoneDeviceId, audioOutputDeviceId } = useMonitoringStore((store) => store.profile);
  const { setMicrophone, setAudioOutput } = useMonitoringStore.getState();
  // `NO_MICROPHONE` is a choice and not a device. Mapping it to an empty id keeps it from being
  // passed on as a device, and leaves out the input level.
  const chosenMicrophone = microphoneDeviceId === NO_MICROPHONE ? '' : microphoneDeviceId;
  return (
    <>
      <SelectField
        label="Microphone"
        options={[
          { value: NO_MICROPHONE, label: 'No microphone' },
          ...deviceOptions('System default', microphones, chosenMicrophone),
        ]}
        value={microphoneDeviceId}
        onChange={setMicrophone}
      />
      {chosenMicrophone && <InputLevel deviceId={chosenMicrophone} />}
      <SelectField
        label="Speaker / Output"
        options={deviceOptions('System default', outputs, audioOutputDeviceId)}
        value={audioOutputDeviceId}
        onChange={setAudioOutput}
      />
      <VoiceVolume />
    </>
  );
}

/**
 * Because the hook is called here, a change of volume doesn't render the device lists again.
 */
function VoiceVolume() {
  const [percent, setPercent] = useVoiceVolume();
  return (
    <Field
      label="Voice Volume"
      hint="How loud the other players are. Your microphone is shared peer-to-peer during games."
    >
      {({ id, 'aria-describedby': described }) => (
        <VoiceVolumeSlider id={id} aria-describedby={described} value={percent} onChange={setPercent} />
      )}
    </Field>
  );
}
