/*
 * Shows how loud the microphone is as a word and a coloured bar, or why it can't be opened. Each
 * report sets both level and problem, so a measured level also clears an earlier problem.
 */
import { useEffect, useState } from 'react';
import { styleVariables } from '../../core/kit/style-variables';
import { type DeviceProblem, MICROPHONE_PROBLEMS } from '../devices/device-problems';
import { watchMicrophoneLevel } from './microphone-level';
import './input-level.css';

/** A level meter for the selected microphone. */
export function InputLevel({ deviceId }: { deviceId: string }) {
  const [level, setLevel] = useState(0);
  const [problem, setProblem] = useState<DeviceProblem | null>(null);
  // The returned function stops the watch, so a new device id closes the old microphone first.
  useEffect(
    () =>
      watchMicrophoneLevel(deviceId, (level, problem) => {
        setLevel(level);
        setProblem(problem);
      }),
    [deviceId],
  );
  // The limits are exclusive: exactly 0.2 is still green. The bar is full from a third upwards, so
  // 0.2 fills 60%.
  const tone = level > 0.5 ? 'red' : level > 0.2 ? 'gold' : 'green';
  return (
    <div className="qlmr-input-level">
      <p>
        <span>Input Level</span>
        <span>{level > 0.05 ? 'Receiving audio' : 'Silent'}</span>
      </p>
      <div
        className="qlmr-input-level__bar"
        style={styleVariables({
          '--level': `${Math.min(level * 300, 100)}%`,
          '--tone': `var(--${tone})`,
        })}
      />
      {problem && (
        <p className="qlmr-field__error" role="alert">
          {MICROPHONE_PROBLEMS[problem]}
        </p>
      )}
    </div>
  );
}
