import { useState } from 'react';
import { roundTo } from '#shared/lib/numbers';
import { getRemoteVolume, setRemoteVolume } from '../sound/audio-output';
import './slider.css';

/**
 * The volume of the other players' voices in percent, and its setter, which also applies to voices that are playing.
 */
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
  /** The accessible name if there is no visible label. */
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
