import './public.css';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { convertTypedDigits } from '../common/everyPage/convertTypedDigits';
import { selectValueOnFocus } from '../common/everyPage/selectValueOnFocus';
import { FunnelCheckoutPage } from './pages/funnels/checkout/FunnelCheckoutPage';
import { PublicTrackingPage } from './pages/track/PublicTrackingPage';
import { loadLanguage } from './shared/public/texts';

/**
 * The pages for the merchant's customers: `/f/:slug` takes an order, `/track/:token` shows its status. They have
 * their own entry point, without the menus, translations and session of the staff's pages.
 */
function PublicPage() {
  const [, page, name = ''] = /\/(f|track)\/([^/]+)\/?$/.exec(location.pathname) ?? [];
  return page === 'f' ? (
    <FunnelCheckoutPage slug={decodeOrKeep(name)} />
  ) : (
    <PublicTrackingPage token={decodeOrKeep(name)} />
  );
}

/** If the URL was cut off within an encoded character, the text is used as it is. */
function decodeOrKeep(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

selectValueOnFocus();
convertTypedDigits();

const root = document.getElementById('root');
if (!root) throw new Error('The page has no root element');
void loadLanguage().then(() =>
  createRoot(root).render(
    <StrictMode>
      <PublicPage />
    </StrictMode>,
  ),
);
