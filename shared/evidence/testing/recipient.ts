import { base64UrlDecode } from '#shared/evidence/bytes';
import { importRecipientKey, type RecipientKey } from '#shared/evidence/crypto';

const PRIVATE_KEY = 'MC4CAQAwBQYDK2VuBCIEIDhspiMlDpedLMtlGER0KwT2MkuI69sw8aLMrsjLOpVZ';
const PUBLIC_KEY = 'XkZsD04OjxEwRUp7VXFA5r2oVGcVbRoxT0kyOjgF5AM';

/** A key pair for tests. The service has its own. */
export function testRecipient(): Promise<RecipientKey> {
  const [privateKey, publicKey] = [PRIVATE_KEY, PUBLIC_KEY].map(base64UrlDecode);
  if (!privateKey || !publicKey) throw new Error('The test keys are not valid base64url');
  return importRecipientKey(privateKey, publicKey);
}

/** The private key of `testRecipient`, encrypted with `TEST_PASS_PHRASE` in the service's format. */
export const WRAPPED_TEST_KEY =
  'eyJ2IjoxLCJrZGYiOiJwYmtkZjItc2hhMjU2IiwiaXRlciI6MTAwMDAwLCJzYWx0IjoiOTB0UFJld3dRdEdoajNLR2RCLUNlZyIsIm5vbmNlIjoiTVh3bmRUTUtOMVlIYXg4diIsImN0IjoiWWMySVNOTEw1UkFhbmt2cXJhb1k4Xy1vY2FnMHB4U3ZuZUIxcnJmazZienBKT3FIbWI4Z3RZU29ValhTcDdEc250WlFtVzJHV1JVZy1BNGFKbmMwMFEiLCJrZXlJZCI6ImJhNzliODBlZjk5ZjkxMmEiLCJwdWJsaWNLZXkiOiJYa1pzRDA0T2p4RXdSVXA3VlhGQTVyMm9WR2NWYlJveFQwa3lPamdGNUFNIn0';
export const TEST_PASS_PHRASE = 'déjà vu at the table';
