import type { Page } from '@playwright/test';

import type { Point } from './touch';

/** The balls or marbles that show, with their centres on the page and their colours. */
export function orbsOn(page: Page, layer: 'ball' | 'marble'): Promise<(Point & { readonly color: string })[]> {
  return page.getByTestId(new RegExp(`^${layer}-#`)).evaluateAll((views) =>
    views
      .map((view) => {
        const { x, y, width, height } = view.getBoundingClientRect();
        return { x: x + width / 2, y: y + height / 2, color: view.dataset.testid?.slice(-7) ?? '' };
      })
      .filter(({ x }) => x > 0),
  );
}
