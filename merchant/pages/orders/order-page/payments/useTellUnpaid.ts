import { notifications } from '@mantine/notifications';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../../../common/failures/failureText';

/** For a payment that fails after its page was left: by then nobody knows which order is meant. It stays until it is read. */
export function useTellUnpaid(orderId: number): (error: unknown) => void {
  const { t } = useTranslation();
  return (error) =>
    notifications.show({
      color: 'red',
      autoClose: false,
      title: `${t('payments.title')} · #${orderId}`,
      message: failureText(error),
    });
}
