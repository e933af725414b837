const HEX_COLOR = /^#[\da-f]{6}$/i;

/** Accepts only the form "#00B8CC". */
export function isHexColor(value: unknown): value is string {
  return typeof value === 'string' && HEX_COLOR.test(value);
}
