import { Alert, Button, Card, VisuallyHidden } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link, useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ListTable } from '../../../../common/office/table/ListTable';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { usePagedList } from '../../../../common/office/table/usePagedList';
import { contactQueries } from '../../../api/sales/contacts';
import { withBasePath } from '../../../frame/addresses';
import { FROM_LIST } from '../../../shared/BackLink';
import board from '../../../shared/table/board.module.css';
import { ContactFilterPanel } from './ContactFilterPanel';
import classes from './ContactsPage.module.css';
import { ContactToolbar } from './ContactToolbar';
import { CONTACT_COLUMNS } from './contactColumns';
import { CONTACTS_START, contactListParams } from './contactFilter';
import { OnStageMoved } from './StageCell';
import { StageGroupBar, StageStrip } from './StageStrip';
import { usePhoneJump } from './usePhoneJump';

export default function ContactsPage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const address = useListAddress(CONTACTS_START);
  const columns = useColumns('contacts.list', CONTACT_COLUMNS);
  const list = usePagedList(address, ({ offset, size }) =>
    contactQueries.list({ ...contactListParams(address.filter), offset, limit: size }),
  );
  const [filtersShown, setFiltersShown] = useState(false);
  const { notice, jump } = usePhoneJump();
  const [moveError, setMoveError] = useState<unknown>(null);
  const stage = { value: address.view.sub_status, onChange: address.field('sub_status').onChange };

  return (
    <>
      <VisuallyHidden component="h1">{t('nav.contacts')}</VisuallyHidden>
      <ContactToolbar
        search={address.field('q')}
        count={list.state === 'ready' ? list.total : list.state === 'failed' ? undefined : '…'}
        columns={columns}
        filtersShown={filtersShown}
        onToggleFilters={() => setFiltersShown(!filtersShown)}
        onEnter={jump}
      />
      <StageGroupBar {...stage} />
      {notice && (
        <Alert color="yellow" mb="sm" role="status">
          {notice}
        </Alert>
      )}
      {filtersShown && <ContactFilterPanel address={address} />}
      <div className={classes.failure}>
        <FailureAlert error={moveError} onClose={() => setMoveError(null)} />
      </div>
      <Card padding={0} className={board.board}>
        <StageStrip {...stage} />
        <OnStageMoved value={setMoveError}>
          <ListTable
            list={list}
            columns={columns}
            rowName={(contact) => contact.full_name}
            emptyAction={
              <Button component={Link} to="/contacts/new" state={FROM_LIST}>
                {t('contacts.new')}
              </Button>
            }
            texts={{ empty: t('contacts.empty'), many: 'contacts' }}
            onOpen={({ id }, inNewTab) => {
              const path = `/contacts/${id}`;
              if (inNewTab) window.open(withBasePath(path), '_blank', 'noopener');
              else void navigate(path, { state: FROM_LIST });
            }}
          />
        </OnStageMoved>
      </Card>
    </>
  );
}
