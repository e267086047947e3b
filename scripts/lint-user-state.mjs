// Lint rule: a service for the whole app must clear its values when the user changes. Otherwise the next user
// would see them.
const stores = ['BehaviorSubject', 'ReplaySubject', 'Map', 'Set', 'signal', 'linkedSignal'];
const home = '@app/core/session/user-state';

const isForWholeApp = ({ decorators }) =>
  decorators.some(({ expression }) =>
    expression.arguments?.[0]?.properties?.some(
      ({ key, value }) => key?.name === 'providedIn' && value.value === 'root',
    ),
  );

/**
 * True if a class field can keep the data of a user: a stream, a signal or a collection, or a field that gets
 * its value later.
 */
function keepsValue(member) {
  if (member.type !== 'PropertyDefinition') return false;
  const { value, readonly, typeAnnotation } = member;
  if (value?.callee) return stores.includes(value.callee.name);
  if (readonly || typeAnnotation?.typeAnnotation.type === 'TSFunctionType') return false;
  return !value || value.type === 'ArrayExpression';
}

export const userState = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    let isCleared = false;
    return {
      ImportDeclaration: node => void (isCleared ||= node.source.value === home),
      ClassDeclaration(node) {
        const field = !isCleared && isForWholeApp(node) && node.body.body.find(keepsValue);
        if (!field) return;
        context.report({
          node: field,
          message: `This service outlives its user, and the next one would see "${field.key.name}": keep it in a userState, or clear it in onUserChange (core/session/user-state.ts). If it holds nothing of a user, disable this rule here and say why.`,
        });
      },
    };
  },
};
