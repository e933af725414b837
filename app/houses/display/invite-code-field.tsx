import { CapitalsInput } from '../../core/kit/fields/capitals-input';

const CODE_MIN = 4;

/** Whether it is long enough to be one. */
export function isWholeCode(code: string): boolean {
  return code.length >= CODE_MIN;
}

interface InviteCodeFieldProps {
  value: string;
  onChange: (code: string) => void;
  placeholder?: string;
}

export function InviteCodeField({ value, onChange, placeholder = 'Invite code' }: InviteCodeFieldProps) {
  return <CapitalsInput aria-label="Invite code" {...{ value, onChange, placeholder }} />;
}
