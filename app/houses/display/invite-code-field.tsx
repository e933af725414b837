const CODE_MIN = 4;

/** Whether it is long enough to be one. */
export function isWholeCode(code: string): boolean {
  return code.trim().length >= CODE_MIN;
}

interface InviteCodeFieldProps {
  value: string;
  onChange: (code: string) => void;
  placeholder?: string;
}

export function InviteCodeField({ value, onChange, placeholder = 'Invite code' }: InviteCodeFieldProps) {
  return (
    <input
      type="text"
      aria-label="Invite code"
      placeholder={placeholder}
      autoComplete="off"
      spellCheck={false}
      value={value}
      onChange={({ target }) => onChange(target.value.toUpperCase())}
    />
  );
}
