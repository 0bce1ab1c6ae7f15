/*
 * Builds the JavaScript text that puts size checks around string, typed array, buffer and BigInt
 * functions. ScriptLibrary's constructor runs it through Evaluate and throws if that fails, so no
 * library comes into use without it. The wrappers hold the originals in closures, estimate a
 * result's size from the arguments, and then throw a RangeError or pass the call on. It has to run
 * first, since it takes Reflect's functions and the originals as it finds them.
 */
namespace Oravine.Scripts;

/// <summary>
/// The limits are checked between statements, so one call of a built-in function could take any amount of memory.
/// This script, which runs before all others, has those functions refuse what is far too large.
/// </summary>
internal static class Guards
{
    /// <summary>
    /// With a heap of 67108864 bytes, longest is 1048576 characters and largest 16777216 bytes:
    /// 'ab'.repeat(600000) would give 1200000 and is refused, as is a Float64Array of 3000000
    /// elements at 8 bytes each. The replace estimate takes the worst case, a match at each of
    /// length + 1 places, where a '$' may insert up to the whole text again. A view on an existing
    /// buffer counts as 0, having no length. Each prototype's constructor must point to the proxy
    /// too, or the unguarded type could be reached through any instance. Only doubled braces are
    /// filled in by C#.
    /// </summary>
    public static string Source(int heapBytes) =>
        $$"""
          (() => {
            const longest = {{heapBytes / 64}}, largest = {{heapBytes / 4}};
            const refuse = what => { throw new RangeError('Invalid ' + what + ' length'); };
            const { apply, construct, defineProperty } = Reflect;
            const guard = (name, estimate) => {
              const original = String.prototype[name];
              defineProperty(String.prototype, name, {
                writable: true, configurable: true,
                value: { [name](...rest) { return estimate(String(this).length, ...rest) > longest ? refuse('string') : apply(original, this, rest); } }[name],
              });
            };
            guard('repeat', (length, count) => length * count);
            guard('padStart', (length, target) => target);
            guard('padEnd', (length, target) => target);
            for (const name of ['replace', 'replaceAll'])
              guard(name, (length, pattern, by) => typeof by === 'function' ? 0 : (length + 1) * (String(by).length + (String(by).includes('$') ? length : 0)));

            for (const name of ['match', 'matchAll', 'split', 'normalize'])
              guard(name, length => length);
            for (const name of ['encodeURI', 'encodeURIComponent', 'decodeURI', 'decodeURIComponent', 'escape', 'unescape']) {
              const original = globalThis[name];
              globalThis[name] = text => (text = String(text)).length > longest ? refuse('string') : original(text);
            }

            const guardBuffer = (type, size) => {
              const guarded = new Proxy(type, {
                construct: (target, rest, newTarget) => (typeof rest[0] === 'object' && rest[0] ? rest[0].length ?? 0 : rest[0]) * size > largest
                  ? refuse('array')
                  : construct(target, rest, newTarget === guarded ? target : newTarget),
              });
              defineProperty(type.prototype, 'constructor', { value: guarded, writable: true, configurable: true });
              globalThis[type.name] = guarded;
            };
            for (const type of [Int8Array, Uint8Array, Uint8ClampedArray, Int16Array, Uint16Array, Float16Array, Int32Array, Uint32Array, Float32Array, Float64Array, BigInt64Array, BigUint64Array])
              guardBuffer(type, type.BYTES_PER_ELEMENT);
            guardBuffer(ArrayBuffer, 1);
            for (const name of ['resize', 'transfer', 'transferToFixedLength', 'transferToImmutable'])
              delete ArrayBuffer.prototype[name];

            // Reading a long number takes the square of its length.
            globalThis.BigInt = new Proxy(BigInt, { apply: (target, self, rest) => String(rest[0]).length > 10000 ? refuse('number') : target(rest[0]) });
            BigInt.prototype.constructor = BigInt;

            // These wait for other threads, of which there are none.
            delete globalThis.Atomics;
            delete globalThis.SharedArrayBuffer;
          })();
          """;
}
