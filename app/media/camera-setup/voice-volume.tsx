import { useState } from 'react';
import { roundTo } from '#shared/lib/numbers';
import { getRemoteVolume, setRemoteVolume } from '../sound/audio-output';
import './slider.css';

/** How loud other players are, in percent, and what changes it for all who talk now. */
export function useVoiceVolume(): [number, (percent: number) => void] {
  const [percent, setPercent] = useState(() => roundTo(getRemoteVolume() * 100));
  return [
    percent,
    (value) => {
      setPercent(value);
      setRemoteVolume(value / 100);
    },
  ];
}

interface VoiceVolumeSliderProps {
  value: number;
  onChange: (value: number) => void;
  /** For where no label stands beside it. */
  label?: string;
  id?: string;
  'aria-describedby'?: string;
}

export function VoiceVolumeSlider({
  value,
  onChange,
  label = 'Voice volume',
  ...control
}: VoiceVolumeSliderProps) {
  return (
    <div className="qlmr-slider">
      <input
        {...control}
        type="range"
        min={0}
        max={100}
        aria-label={label}
        value={value}
        onChange={({ target }) => onChange(target.valueAsNumber)}
      />
      <output htmlFor={control.id}>{value}%</output>
    </div>
  );
}
