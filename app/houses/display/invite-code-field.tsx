/*
 * Provides the input for invite codes together with the length check that tells a form when a code
 * may be sent.
 */
import { CapitalsInput } from '../../core/kit/fields/capitals-input';

/**
 * Only a lower bound: three characters are too few, four or more pass.
 */
const CODE_MIN = 4;

/** Whether the code has the minimum length. */
export function isWholeCode(code: string): boolean {
  return code.length >= CODE_MIN;
}

interface InviteCodeFieldProps {
  value: string;
  onChange: (code: string) => void;
  placeholder?: string;
}

export function InviteCodeField({ value, onChange, placeholder = 'Invite code' }: InviteCodeFieldProps) {
  // The accessible label stays the same when a caller changes the placeholder.
  return <CapitalsInput aria-label="Invite code" {...{ value, onChange, placeholder }} />;
}
