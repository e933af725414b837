import { broughtBy, bytesBroughtBy } from '#modules/kit/frame/host-api';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import type { HubHost } from '#modules/organizer-hub/hub-host';
import { EvidenceContext, EvidenceKeyAnswer, type ReportSide } from '#shared/api/admin-reports';
import type { RecipientKey } from '#shared/evidence/crypto';
import { evidenceTools } from './evidence-tools';
import { type EvidenceFrame, readEvidenceBundle, verified } from './read-evidence';

/** The evidence of both players, with what the service recorded of the match. */
export interface EvidenceReadResult {
  context: EvidenceContext;
  /** The reporter's frames first, each player's in the order of their bundle. */
  frames: EvidenceFrame[];
  /** Why the evidence of a player couldn't be loaded, or "". */
  sideErrors: Record<ReportSide, string>;
}

/** Identifies the match and players to which the evidence must belong. */
export interface ReportedMatch {
  reportId: string;
  gameId: string;
  reporterId: string;
  reportedId: string;
}

/** An error whose message is shown to the viewer. */
export class Complaint extends Error {}

/** False in older browsers, and in pages that aren't secure contexts. */
const supportsX25519 = async () => {
  try {
    await crypto.subtle.generateKey({ name: 'X25519' }, false, ['deriveBits']);
    return true;
  } catch {
    return false;
  }
};

/** Loads the service's private key and decrypts it in the browser, with the passphrase. */
export async function obtainEvidenceKey({ api }: HubHost, passPhrase: string): Promise<RecipientKey> {
  if (passPhrase === '') throw new Complaint('Enter the evidence passphrase.');
  if (!(await supportsX25519())) {
    throw new Complaint('This browser cannot open evidence (WebCrypto X25519 is unavailable).');
  }
  const answer = await api('GET', '/admin/evidence-key');
  if (answer.status === 503) throw new Complaint('Evidence key not configured');
  if (answer.status === 403) throw new Complaint('You do not have access to the evidence key.');
  const wrapped = broughtBy(answer, EvidenceKeyAnswer)?.wrapped;
  if (!wrapped) throw new Complaint(hubApiErrorText(answer, 'Could not fetch the evidence key'));
  return evidenceTools()
    .unwrapPrivateKey(wrapped, passPhrase)
    .catch(() => {
      throw new Complaint('Could not unlock the key. Check the passphrase.');
    });
}

export async function openEvidence(
  host: HubHost,
  { reportId, gameId, reporterId, reportedId }: ReportedMatch,
  key: RecipientKey,
): Promise<EvidenceReadResult> {
  const answer = await host.api('GET', `/admin/reports/${encodeURIComponent(reportId)}/context`);
  const context = broughtBy(answer, EvidenceContext);
  if (!context) throw new Complaint(hubApiErrorText(answer, 'Could not load the report context'));

  const sideErrors = { reporter: '', reported: '' };
  async function framesOf(side: ReportSide): Promise<EvidenceFrame[]> {
    const id = context?.requests.findLast((request) => request.side === side)?.evidenceId;
    if (!id) return [];
    if (!host.canDownload) {
      sideErrors[side] = 'This page cannot download evidence.';
      return [];
    }
    const bundle = await host.apiBinary(`/admin/evidence/${encodeURIComponent(id)}`);
    const bytes = bytesBroughtBy(bundle);
    if (!bytes) {
      sideErrors[side] = hubApiErrorText(bundle, `Could not download the ${side} evidence bundle`);
      return [];
    }
    return readEvidenceBundle(bytes, side, gameId, key).catch(() => {
      sideErrors[side] = `Could not read the ${side} evidence bundle.`;
      return [];
    });
  }

  const frames = [...(await framesOf('reporter')), ...(await framesOf('reported'))];
  const players = { reporter: reporterId, reported: reportedId };
  return { context, frames: verified(frames, context.receipts, players), sideErrors };
}
