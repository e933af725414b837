import { base64UrlDecode } from './bytes';
import { importRecipientKey, type RecipientKey } from './crypto';

const PRIVATE_KEY = 'MC4CAQAwBQYDK2VuBCIEIDhspiMlDpedLMtlGER0KwT2MkuI69sw8aLMrsjLOpVZ';
const PUBLIC_KEY = 'XkZsD04OjxEwRUp7VXFA5r2oVGcVbRoxT0kyOjgF5AM';

/** A recipient for tests, which can open what is sealed to it. The service has keys of its own. */
export function testRecipient(): Promise<RecipientKey> {
  const [privateKey, publicKey] = [PRIVATE_KEY, PUBLIC_KEY].map(base64UrlDecode);
  if (!privateKey || !publicKey) throw new Error('The test keys are no base64url');
  return importRecipientKey(privateKey, publicKey);
}
