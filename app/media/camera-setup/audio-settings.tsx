import { useState } from 'react';
import { roundTo } from '#shared/lib/numbers';
import { Field } from '../../core/kit/fields/field';
import { SelectField } from '../../core/kit/fields/select-field';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { getRemoteVolume, setRemoteVolume } from '../sound/audio-output';
import { deviceOptions } from './device-options';
import { InputLevel } from './input-level';
import './slider.css';

export function AudioSettings() {
  const microphones = useMonitoringStore((store) => store.availableMicrophones);
  const outputs = useMonitoringStore((store) => store.availableAudioOutputs);
  const { microphoneDeviceId, audioOutputDeviceId } = useMonitoringStore((store) => store.profile);
  const { setMicrophone, setAudioOutput } = useMonitoringStore.getState();
  return (
    <>
      <SelectField
        label="Microphone"
        options={deviceOptions('No microphone', microphones)}
        value={microphoneDeviceId}
        onChange={setMicrophone}
      />
      {microphoneDeviceId && <InputLevel deviceId={microphoneDeviceId} />}
      <SelectField
        label="Speaker / Output"
        options={deviceOptions('System default', outputs)}
        value={audioOutputDeviceId}
        onChange={setAudioOutput}
      />
      <VoiceVolume />
    </>
  );
}

function VoiceVolume() {
  const [percent, setPercent] = useState(() => roundTo(getRemoteVolume() * 100));
  const change = (value: number) => {
    setPercent(value);
    setRemoteVolume(value / 100);
  };
  return (
    <Field
      label="Voice Volume"
      hint="How loud the other players are. Your microphone is shared peer-to-peer during games."
    >
      {(control) => (
        <div className="qlmr-slider">
          <input
            {...control}
            type="range"
            min={0}
            max={100}
            value={percent}
            onChange={({ target }) => change(target.valueAsNumber)}
          />
          <output htmlFor={control.id}>{percent}%</output>
        </div>
      )}
    </Field>
  );
}
