import './public.css';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { selectFocused } from '../common/everyPage/selectFocused';
import { takeEveryDigit } from '../common/everyPage/takeEveryDigit';
import { FunnelCheckoutPage } from './pages/funnels/checkout/FunnelCheckoutPage';
import { PublicTrackingPage } from './pages/track/PublicTrackingPage';
import { openLanguage } from './shared/public/texts';

/**
 * The pages for the merchant's customers: `/f/:slug` takes an order, `/track/:token` follows it. They start by
 * themselves, without menus, texts and session of the staff.
 */
function PublicPage() {
  const [, page, name = ''] = /\/(f|track)\/([^/]+)\/?$/.exec(location.pathname) ?? [];
  return page === 'f' ? (
    <FunnelCheckoutPage slug={readable(name)} />
  ) : (
    <PublicTrackingPage token={readable(name)} />
  );
}

/** An address that was cut in the middle of a letter is looked for as it stands. */
function readable(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

selectFocused();
takeEveryDigit();

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element');
void openLanguage().then(() =>
  createRoot(root).render(
    <StrictMode>
      <PublicPage />
    </StrictMode>,
  ),
);
