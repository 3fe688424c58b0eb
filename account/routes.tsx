import { Navigate, Route, Routes, useSearchParams } from 'react-router';
import { sameOriginPath } from '../common/addresses/links';
import { lazyWithRetry } from '../common/loading/lazyWithRetry';
import { preloadWhenIdle } from '../common/session/preloadWhenIdle';
import { useAuth } from './frame/AuthProvider';
import { FullPageLoader } from './frame/FullPageLoader';
import {
  AnySignedInAccount,
  FunctionGate,
  RedirectAfterSignIn,
  SignedIn,
  SignedOut,
  StaffOnly,
} from './frame/guards';
import { ServiceUnreachable } from './frame/ServiceUnreachable';
import { AccountPageFrame } from './shared/layout/AccountPageFrame';
import { AuthPageLayout } from './shared/layout/AuthPageLayout';
import { VerifyEmailBanner } from './shared/VerifyEmailBanner';

const AccountHomePage = lazyWithRetry(() => import('./pages/home/AccountHomePage'));
const loadLoginPage = () => import('./pages/sign-in/LoginPage');
const LoginPage = lazyWithRetry(loadLoginPage);
preloadWhenIdle(loadLoginPage);
const SignupPage = lazyWithRetry(() => import('./pages/sign-up/SignupPage'));
const ForgotPasswordPage = lazyWithRetry(() => import('./pages/recovery/ForgotPasswordPage'));
const ResetPasswordPage = lazyWithRetry(() => import('./pages/recovery/ResetPasswordPage'));
const VerifyEmailPage = lazyWithRetry(() => import('./pages/verification/VerifyEmailPage'));
const ConfirmEmailChangePage = lazyWithRetry(() => import('./pages/verification/ConfirmEmailChangePage'));
const SupportPage = lazyWithRetry(() => import('./pages/support/SupportPage'));
const ProductDetailPage = lazyWithRetry(() => import('./pages/products/ProductDetailPage'));
const ShopFrame = lazyWithRetry(() => import('./pages/shop/ShopFrame'));
const ShopPage = lazyWithRetry(() => import('./pages/shop/ShopPage'));
const ShopProductPage = lazyWithRetry(() => import('./pages/shop/ShopProductPage'));
const JobsPage = lazyWithRetry(() => import('./pages/jobs/JobsPage'));
const PublicProfilePage = lazyWithRetry(() => import('./pages/jobs/PublicProfilePage'));
const InvoicesPage = lazyWithRetry(() => import('./pages/invoices/InvoicesPage'));
const InvoiceDetailPage = lazyWithRetry(() => import('./pages/invoices/InvoiceDetailPage'));
const PublicPayPage = lazyWithRetry(() => import('./pages/invoices/PublicPayPage'));
const SecuritySettingsPage = lazyWithRetry(() => import('./pages/settings/security/SecuritySettingsPage'));
const FunctionControllerPage = lazyWithRetry(
  () => import('./pages/settings/function-controller/FunctionControllerPage'),
);
const BadgeSettingPage = lazyWithRetry(() => import('./pages/settings/badges/BadgeSettingPage'));
const AnnouncementsAdminPage = lazyWithRetry(
  () => import('./pages/settings/announcements/AnnouncementsAdminPage'),
);

export function AppRoutes() {
  const { status, emailVerified, mustChangePassword } = useAuth();
  if (status === 'loading') return <FullPageLoader />;
  if (status === 'error') return <ServiceUnreachable />;

  const asksToVerify = status === 'authenticated' && emailVerified === false && !mustChangePassword;
  return (
    <>
      {asksToVerify && <VerifyEmailBanner />}
      <Routes>
        <Route path="/index.html" element={<FromStartPage />} />
        <Route element={<SignedOut />}>
          <Route element={<AuthPageLayout />}>
            <Route path="/login" element={<LoginPage />} />
          </Route>
        </Route>
        <Route element={<AuthPageLayout />}>
          <Route path="/signup" element={<SignupPage />} />
          <Route path="/forgot-password" element={<ForgotPasswordPage />} />
          <Route path="/reset-password" element={<ResetPasswordPage />} />
          <Route path="/verify-email" element={<VerifyEmailPage />} />
          <Route path="/confirm-email-change" element={<ConfirmEmailChangePage />} />
          <Route path="/support" element={<SupportPage />} />
          <Route path="/pay/:token" element={<PublicPayPage />} />
        </Route>
        <Route element={<AnySignedInAccount />}>
          <Route element={<AccountPageFrame initialsFrom="email" />}>
            <Route path="/settings/security" element={<SecuritySettingsPage />} />
          </Route>
        </Route>
        <Route element={<SignedIn />}>
          <Route element={<AccountPageFrame />}>
            <Route path="/" element={<AccountHomePage />} />
            <Route path="/products/:code" element={<ProductDetailPage />} />
            <Route element={<FunctionGate fcKey="account.shop" />}>
              <Route element={<ShopFrame />}>
                <Route path="/shop" element={<ShopPage />} />
                <Route path="/shop/:slug" element={<ShopProductPage />} />
              </Route>
            </Route>
            <Route element={<FunctionGate fcKey="account.invoices" />}>
              <Route path="/invoices" element={<InvoicesPage />} />
              <Route path="/invoices/:id" element={<InvoiceDetailPage />} />
            </Route>
            <Route path="/jobs" element={<JobsPage />} />
            <Route path="/jobs/profile/:accountId" element={<PublicProfilePage />} />
            <Route element={<StaffOnly />}>
              <Route path="/settings/function-controller" element={<FunctionControllerPage />} />
              <Route path="/settings/badges" element={<BadgeSettingPage />} />
              <Route path="/settings/announcements" element={<AnnouncementsAdminPage />} />
            </Route>
          </Route>
        </Route>
        <Route path="*" element={<Navigate to="/" replace />} />
      </Routes>
    </>
  );
}

/** The phone app opens the hub's HTML file and passes the requested page in `open`. */
function FromStartPage() {
  const path = useSearchParams()[0].get('open');
  const isSignedIn = useAuth().status === 'authenticated';
  return isSignedIn && !path ? <RedirectAfterSignIn /> : <Navigate to={sameOriginPath(path)} replace />;
}
