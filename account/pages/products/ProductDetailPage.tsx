import { Center, Loader, Paper, Stack, Text } from '@mantine/core';
import { useParams } from 'react-router';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { BackLink } from '../../shared/BackLink';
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
    <Stack gap="sm" className={classes.column}>
      <BackLink to="/">{t('accountHome.backToProducts')}</BackLink>
      {detail ? (
        <ProductPanel key={code} detail={detail} />
      ) : (
        <Paper p="lg">
          <Text c="dimmed">{t('accountHome.productNotFound')}</Text>
        </Paper>
      )}
    </Stack>
  );
}
