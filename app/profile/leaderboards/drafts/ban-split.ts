const IN_PERSON_COLOR = 'var(--green)';
const ONLINE_COLOR = 'var(--cyan)';

/** Bans at real tables before those online, for a `ShareBar`. */
export const splitParts = ({ inPerson, online }: { inPerson: number; online: number }) => [
  { value: inPerson, color: IN_PERSON_COLOR },
  { value: online, color: ONLINE_COLOR },
];
