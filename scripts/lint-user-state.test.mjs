/*
 * Runs the rule on small service classes, parsed as TypeScript. `RuleTester` throws if a case has
 * another result than expected, which fails the surrounding test.
 */
import { test } from 'node:test';
import { RuleTester } from 'eslint';
import tseslint from 'typescript-eslint';
import { userState } from './lint-user-state.mjs';

const service = (field, providedIn = "{ providedIn: 'root' }") =>
  `@Injectable(${providedIn}) export class OrdersService { private readonly http = inject(Http); ${field} }`;

test('app-wide services that keep values must clear them for the next user', () => {
  new RuleTester({ languageOptions: { parser: tseslint.parser } }).run('user-state', userState, {
    valid: [
      service('private readonly orders$ = this.http.get();'),
      service('private readonly orders = new Map<string, Order>();', ''),
      service('onClose?: () => void;'),
      `import { userState } from '@app/core/session/user-state'; ${service('orders = userState([]);last?: Order;')}`,
    ],
    invalid: [
      'private readonly orders = new Map<string, Order>();',
      'readonly orders = signal<Order[]>([]);',
      'private last?: Order;',
      'private last: Order | undefined;',
      'private orders: Order[] = [];',
    ].map(field => ({ code: service(field), errors: [{ message: /keep it in a userState/ }] })),
  });
});
