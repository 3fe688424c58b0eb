import { Button, Card, Group, Stack, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useChange } from '../../../common/office/calls/useChange';
import { PageHead } from '../../../common/office/PageHead';
import { ListTable } from '../../../common/office/table/ListTable';
import { useColumns } from '../../../common/office/table/useColumns';
import { useListAddress } from '../../../common/office/table/useListAddress';
import { useWholeList } from '../../../common/office/table/useWholeList';
import { showSuccessToast, toastFailure } from '../../../common/office/toasts';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { type Category, chartChanges, chartQueries } from '../../api/books/chart';
import { useTranslation } from '../../frame/useTranslation';
import { CreateCategoryModal } from '../../shared/categories/CreateCategoryModal';
import { MainActions } from '../../shared/MainActions';
import { NoPermissionNotice } from '../../shared/NoPermissionNotice';
import { useManageAllowed } from '../../shared/useManageAllowed';
import { useRowChange } from '../../shared/useRowChange';
import { CATEGORY_COLUMNS, Page } from './categoryColumns';
import { categoryTree } from './categoryTree';
import { EditCategory } from './EditCategory';

const START = { ordering: '', page_size: 100 };

export default function CategoriesPage() {
  const { t } = useTranslation();
  const manage = useManageAllowed();
  const [isAdding, adding] = useDisclosure();
  const editing = useDialogFor<Category>();
  const list = useWholeList(useListAddress(START), chartQueries.categories(), categoryTree);

  const activation = useRowChange(chartChanges.updateCategory, { onFailure: manage.noteFailure });
  const importing = useChange(chartChanges.importCoaTemplate, {
    onDone({ created_categories, created_accounts }) {
      const [categories, accounts] = [created_categories.length, created_accounts.length];
      showSuccessToast(
        categories + accounts > 0
          ? t('coa.categories.starterImportMessage', { categories, accounts })
          : t('coa.categories.starterImportNone'),
      );
    },
    onFailure(error) {
      manage.noteFailure(error);
      toastFailure(error);
    },
  });

  const buttons = (variant: 'filled' | 'default') =>
    manage.allowed && (
      <>
        <Button loading={importing.isPending} onClick={() => importing.press()}>
          {t('coa.categories.importStarter')}
        </Button>
        <Button variant={variant} leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
          {t('coa.categories.newButton')}
        </Button>
      </>
    );

  return (
    <Stack>
      <PageHead title={t('coa.categories.title')} note={t('coa.categories.description')}>
        <MainActions>{buttons('filled')}</MainActions>
      </PageHead>
      {!manage.allowed && (
        <NoPermissionNotice title={t('coa.managementDisabledTitle')}>
          {t('coa.categories.managementDisabledDescription')}
        </NoPermissionNotice>
      )}
      <Card padding={0} component="section" aria-label={t('coa.categories.title')}>
        <Title order={2} size="h3" px="md" pt="md" pb="xs">
          {t('coa.categories.title')}
        </Title>
        <Page value={manage.allowed ? { activation, edit: editing.open } : null}>
          <ListTable
            list={list}
            columns={useColumns('categories', CATEGORY_COLUMNS)}
            rowName={({ name }) => name}
            texts={{
              many: t('coa.categories.title'),
              empty: t('coa.categories.emptyTitle'),
              failed: t('coa.categories.errorTitle'),
            }}
            emptyAction={
              <>
                <Text c="dimmed">{t('coa.categories.emptyDescription')}</Text>
                <Group gap="xs">{buttons('default')}</Group>
              </>
            }
          />
        </Page>
      </Card>
      <CreateCategoryModal opened={isAdding} onClose={adding.close} />
      {editing.row && (
        <EditCategory
          key={editing.key}
          category={editing.row}
          opened={editing.opened}
          onClose={editing.onClose}
          onFailure={manage.noteFailure}
        />
      )}
    </Stack>
  );
}
