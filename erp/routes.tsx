import { useState } from 'react';
import { Navigate, Route, Routes, useNavigate, useSearchParams } from 'react-router';
import { accountOrigin } from '../common/accountOrigin';
import { isNativePlatform } from '../common/bridge';
import { IndexRedirect, ReturnToShell, useRedemption } from '../common/HandoffRoutes';
import { PORTAL_PAGES } from '../common/handoff';
import { decodeJwtPayload } from '../common/jwt';
import { clearTokens, consumeSsoCode, type ErpTokens, storedToken, storeTokens } from './session';

const accountHub = () => (isNativePlatform() ? PORTAL_PAGES.account : accountOrigin());

function SsoConsumePage() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const code = query.get('code');
  const failure = useRedemption(code, consumeSsoCode, (tokens: ErpTokens) => {
    storeTokens(tokens);
    navigate('/', { replace: true });
  });
  if (code && failure === null) return <p>Signing you in…</p>;
  return (
    <>
      <h1>Sign-in link expired</h1>
      <p role="alert">{failure instanceof Error ? failure.message : 'Missing handoff code.'}</p>
      <a href={accountHub()}>Back to login</a>
    </>
  );
}

/** The books are not built yet; this page says who has come in, and the way back. */
function HomePage() {
  const navigate = useNavigate();
  const [token] = useState(storedToken);
  if (!token) return <Navigate to="/auth" replace />;
  const logOut = () => {
    clearTokens();
    navigate('/auth?logout=1', { replace: true });
  };
  return (
    <>
      <h1>Brimvale ERP</h1>
      <p>Signed in as {String(decodeJwtPayload(token)?.name ?? '')}. The ERP is not available yet.</p>
      <p>
        <a href={accountHub()}>My Apps</a>
      </p>
      <button type="button" onClick={logOut}>
        Log out
      </button>
    </>
  );
}

function AuthPage() {
  return (
    <>
      <h1>Brimvale ERP</h1>
      <p>
        <a href={`${accountOrigin()}/login`}>Sign in with your Brimvale Account</a>
      </p>
    </>
  );
}

export function AppRoutes() {
  return (
    <main>
      <Routes>
        <Route path="/index.html" element={<IndexRedirect lastRouteKey="brimvale.last_route" />} />
        <Route path="/auth" element={isNativePlatform() ? <ReturnToShell /> : <AuthPage />} />
        <Route path="/sso/consume" element={<SsoConsumePage />} />
        <Route path="/" element={<HomePage />} />
        <Route path="*" element={<Navigate to="/" replace />} />
      </Routes>
    </main>
  );
}
