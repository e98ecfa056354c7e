/*
 * Serves a player's wallet history: a filtered, paged list and one transaction with its timeline.
 * Both routes start from the signed-in player's own ledger rows, so ownership needs no separate
 * check. List and detail shape a row through the same `transactionRecord`, and the detail adds the
 * timeline and support note drawn from the row's stored details.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { TransactionDetailData, TransactionsPage } from '../../../../src/wallet/transactionTypes';
import { isoTime } from '../../../core/clock';
import { rowsOf } from '../../../core/ledger';
import { paramOf, queryOf } from '../../../http/input';
import { pageOf } from '../../../http/paging';
import { signedIn } from '../../../http/sessions';
import type { Service } from '../../../service';
import { detailsOf } from './rowDetails';
import { timelineOf } from './timelineOf';
import { transactionRecord } from './transactionRecord';

/**
 * Upper-casing lets `?type=deposit` match a row whose type is `DEPOSIT`.
 */
const word = v.optional(v.pipe(v.string(), v.toUpperCase()));
const filters = v.object({ type: word, status: word, currency: word });

/** A player's history is their rows of the ledger. */
export function historyRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/user/transactions', async (request): Promise<TransactionsPage> => {
    const { user } = signedIn(service, request);
    const wanted = queryOf(request, filters);
    // A filter that is absent or empty lets the row pass, and those given must all match.
    // Filtering comes before paging, so a page is cut from matching rows only.
    const rows = rowsOf(service, user.id).filter((row) =>
      (['type', 'status', 'currency'] as const).every((field) => !wanted[field] || wanted[field] === row[field]),
    );
    return { records: pageOf(request, rows, 30).map((row) => transactionRecord(service, row)) };
  });

  // Another player's row is answered like one that does not exist.
  api.get('/v1/user/transactions/:id', async (request): Promise<TransactionDetailData> => {
    const row = rowsOf(service, signedIn(service, request).user.id).find(({ id }) => id === paramOf(request, 'id'));
    if (!row) return { transaction: null, timeline: [], support_note: null };
    const details = detailsOf(service, row);
    const note = details.supportNote;
    return {
      transaction: transactionRecord(service, row),
      timeline: timelineOf(row, details),
      support_note: note ? { ...note, at: isoTime(note.at) } : null,
    };
  });
}
