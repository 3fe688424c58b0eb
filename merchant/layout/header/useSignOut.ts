import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { confirmDiscardingSlips } from '../../../common/office/form/useSlips';
import { loginPath } from '../../../common/session/logins';
import { useAuthStore } from '../../frame/session';

/** Signs out even if the service can't be reached, and leaves no personal data on this device. */
export function useSignOut(): () => void {
  const queryClient = useQueryClient();
  const navigate = useNavigate();
  const { t } = useTranslation();
  function leave() {
    useAuthStore.getState().end();
    queryClient.clear();
    navigate(loginPath(), { replace: true });
  }
  return () => confirmDiscardingSlips(leave, t('nav.logout'));
}
