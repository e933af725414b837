/*
 * Shows one figure as a badge. The score only selects the letter and the colour through
 * `statGrade`, while the value is printed just as the caller has formatted it.
 */
import { styleVariables } from '../../../core/kit/style-variables';
import { statGrade } from './stat-grade';
import './grade-badge.css';

interface GradeBadgeProps {
  /** From 0 to 100. */
  score: number;
  value: string;
  label: string;
}

export function GradeBadge({ score, value, label }: GradeBadgeProps) {
  const { letter, tone } = statGrade(score);
  return (
    <div className="qlmr-grade" style={styleVariables({ '--tone': tone })}>
      <b>{letter}</b>
      <span>{value}</span>
      <small>{label}</small>
    </div>
  );
}
