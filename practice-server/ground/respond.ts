/*
 * Each function here gives a complete answer: status, headers and body go out together and the
 * response is ended, so nothing may have been sent before. The caller's headers are spread first,
 * so the content type set here wins over theirs.
 */
import type { OutgoingHttpHeaders, ServerResponse } from 'node:http';
import type { PageFile } from './PageFiles';

export function sendPage(
  response: ServerResponse,
  status: number,
  page: string,
  headers: OutgoingHttpHeaders = {},
): void {
  response.writeHead(status, { ...headers, 'Content-Type': 'text/html; charset=utf-8' }).end(page);
}

export function sendJson(
  response: ServerResponse,
  status: number,
  body: unknown,
  headers: OutgoingHttpHeaders = {},
): void {
  sendJsonText(response, status, JSON.stringify(body), headers);
}

export function sendJsonText(
  response: ServerResponse,
  status: number,
  json: string,
  headers: OutgoingHttpHeaders,
): void {
  response.writeHead(status, { ...headers, 'Content-Type': 'application/json; charset=utf-8' }).end(json);
}

export async function sendPageFile(response: ServerResponse, search: Promise<PageFile> | undefined): Promise<void> {
  // Awaiting undefined gives undefined, so no search ends in the 404 below. A search that fails
  // rejects to the caller before anything is written.
  const file = await search;
  if (file) response.writeHead(200, { 'Content-Type': file.type, 'Cache-Control': 'no-cache' }).end(file.content);
  else response.writeHead(404).end();
}
