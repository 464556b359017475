import type { FastifyInstance } from 'fastify';
export function devDoors(_app: FastifyInstance): void {}
