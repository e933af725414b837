import type { Message } from '#modules/kit/pieces/notices';

/** A validation error that keeps something from being sent. */
export class Problem implements Message {
  readonly tone = 'error';
  readonly text: string;
  /** The name of the invalid field, or its id if several fields share the name. */
  readonly field: string;

  constructor(field: string, text: string) {
    this.field = field;
    this.text = text;
  }
}
