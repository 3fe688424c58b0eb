import { Center, Loader, Paper, Text } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { Link, useParams } from 'react-router';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import classes from './ProductDetailPage.module.css';
import { ProductPanel } from './ProductPanel';
import { buildProductDetail } from './productDetail';

export default function ProductDetailPage() {
  const t = useTexts();
  const { code = '' } = useParams();
  const { suggestions } = useAuth();
  if (!suggestions) {
    return (
      <Center mih="60vh">
        <Loader />
      </Center>
    );
  }

  const detail = buildProductDetail(code, suggestions, t);
  return (
    <div className={classes.column}>
      <Link to="/" className={classes.back}>
        <IconArrowLeft size={16} stroke={1.6} />
        {t('accountHome.backToProducts')}
      </Link>
      {detail ? (
        <ProductPanel key={code} detail={detail} />
      ) : (
        <Paper p="lg">
          <Text c="dimmed">{t('accountHome.productNotFound')}</Text>
        </Paper>
      )}
    </div>
  );
}
