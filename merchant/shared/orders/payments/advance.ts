/** What a customer has paid before delivery, as it is typed. */
export interface Advance {
  gateway: string;
  amount: string;
  reference: string;
}

export const NO_ADVANCE: Advance = { gateway: 'bkash', amount: '', reference: '' };
