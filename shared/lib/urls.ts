/** Whether the text is an address of the web, which any browser may be sent to. */
export function isHttpUrl(text: unknown): text is string {
  return typeof text === 'string' && URL.canParse(text) && /^https?:$/.test(new URL(text).protocol);
}
