import { useTexts } from '../../frame/i18n';
import { ComingLater } from '../../shared/ComingLater';

export default function ShopPage() {
  const t = useTexts();
  return <ComingLater title={t('shop.title')} />;
}
