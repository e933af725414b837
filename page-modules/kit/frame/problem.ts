import type { Message } from '#modules/kit/pieces/notices';

/** What has to be mended before something can be sent. */
export class Problem implements Message {
  readonly tone = 'error';
  readonly text: string;
  /** The name of the field that it is about, or its id where several have that name. */
  readonly field: string;

  constructor(field: string, text: string) {
    this.field = field;
    this.text = text;
  }
}
