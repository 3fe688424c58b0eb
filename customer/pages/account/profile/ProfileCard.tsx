import { Button, Card, Stack, Text, Textarea, TextInput } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { type CustomerMe, ME_KEY, updateMe } from '../../../api/me';
import { PHOTO_KEY } from '../../../api/profilePhoto';
import { useSend } from '../../../shared/useSend';
import { SavedNote } from '../shared/SavedNote';
import { ProfilePhoto } from './ProfilePhoto';
import { useProfilePhotoChange } from './useProfilePhotoChange';

export function ProfileCard({ me }: { me: CustomerMe }) {
  const queryClient = useQueryClient();
  const [edits, setEdits] = usePersistedState<Partial<CustomerMe>>('profile', {});
  const isEdited = Object.keys(edits).length > 0;
  const { full_name = '', address = '' } = { ...me, ...edits };
  const photo = useProfilePhotoChange();
  const save = useSend({
    mutationFn: (typed: typeof edits) => updateMe(typed),
    onSuccess(_, saved) {
      queryClient.setQueryData<CustomerMe>(ME_KEY, (known) => known && { ...known, ...saved });
      void queryClient.invalidateQueries({ queryKey: ME_KEY });
      void queryClient.invalidateQueries({ queryKey: PHOTO_KEY });
    },
  });
  const error = save.error ?? photo.upload.error ?? photo.removal.error;
  return (
    <Card>
      <ProfilePhoto me={me} {...photo} />
      <form
        onSubmit={(event) => {
          event.preventDefault();
          // Keeps edits that were made during the request.
          const onSuccess = () => setEdits((now) => (now === edits ? {} : now));
          save.mutate(edits, { onSuccess });
        }}
      >
        <Stack>
          <TextInput
            label="Full name"
            placeholder="Your name"
            autoComplete="name"
            value={full_name}
            onChange={(event) => setEdits({ ...edits, full_name: event.currentTarget.value })}
            data-testid="full-name-input"
          />
          <Textarea
            label="Address"
            placeholder="House, road, area, district"
            autoComplete="street-address"
            autosize
            minRows={2}
            value={address}
            onChange={(event) => setEdits({ ...edits, address: event.currentTarget.value })}
            data-testid="address-input"
          />
          <Text size="sm" c="dimmed">
            {me.phone}
          </Text>
          <FailureAlert error={error} />
          {save.isSuccess && !isEdited && <SavedNote>Profile saved.</SavedNote>}
          <Button type="submit" variant="filled" style={{ alignSelf: 'start' }} loading={save.isPending}>
            Save
          </Button>
        </Stack>
      </form>
    </Card>
  );
}
