/*
 * Reads the player's money history, as a filtered page or as one entry, with a schema for each
 * answer.
 */
import { callApi } from '@/core/api/callApi';

import { transactionDetail, transactionsPage, type TransactionsQuery } from './transactionTypes';

const PATH = '/v1/user/transactions';

/** Newest first. A page shorter than `limit` is the last one. */
export const fetchTransactions = (token: string, { type, status, currency, page, limit }: TransactionsQuery = {}) =>
  callApi('GET', PATH, {
    token,
    query: { type, status, currency, page: page || null, limit: limit || null },
    schema: transactionsPage,
    fallback: "Couldn't load your transactions.",
  });

/**
 * The schema lets the transaction be null even in a successful answer, so callers must handle
 * that.
 */
export const fetchTransactionById = (id: string, token: string) =>
  callApi('GET', [PATH, id], { token, schema: transactionDetail, fallback: "Couldn't load this transaction." });
