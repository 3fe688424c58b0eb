import { type ComponentType, lazy, Suspense } from 'react';
import { Navigate, Route, Routes } from 'react-router';
import { useAuth } from './frame/AuthProvider';
import { FullPageLoader } from './frame/FullPageLoader';
import { FunctionGate, SignedIn, SignedInAnyhow, SignedOut } from './frame/guards';
import { ServiceUnreachable } from './frame/ServiceUnreachable';

/** Every page is loaded when it is first opened. */
const page = (load: () => Promise<{ default: ComponentType }>) => lazy(load);

const VerifyEmailBanner = page(() => import('./pages/verification/VerifyEmailBanner'));
const AccountHomePage = page(() => import('./pages/home/AccountHomePage'));
const LoginPage = page(() => import('./pages/sign-in/LoginPage'));
const SignupPage = page(() => import('./pages/sign-up/SignupPage'));
const ForgotPasswordPage = page(() => import('./pages/recovery/ForgotPasswordPage'));
const ResetPasswordPage = page(() => import('./pages/recovery/ResetPasswordPage'));
const VerifyEmailPage = page(() => import('./pages/verification/VerifyEmailPage'));
const ConfirmEmailChangePage = page(() => import('./pages/verification/ConfirmEmailChangePage'));
const SupportPage = page(() => import('./pages/support/SupportPage'));
const ProductDetailPage = page(() => import('./pages/products/ProductDetailPage'));
const ShopPage = page(() => import('./pages/shop/ShopPage'));
const ShopProductPage = page(() => import('./pages/shop/ShopProductPage'));
const JobsPage = page(() => import('./pages/jobs/JobsPage'));
const PublicProfilePage = page(() => import('./pages/jobs/PublicProfilePage'));
const InvoicesPage = page(() => import('./pages/invoices/InvoicesPage'));
const InvoiceDetailPage = page(() => import('./pages/invoices/InvoiceDetailPage'));
const PublicPayPage = page(() => import('./pages/invoices/PublicPayPage'));
const SecuritySettingsPage = page(() => import('./pages/settings/security/SecuritySettingsPage'));
const FunctionControllerPage = page(
  () => import('./pages/settings/function-controller/FunctionControllerPage'),
);
const BadgeSettingPage = page(() => import('./pages/settings/badges/BadgeSettingPage'));
const AnnouncementsAdminPage = page(() => import('./pages/settings/announcements/AnnouncementsAdminPage'));

export function AppRoutes() {
  const { status, emailVerified, mustChangePassword } = useAuth();
  if (status === 'loading') return <FullPageLoader />;
  if (status === 'error') return <ServiceUnreachable />;

  const asksToVerify = status === 'authenticated' && emailVerified === false && !mustChangePassword;
  return (
    <>
      <Suspense>{asksToVerify && <VerifyEmailBanner />}</Suspense>
      <Suspense fallback={<FullPageLoader />}>
        <Routes>
          <Route element={<SignedOut />}>
            <Route path="/login" element={<LoginPage />} />
          </Route>
          <Route path="/signup" element={<SignupPage />} />
          <Route path="/forgot-password" element={<ForgotPasswordPage />} />
          <Route path="/reset-password" element={<ResetPasswordPage />} />
          <Route path="/verify-email" element={<VerifyEmailPage />} />
          <Route path="/confirm-email-change" element={<ConfirmEmailChangePage />} />
          <Route path="/support" element={<SupportPage />} />
          <Route path="/pay/:token" element={<PublicPayPage />} />
          <Route element={<SignedInAnyhow />}>
            <Route path="/settings/security" element={<SecuritySettingsPage />} />
          </Route>
          <Route element={<SignedIn />}>
            <Route path="/" element={<AccountHomePage />} />
            <Route path="/products/:code" element={<ProductDetailPage />} />
            <Route element={<FunctionGate fcKey="account.shop" />}>
              <Route path="/shop" element={<ShopPage />} />
              <Route path="/shop/:slug" element={<ShopProductPage />} />
            </Route>
            <Route element={<FunctionGate fcKey="account.invoices" />}>
              <Route path="/invoices" element={<InvoicesPage />} />
              <Route path="/invoices/:id" element={<InvoiceDetailPage />} />
            </Route>
            <Route path="/jobs" element={<JobsPage />} />
            <Route path="/jobs/profile/:accountId" element={<PublicProfilePage />} />
            <Route path="/settings/function-controller" element={<FunctionControllerPage />} />
            <Route path="/settings/badges" element={<BadgeSettingPage />} />
            <Route path="/settings/announcements" element={<AnnouncementsAdminPage />} />
          </Route>
          <Route path="*" element={<Navigate to="/" replace />} />
        </Routes>
      </Suspense>
    </>
  );
}
