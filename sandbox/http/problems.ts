import { STATUS_CODES } from 'node:http';

import type { FastifyError, FastifyInstance, FastifySchemaValidationError } from 'fastify';

interface ProblemOptions {
  /** Upper-case code that the client tells cases apart by. */
  code?: string;
  /** Further fields of the reply body. */
  fields?: Record<string, unknown>;
}

/** Throw it anywhere in a handler: it becomes the reply, a problem-details body with its status. */
export class Problem extends Error {
  constructor(
    readonly status: number,
    detail: string,
    readonly options: ProblemOptions = {},
  ) {
    super(detail);
  }
}

export const notFound = (what: string) =>
  new Problem(404, `${what} not found`, { code: 'NOT_FOUND' });

/** A refused form: one message for each field that is missing or wrong. */
export const invalid = (errors: Record<string, string>) =>
  new Problem(400, 'Some fields are missing or wrong.', {
    code: 'VALIDATION_ERROR',
    fields: { errors },
  });

export function problemBody(status: number, detail: string, options: ProblemOptions = {}) {
  return {
    type: 'about:blank',
    title: STATUS_CODES[status] ?? 'Error',
    status,
    detail,
    ...(options.code && { code: options.code }),
    ...options.fields,
  };
}

function fieldOf({ instancePath, params }: FastifySchemaValidationError): string {
  const name = params.missingProperty ?? params.additionalProperty;
  return [...instancePath.split('/').slice(1), ...(name ? [name] : [])].join('.') || 'body';
}

export function replyWithProblems(app: FastifyInstance): void {
  app.setErrorHandler<FastifyError | Problem>((error, _request, reply) => {
    if (error instanceof Problem) {
      return reply.code(error.status).send(problemBody(error.status, error.message, error.options));
    }
    if (error.validation) {
      const { status, message, options } = invalid(
        Object.fromEntries(
          error.validation.map((fault) => [fieldOf(fault), fault.message ?? 'is wrong']),
        ),
      );
      return reply.code(status).send(problemBody(status, message, options));
    }
    const status = error.statusCode ?? 500;
    if (status >= 500) {
      console.error(error);
    }
    return reply
      .code(status)
      .send(problemBody(status, status >= 500 ? 'The sandbox failed.' : error.message));
  });
}
