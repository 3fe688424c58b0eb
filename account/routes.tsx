import { type ComponentType, lazy, Suspense } from 'react';
import { Navigate, Route, Routes } from 'react-router';
import { useAuth } from './frame/AuthProvider';
import { FullPageLoader } from './frame/FullPageLoader';
import { FunctionGate, SignedIn, SignedInAnyhow, SignedOut } from './frame/guards';
import { ServiceUnreachable } from './frame/ServiceUnreachable';

/** Every page is loaded when it is first opened. */
const page = (load: () => Promise<{ default: ComponentType }>) => lazy(load);

const VerifyEmailBanner = page(() => import('./verification/VerifyEmailBanner'));
const AccountHomePage = page(() => import('./home/AccountHomePage'));
const LoginPage = page(() => import('./sign-in/LoginPage'));
const SignupPage = page(() => import('./sign-up/SignupPage'));
const ForgotPasswordPage = page(() => import('./recovery/ForgotPasswordPage'));
const ResetPasswordPage = page(() => import('./recovery/ResetPasswordPage'));
const VerifyEmailPage = page(() => import('./verification/VerifyEmailPage'));
const ConfirmEmailChangePage = page(() => import('./verification/ConfirmEmailChangePage'));
const SupportPage = page(() => import('./support/SupportPage'));
const ProductDetailPage = page(() => import('./products/ProductDetailPage'));
const ShopPage = page(() => import('./shop/ShopPage'));
const ShopProductPage = page(() => import('./shop/ShopProductPage'));
const JobsPage = page(() => import('./jobs/JobsPage'));
const PublicProfilePage = page(() => import('./jobs/PublicProfilePage'));
const InvoicesPage = page(() => import('./invoices/InvoicesPage'));
const InvoiceDetailPage = page(() => import('./invoices/InvoiceDetailPage'));
const PublicPayPage = page(() => import('./invoices/PublicPayPage'));
const SecuritySettingsPage = page(() => import('./settings/security/SecuritySettingsPage'));
const FunctionControllerPage = page(() => import('./settings/function-controller/FunctionControllerPage'));
const BadgeSettingPage = page(() => import('./settings/badges/BadgeSettingPage'));
const AnnouncementsAdminPage = page(() => import('./settings/announcements/AnnouncementsAdminPage'));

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
