/*
 * Joins fixed hints and one line for each sample account into a single text, which the caller has
 * to print.
 */
import { SEED_PASSWORD, type SeedAccount } from './accounts/seed-accounts';
import { COMPANIONS_TOURNAMENT } from './companions/companions';
import { EVIDENCE_PASS_PHRASE } from './reports/evidence-key';

/** Printed at the start: the address of the service and the sample accounts. */
export function greetingText(origin: string, seeds: readonly SeedAccount[]): string {
  // The longest username sets the column: beside a name of 11 characters, one of 5 gets 6 more
  // spaces. Without seeds this is -Infinity, but then no line uses it.
  const width = Math.max(...seeds.map(({ account }) => account.username.length));
  const lines = seeds.map(({ account, note }) => `  ${account.username.padEnd(width)}  ${note}`);
  return [
    `The local service answers at ${origin}`,
    `Sign in with the password ${SEED_PASSWORD} as`,
    ...lines,
    `Made-up players hold a tournament: join it under Lobbies > Live Tournaments with the code ${COMPANIONS_TOURNAMENT}`,
    `Evidence of reported matches opens with the pass phrase "${EVIDENCE_PASS_PHRASE}"`,
  ].join('\n');
}
