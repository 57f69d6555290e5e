import type { FastifyInstance } from 'fastify';

import type { World } from '../world/World';

/** A group of endpoints: one file in `api/` that registers its routes on the server. */
export type Endpoints = (app: FastifyInstance, world: World) => void;
