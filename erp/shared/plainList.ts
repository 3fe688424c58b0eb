/** URL parameters of a list without filters, which keeps the service's order. */
export const PLAIN_LIST = { ordering: '', page_size: 50 };
