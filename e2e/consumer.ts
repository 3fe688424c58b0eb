import type { Page } from '@playwright/test';
import { handoffs } from '../services/core/handoffs';
import { consumerByPhone } from '../services/people';
import type { Platform } from '../services/platform';

/** Phone numbers of sample consumers: one with orders in progress, one without any. */
export const NUSRAT = '01711000001';
export const TANVIR = '01711000003';

/** Signs in to the consumer portal as the owner of that phone number, with a one-time code as from the account hub. */
export async function enterPortal(page: Page, platform: Platform, phone: string, path = '/'): Promise<void> {
  const { id: personId } = consumerByPhone(platform.store, phone);
  const code = platform.store.get(handoffs).issue({ product: 'customer', personId });
  await page.goto(`/customer/index.html?code=${code}`);
  await page.waitForURL('**/customer/');
  if (path !== '/') await page.goto(`/customer${path}`);
}
