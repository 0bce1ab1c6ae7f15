namespace Oravine.Engine.Text;

/// <summary>
/// What a label shows: a key of the language's texts with what stands in for a missing one and the values
/// for its places ("{0}"), or plain text. Plain strings turn into it by themselves. Numbers
/// are written plainly; <see cref="Localisation.Number"/> groups their digits.
/// </summary>
public readonly struct Text : IEquatable<Text>
{
    private readonly string? _key;
    private readonly object?[]? _values;
    private readonly string? _fallback;

    private Text(string? key, string? fallback, object?[]? values) => (_key, _fallback, _values) = (key, fallback, values);

    /// <summary>The key, or null for plain text.</summary>
    public string? Key => _key;

    public static Text Of(string key) => new(key, key, null);

    public static Text Of(string key, string fallback, params object?[] values) =>
        new(key, fallback, values.Length == 0 ? null : [.. values]);

    public static Text Plain(string? text) => new(null, text, null);

    public static implicit operator Text(string text) => Plain(text);

    public static bool operator ==(Text a, Text b) => a.Equals(b);
    public static bool operator !=(Text a, Text b) => !a.Equals(b);

    public bool Equals(Text other) => _key == other._key && _fallback == other._fallback
        && (_values == other._values || _values.AsSpan().SequenceEqual(other._values));

    public override bool Equals(object? other) => other is Text text && Equals(text);

    public override int GetHashCode() => HashCode.Combine(_key, _fallback);

    /// <summary>The text in the present language.</summary>
    public override string ToString() => _key == null ? _fallback ?? "" : Localisation.Get(_key, _fallback, _values ?? []);
}
