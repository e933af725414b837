/*
 * Draws and reads back the four inputs that the founding form and the settings of a House share.
 * One function turns current values into markup keyed by field name, which leaves the placement to
 * the caller, and the other turns a submitted form into values of the same shape. The input names
 * are the keys looked up on reading, so both sides must change together.
 */
import type { FieldValues } from '#modules/kit/frame/field-values';
import { selectField, textArea, textField } from '#modules/kit/pieces/fields';
import type { HouseChanges } from '#shared/api/houses';
import {
  HOUSE_JOIN_POLICIES,
  HOUSE_TEXT_LIMITS,
  HOUSE_VISIBILITIES,
  type HouseJoinPolicy,
  type HouseVisibility,
} from '#shared/houses/house-choices';
import type { Markup } from '#shared/lib/markup';
import { isOneOf } from '#shared/lib/records';
import { isHexColor } from '#shared/tokens/hex-color';
import { houseFieldId } from './house-pieces';

/** The default for new Houses, and for those without a valid colour. */
const HOUSE_ADMIN_DEFAULT_EMBLEM = '#ff3da6';

export function emblemColor(value: unknown): string {
  return isHexColor(value) ? value : HOUSE_ADMIN_DEFAULT_EMBLEM;
}

/**
 * `satisfies` rejects a value that isn't a HouseVisibility, but it doesn't demand an option for
 * each one. A visibility added to the shared choices has to be added here by hand.
 */
const HOUSE_ADMIN_VISIBILITY_OPTIONS = [
  { value: 'PUBLIC', label: 'Public' },
  { value: 'PRIVATE', label: 'Private' },
] as const satisfies readonly { value: HouseVisibility; label: string }[];

const HOUSE_ADMIN_JOIN_OPTIONS = [
  { value: 'OPEN', label: 'Open (anyone can join)' },
  { value: 'REQUEST', label: 'Request to join' },
  { value: 'INVITE', label: 'Invite code only' },
] as const satisfies readonly { value: HouseJoinPolicy; label: string }[];

type Shared = Required<Pick<HouseChanges, 'emblemColor' | 'visibility' | 'joinPolicy'>> & {
  description: string;
};

/** The fields that both the founding form and the settings have. */
export function houseFields(
  draft: string,
  { emblemColor, visibility, joinPolicy, description }: Shared,
): Record<keyof Shared, Markup> {
  // The draft goes into the id, so the same field can be on the page in several forms: draft "a:b"
  // and name "visibility" give "qlmr-oh-h-a-b-visibility".
  const entry = (name: keyof Shared, label: string) => ({
    name,
    label,
    id: houseFieldId(draft, name),
    className: 'qlmr-oh-field',
  });
  return {
    emblemColor: textField({
      ...entry('emblemColor', 'Emblem colour'),
      type: 'color',
      value: emblemColor,
    }),
    visibility: selectField({
      ...entry('visibility', 'Visibility'),
      options: HOUSE_ADMIN_VISIBILITY_OPTIONS,
      value: visibility,
    }),
    joinPolicy: selectField({
      ...entry('joinPolicy', 'Joining'),
      options: HOUSE_ADMIN_JOIN_OPTIONS,
      value: joinPolicy,
    }),
    description: textArea({
      ...entry('description', 'Description'),
      value: description,
      className: 'qlmr-oh-field is-wide qlmr-oh-fields__wide',
      control: { rows: 5, maxlength: HOUSE_TEXT_LIMITS.description },
    }),
  };
}

/**
 * Never reports an error: a choice outside the shared lists is replaced, by PUBLIC for the
 * visibility and by REQUEST for the join policy.
 */
export function readHouseFields(fields: FieldValues): Shared {
  const [visibility, joinPolicy] = [fields.text('visibility'), fields.text('joinPolicy')];
  return {
    emblemColor: emblemColor(fields.text('emblemColor')),
    visibility: isOneOf(HOUSE_VISIBILITIES, visibility) ? visibility : 'PUBLIC',
    joinPolicy: isOneOf(HOUSE_JOIN_POLICIES, joinPolicy) ? joinPolicy : 'REQUEST',
    description: fields.text('description').trim(),
  };
}
