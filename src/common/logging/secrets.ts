const HIDDEN = '•••';

/** `at` carries the access token of a private link. */
const SECRET = '[\\w-]*(?:token|password|pwd|secret|authorization|api_?key|signature)[\\w-]*|at';
const SECRET_NAME = new RegExp(`^(?:${SECRET})$`, 'i');
/** A link may contain another, percent-encoded link. `key` is the API key parameter of map services. */
const IN_LINK = new RegExp(`((?:[?&;]|%3F|%26)(?:${SECRET}|key)(?:=|%3D))(?:(?!%26)[^&;#\\s"'<>])+`, 'gi');
const IN_JSON = new RegExp(`("(?:${SECRET})"\\s*:\\s*)"(?:[^"\\\\]|\\\\.)*"`, 'gi');
const BEARER = /(\bBearer )[^\s"',]+/gi;

/** Masks the values of secrets, so that the text is safe to log or report. */
export function maskSecrets(text: string): string {
  return text
    .replace(IN_LINK, `$1${HIDDEN}`)
    .replace(IN_JSON, `$1"${HIDDEN}"`)
    .replace(BEARER, `$1${HIDDEN}`);
}

/** Converts any value to a string that is safe to log. Objects are written as JSON. */
export function describe(value: unknown): string {
  if (typeof value === 'string') return maskSecrets(value);
  if (value instanceof Error) return maskSecrets(value.stack || `${value.name}: ${value.message}`);
  try {
    return JSON.stringify(value, maskField) ?? String(value);
  } catch {
    return String(value);
  }
}

function maskField(name: string, value: unknown): unknown {
  if (typeof value === 'string') return SECRET_NAME.test(name) && value ? HIDDEN : maskSecrets(value);
  if (value instanceof Error) return maskSecrets(`${value.name}: ${value.message}`);
  return typeof value === 'object' && value && SECRET_NAME.test(name) ? HIDDEN : value;
}
