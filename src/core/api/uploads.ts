/*
 * Sends a file from the device to the storage and resolves with its stored URL. The exported
 * upload functions build a storage key from the user id and the MIME type, then hand over to
 * `upload`. That asks the API for a signed URL, sends the file straight to it and returns the
 * lasting URL that came in the same answer. When the answer holds no URL pair or the transfer
 * reports failure, the promise rejects with a plain `{ message }` object, not an Error.
 */
import * as v from 'valibot';

import { now } from '@/core/device/now';
import { uploadFile } from '@/platform/uploadFile';

import type { ApiResponse } from './apiTypes';
import { callApi } from './callApi';
import { listOf, requiredText } from './schemas';

type PresignRequest = {
  /** The file's key in the storage. */
  readonly fileName: string;
  /** What the file is for. */
  readonly fileFieldName: string;
  readonly fileType: string;
};

export type PresignedUpload = v.InferOutput<typeof presignedUpload>;
const presignedUpload = v.object({ signedUrl: requiredText, fileS3Url: requiredText });

const NOT_PREPARED = { message: "Couldn't prepare the upload." };
const NOT_UPLOADED = { message: "Couldn't upload the file." };

/** Like the other upload functions, resolves with the URL of the stored file. */
export function uploadAvatar(userId: string, localFile: string, mimeType: string): Promise<string> {
  return upload(buildAvatarKey(userId, mimeType), 'avatar', localFile, mimeType);
}

export function uploadSupportScreenshot(userId: string, localFile: string, mimeType: string): Promise<string> {
  return upload(buildSupportScreenshotKey(userId, mimeType), 'screenshot', localFile, mimeType);
}

export function uploadKycDocument(userId: string, field: string, localFile: string, mimeType: string): Promise<string> {
  // `field` serves twice: as part of the key and as the purpose sent with the request.
  return upload(buildKycDocumentKey(userId, field, mimeType), field, localFile, mimeType);
}

export function uploadChatAttachment(userId: string, localFile: string, mimeType: string): Promise<string> {
  return upload(buildChatAttachmentKey(userId, mimeType), 'attachment', localFile, mimeType);
}

/** Requests one signed upload URL for each file, in the same order. */
function generatePresignedUrls(requests: readonly PresignRequest[]): Promise<ApiResponse<readonly PresignedUpload[]>> {
  const options = {
    body: requests,
    schema: listOf(presignedUpload),
    fallback: NOT_PREPARED.message,
    wording: 'fixed',
  } as const;
  return callApi('POST', '/v1/s3_uploads/generate_presigned_urls', options);
}

function buildAvatarKey(userId: string, mimeType: string): string {
  // The time in the key gives a later avatar a new URL instead of the one its predecessor had.
  return `users/${userId}/avatar/${now()}.${extensionOf(mimeType, 'jpg')}`;
}

function buildSupportScreenshotKey(userId: string, mimeType: string): string {
  return `support/${userId}/${uniqueName()}.${extensionOf(mimeType, 'jpg')}`;
}

export function buildKycDocumentKey(userId: string, field: string, mimeType: string): string {
  return `kyc/${userId}/${field}-${uniqueName()}.${extensionOf(mimeType, 'jpg')}`;
}

export function buildChatAttachmentKey(userId: string, mimeType: string): string {
  return `chat/${userId}/${uniqueName()}.${extensionOf(mimeType, 'bin')}`;
}

async function upload(fileName: string, purpose: string, localFile: string, mimeType: string): Promise<string> {
  const { data } = await generatePresignedUrls([{ fileName, fileFieldName: purpose, fileType: mimeType }]);
  // One request went in, so only the first entry counts. An empty list leaves `target` undefined
  // and ends in NOT_PREPARED.
  const target = data[0];
  if (!target) return Promise.reject(NOT_PREPARED);
  // The storage is a third-party host: bypass the API client so that no token is sent there.
  const isStored = await uploadFile(target.signedUrl, localFile, mimeType);
  return isStored ? target.fileS3Url : Promise.reject(NOT_UPLOADED);
}

function uniqueName(): string {
  // A number below 36 ** 6 has at most six base-36 digits. Smaller ones come out shorter, so the
  // padding below keeps the length fixed: 35 gives 'z', then '00000z'.
  const random = Math.floor(Math.random() * 36 ** 6).toString(36);
  return `${now()}-${random.padStart(6, '0')}`;
}

function extensionOf(mimeType: string, fallback: string): string {
  // 'image/jpeg' gives 'jpeg'. A type without a slash, or with nothing after it, gives the
  // fallback. Dropping all but letters and digits keeps dots and other separators out of the key's
  // ending.
  return (mimeType.split('/')[1] || fallback).replace(/[^a-z0-9]/gi, '').toLowerCase();
}
