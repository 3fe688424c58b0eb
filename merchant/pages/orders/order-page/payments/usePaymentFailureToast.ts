import { notifications } from '@mantine/notifications';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../../../common/failures/failureText';

/** For payments that fail after their page was left: names the order, and stays until it is closed. */
export function usePaymentFailureToast(orderId: number): (error: unknown) => void {
  const { t } = useTranslation();
  return (error) =>
    notifications.show({
      color: 'red',
      autoClose: false,
      title: `${t('payments.title')} · #${orderId}`,
      message: failureText(error),
    });
}
