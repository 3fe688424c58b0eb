import type { Page } from '@playwright/test';
import { handoffs } from '../services/core/handoffs';
import { consumerByPhone } from '../services/people';
import type { Platform } from '../services/platform';

/** Phones of sample consumers: one with orders on their way, one without any. */
export const NUSRAT = '01711000001';
export const TANVIR = '01711000003';

/** Enters the consumer portal as whoever has that phone, by a hand-off as the account hub gives it. */
export async function enterPortal(page: Page, platform: Platform, phone: string, path = '/'): Promise<void> {
  const { id: personId } = consumerByPhone(platform.store, phone);
  const code = platform.store.get(handoffs).issue({ product: 'customer', personId });
  await page.goto(`/customer/index.html?code=${code}`);
  await page.waitForURL('**/customer/');
  if (path !== '/') await page.goto(`/customer${path}`);
}
