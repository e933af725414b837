const IN_PERSON_COLOR = '#00e676';
const ONLINE_COLOR = '#00b8cc';

/** The parts of a `ShareBar`: bans in person, then online. */
export const splitParts = ({ inPerson, online }: { inPerson: number; online: number }) => [
  { value: inPerson, color: IN_PERSON_COLOR },
  { value: online, color: ONLINE_COLOR },
];
