import { Group, Paper, Stack, Text, Title } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useTexts } from '../../frame/i18n';
import { FounderBadge } from '../../shared/products/FounderBadge';
import { PriceBadge } from '../../shared/products/PriceBadge';
import { useActions } from '../../shared/useActions';
import { MainAction } from './MainAction';
import { MatchList } from './MatchList';
import classes from './ProductPanel.module.css';
import { isWorkspaceChoice, type ProductDetail } from './productDetail';
import { WorkspaceList } from './WorkspaceList';

export function ProductPanel({ detail }: { detail: ProductDetail }) {
  const t = useTexts();
  const actions = useActions();
  const { name, description, longDescription, features, founderOnly, badge, accent, crmLinks, crmMatches } =
    detail;
  const choosing = isWorkspaceChoice(detail);

  return (
    <Paper className={classes.panel} style={{ '--accent': accent }}>
      <ProductPicture detail={detail} />
      <Stack p="lg">
        <div>
          <Group justify="space-between" wrap="nowrap">
            <Title order={1}>{name}</Title>
            <Group gap="xs" wrap="nowrap" flex="none">
              {founderOnly && <FounderBadge />}
              <PriceBadge badge={badge} />
            </Group>
          </Group>
          {!choosing && (
            <Text c="dimmed" mt={4}>
              {description}
            </Text>
          )}
        </div>
        {!choosing && longDescription.trim() && <Text className={classes.text}>{longDescription}</Text>}
        {!choosing && features.length > 0 && (
          <section>
            <Title order={2} mb="xs">
              {t('accountHome.featuresHeading')}
            </Title>
            <ul className={classes.features}>
              {features.map((feature) => (
                <li key={feature}>
                  <IconCheck size={18} stroke={1.6} className={classes.check} />
                  {feature}
                </li>
              ))}
            </ul>
          </section>
        )}
        {choosing && <WorkspaceList links={crmLinks} actions={actions} />}
        {crmMatches.length > 0 && <MatchList matches={crmMatches} actions={actions} />}
        {choosing ? (
          <Failure text={actions.failure} />
        ) : (
          <MainAction detail={detail} actions={actions}>
            <Failure text={actions.failure} />
          </MainAction>
        )}
      </Stack>
    </Paper>
  );
}

function Failure({ text }: { text: string }) {
  return (
    text && (
      <Text c="red" role="alert">
        {text}
      </Text>
    )
  );
}

function ProductPicture({ detail: { imageUrl, name, icon: Icon } }: { detail: ProductDetail }) {
  if (imageUrl) {
    return (
      <div className={classes.picture}>
        <img src={imageUrl} alt={name} />
      </div>
    );
  }
  return (
    <div className={classes.band}>
      <span className={classes.tile}>
        <Icon size={48} stroke={1.6} />
      </span>
    </div>
  );
}
