/** The typed values of a payment before delivery. */
export interface Advance {
  gateway: string;
  amount: string;
  reference: string;
}

export const NO_ADVANCE: Advance = { gateway: 'bkash', amount: '', reference: '' };
