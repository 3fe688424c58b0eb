import { Group, Paper, Stack, Text, Title } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useSearchParams } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { FounderBadge } from '../../shared/products/FounderBadge';
import { PriceBadge } from '../../shared/products/PriceBadge';
import { NEW_BUSINESS, SETUP_PARAMETER } from '../../shared/products/setUpPath';
import { useActions } from '../../shared/useActions';
import { WorkspaceForm } from '../../shared/WorkspaceForm';
import { MainAction } from './MainAction';
import { MatchList } from './MatchList';
import classes from './ProductPanel.module.css';
import { isWorkspaceChoice, mainAction, type ProductDetail } from './productDetail';
import { WorkspaceList } from './WorkspaceList';

export function ProductPanel({ detail }: { detail: ProductDetail }) {
  const t = useTexts();
  // The session contains the linked products and those that could be linked.
  const actions = useActions({ reload: useAuth().refresh });
  const {
    code,
    name,
    description,
    longDescription,
    features,
    founderOnly,
    badge,
    accent,
    crmLinks,
    crmMatches,
  } = detail;
  const choosing = isWorkspaceChoice(detail);
  const setup = useSearchParams()[0].get(SETUP_PARAMETER);
  const isWithoutBusiness = code === 'erp' && setup === NEW_BUSINESS;
  const settingUp = isWithoutBusiness || (setup !== null && mainAction(detail, false) === 'set-up');
  // The product's description is not needed any more when choosing or creating a workspace.
  const presenting = !choosing && !settingUp;

  return (
    <Paper className={classes.panel} style={{ '--accent': accent }}>
      {!settingUp && <ProductPicture detail={detail} />}
      <Stack p="lg">
        <div>
          <Group justify="space-between" wrap="nowrap">
            <Title order={1}>{name}</Title>
            <Group gap="xs" wrap="nowrap" flex="none">
              {founderOnly && <FounderBadge />}
              <PriceBadge badge={badge} />
            </Group>
          </Group>
          {presenting && (
            <Text c="dimmed" mt={4}>
              {description}
            </Text>
          )}
        </div>
        {presenting && longDescription.trim() && <Text className={classes.text}>{longDescription}</Text>}
        {presenting && features.length > 0 && (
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
        {settingUp && (
          <Stack maw={480}>
            <WorkspaceForm product={code} />
          </Stack>
        )}
        {choosing && <FailureAlert error={actions.failure} />}
        {presenting && <MainAction detail={detail} actions={actions} />}
      </Stack>
    </Paper>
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
