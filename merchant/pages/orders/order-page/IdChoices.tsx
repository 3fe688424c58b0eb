import { Anchor } from '@mantine/core';
import { Fragment } from 'react';

interface IdChoicesProps {
  choices: readonly { id: number; text: string }[];
  onChoose: (id: string) => void;
}

/** What a field that takes a number may name, in a line; a click spares the typing. */
export const IdChoices = ({ choices, onChoose }: IdChoicesProps) =>
  choices.map(({ id, text }, index) => (
    <Fragment key={id}>
      {index > 0 && ' · '}
      <Anchor component="button" type="button" inherit onClick={() => onChoose(String(id))}>
        #{id} · {text}
      </Anchor>
    </Fragment>
  ));
