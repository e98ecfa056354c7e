/*
 * Shows the page on which an opay deposit is paid by hand, and takes the payment. Opening the page
 * changes nothing; sending its form credits a pending deposit and leads the browser back to the
 * app. The way back carries the reference but no result, so the app has to ask for the deposit's
 * state.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';

import { getCurrencySymbol } from '../../../../src/core/money/currencies';
import { formatMinor } from '../../../../src/wallet/payInTexts';
import { paramOf } from '../../../http/input';
import type { Service } from '../../../service';
import { type Deposit, depositState, settleDeposit } from './deposits';

/** The payment provider's own page. Paid or not, it returns to the app with `tx_ref`. */
export function paymentPage(http: FastifyInstance, service: Service): void {
  function depositOf(request: FastifyRequest): Deposit | undefined {
    const deposit = service.world.wallet.deposits.get(paramOf(request, 'reference'));
    // Other rails have no page, so their references end in the same not-found answer as unknown
    // ones.
    return deposit?.rail === 'opay' && deposit.returnUrl ? deposit : undefined;
  }

  http.get('/pay/:reference', async (request, reply) => {
    const deposit = depositOf(request);
    return deposit ? reply.type('text/html; charset=utf-8').send(pageHtml(deposit)) : reply.callNotFound();
  });

  http.post('/pay/:reference', async (request, reply) => {
    const deposit = depositOf(request);
    if (!deposit) return reply.callNotFound();
    // The page may have stayed open past the payment window. Since settleDeposit would credit even
    // an expired deposit, this check is what keeps a closed payment closed; a second press just
    // redirects.
    if (depositState(deposit) === 'pending') settleDeposit(service, deposit, 'credit');
    // With 303 the browser follows with a GET, so reloading the target does not send the form
    // again.
    return reply.redirect(returnLink(deposit), 303);
  });
}

/**
 * The accepted return address ends without a query, so the question mark can start one here.
 */
function returnLink({ returnUrl, row }: Deposit): string {
  return `${returnUrl}?tx_ref=${row.reference}`;
}

/** Nothing here needs escaping: the return address has passed a strict pattern, and the rest is the service's own. */
function pageHtml(deposit: Deposit): string {
  // The payer sees amount plus fee, though only the amount reaches the wallet.
  const { amount, fee, currency } = deposit.row;
  const price = formatMinor(amount + fee, getCurrencySymbol(currency));
  const isOpen = depositState(deposit) === 'pending';
  return `<!doctype html>
<html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>Demo Pay</title><link rel="icon" href="data:,">
<style>
body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #eef4f1; font: 16px system-ui, sans-serif; color: #12261d }
main { width: min(320px, 78vw); padding: 28px; border-radius: 16px; background: #fff; text-align: center }
h1 { margin: 8px 0; font-size: 32px }
button { width: 100%; margin: 12px 0 20px; padding: 14px; border: 0; border-radius: 10px; background: #0b7a4b; color: #fff; font: inherit; font-weight: 600 }
a { color: inherit }
</style>
<main>
<p>Demo Pay · no real money moves</p>
<h1>${price}</h1>
${isOpen ? `<form method="post" enctype="text/plain"><button>Pay ${price}</button></form>` : '<p>This payment is closed.</p>'}
<a href="${returnLink(deposit)}">${isOpen ? 'Return without paying' : 'Return to Brevanto'}</a>
</main></html>`;
}
