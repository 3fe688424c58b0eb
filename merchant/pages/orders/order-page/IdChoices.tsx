import { Anchor } from '@mantine/core';
import { Fragment } from 'react';

interface IdChoicesProps {
  choices: readonly { id: number; text: string }[];
  onChoose: (id: string) => void;
}

/** Suggested ids for a field, on one line. A click fills in the id. */
export const IdChoices = ({ choices, onChoose }: IdChoicesProps) =>
  choices.map(({ id, text }, index) => (
    <Fragment key={id}>
      {index > 0 && ' · '}
      <Anchor component="button" type="button" inherit onClick={() => onChoose(String(id))}>
        #{id} · {text}
      </Anchor>
    </Fragment>
  ));
