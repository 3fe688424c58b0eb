import type { LinkSuggestions, ModuleListing } from '../../frame/accountRecord';

/** Test data: an account without products, and a module that is open to all accounts. */

export const sampleAccount = (given: Partial<LinkSuggestions> = {}): LinkSuggestions => ({
  account_id: 1,
  erp: { linked: false },
  crm: { linked: false, available: true },
  customer: { linked: false, available: true },
  ...given,
});

export const sampleModule = (code: string, given: Partial<ModuleListing> = {}): ModuleListing => ({
  code,
  display_name: code,
  description: '',
  accent_color: 'orange',
  category: 'business',
  sort_order: 0,
  listing_state: 'live',
  fc_status: 'on',
  linked: false,
  available: true,
  ...given,
});
