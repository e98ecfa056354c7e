import { Children, Fragment, isValidElement, type ReactNode } from 'react';

import { Divider } from '@/kit/controls/Card';

/** The rows of a card, with a divider between each two. */
export function DividedRows({ children }: { readonly children: ReactNode }) {
  return Children.toArray(children).map((row, index) => (
    <Fragment key={isValidElement(row) ? row.key : index}>
      {index > 0 ? <Divider /> : null}
      {row}
    </Fragment>
  ));
}
