/** GET `/api/sample-data/notice`: whether some of what players see is made up, and what to tell them then. */
export interface SampleDataNotice {
  active: boolean;
  message: string;
}
