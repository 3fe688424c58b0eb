import { Button, Card, Rating, Stack, Text, Textarea, Title } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { companyKey, rateCompany } from '../../api/companies';
import { useSend } from '../../shared/useSend';
import classes from './RatingForm.module.css';

const NOTHING = { chosen: 0, comment: '' };

interface RatingFormProps {
  companyId: number;
  /** The consumer's previous rating. */
  earlier: number | null;
}

export function RatingForm({ companyId, earlier }: RatingFormProps) {
  const queryClient = useQueryClient();
  const [{ chosen, comment }, setTyped] = usePersistedState(`rating of ${companyId}`, NOTHING, () => isSaved);
  const stars = chosen || earlier || 0;
  const rate = useSend({
    mutationFn: (sent: { stars: number; comment: string }) =>
      rateCompany(companyId, sent.stars, sent.comment),
    onSuccess: () => void queryClient.invalidateQueries({ queryKey: companyKey(companyId) }),
  });
  const isSaved: boolean =
    rate.isSuccess && rate.variables.stars === stars && rate.variables.comment === comment;
  const heading = earlier ? 'Change your rating' : 'Rate this company';
  return (
    <Card>
      <Stack gap="sm" align="start">
        <Title order={2}>{heading}</Title>
        <Rating
          value={stars}
          onChange={(count) => setTyped({ chosen: count, comment })}
          size={30}
          className={classes.stars}
          role="radiogroup"
          aria-label={heading}
          getSymbolLabel={(count) => `${count} ${count === 1 ? 'star' : 'stars'}`}
        />
        <Textarea
          w="100%"
          autosize
          minRows={2}
          aria-label="Comment"
          placeholder="Comment (optional)"
          value={comment}
          onChange={(event) => setTyped({ chosen, comment: event.currentTarget.value })}
        />
        <FailureAlert error={rate.error} />
        {isSaved && (
          <Text size="sm" c="dimmed" role="status">
            Your rating has been saved. Thank you.
          </Text>
        )}
        <Button
          variant="filled"
          loading={rate.isPending}
          disabled={!stars}
          onClick={() => rate.mutate({ stars, comment })}
        >
          Submit
        </Button>
      </Stack>
    </Card>
  );
}
