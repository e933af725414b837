/**
 * Names the kinds of damage, and derives a type of the same name from the values, so a new entry
 * widens both.
 */
export const DamageType = {
  NORMAL: 'normal',
  UNDEFENDABLE: 'undefendable',
  COLLATERAL: 'collateral',
  PURE: 'pure',
  ULTIMATE: 'ultimate',
} as const;

export type DamageType = (typeof DamageType)[keyof typeof DamageType];
