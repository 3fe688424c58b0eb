import { Button, Group, Paper, Stack, Switch, Textarea, TextInput, Title } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import type { FormEvent } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { differing } from '../../../../common/values/differing';
import { publishAnnouncement } from '../../../api/announcements';
import { useActions } from '../../../shared/useActions';

const EMPTY = { title: '', body: '', link: '', push: true };

interface PublishFormProps {
  /** Also called after a failure, since the request may have been processed. */
  onSettled(inBackground: boolean): Promise<unknown>;
}

export function PublishForm({ onSettled }: PublishFormProps) {
  const [fields, setFields] = usePersistedState('announcement', EMPTY);
  const { busy, failure, run } = useActions({ reload: onSettled });
  const { push } = fields;
  const [title, body, link] = [fields.title.trim(), fields.body.trim(), fields.link.trim()];

  function submit(event: FormEvent) {
    event.preventDefault();
    void run('publish', async (once) => {
      const { item, push: result } = await once(publishAnnouncement, {
        title,
        body,
        link_url: link || undefined,
        push,
      });
      // Keeps what was typed during the request.
      setFields((now) => ({ ...EMPTY, push, ...differing(now, fields) }));
      notifications.show({
        color: 'teal',
        title: 'Announcement published',
        message: result
          ? `Push: ${result.sent} sent, ${result.failed} failed (${result.accounts} accounts).`
          : `Published ${item.pushed_at ? 'with' : 'without'} push.`,
      });
    });
  }

  const field = (name: 'title' | 'body' | 'link') => ({
    value: fields[name],
    onChange: (event: { currentTarget: { value: string } }) => {
      const { value } = event.currentTarget;
      setFields((typed) => ({ ...typed, [name]: value }));
    },
  });

  return (
    <Paper component="form" onSubmit={submit} p="md">
      <Stack>
        <Title order={2}>New announcement</Title>
        <TextInput {...field('title')} label="Title" maxLength={120} data-testid="announcement-title" />
        <Textarea
          {...field('body')}
          label="Message"
          maxLength={1000}
          minRows={3}
          autosize
          data-testid="announcement-body"
        />
        <TextInput {...field('link')} label="Link (optional)" placeholder="https://…" inputMode="url" />
        <Switch
          label="Also send a push notification to everyone"
          checked={push}
          onChange={({ currentTarget: { checked } }) => setFields((typed) => ({ ...typed, push: checked }))}
        />
        <FailureAlert title="Could not publish" error={failure} />
        <Group justify="flex-end">
          <Button
            type="submit"
            variant="filled"
            disabled={!title || !body}
            loading={busy !== null}
            data-testid="announcement-publish"
          >
            Publish
          </Button>
        </Group>
      </Stack>
    </Paper>
  );
}
