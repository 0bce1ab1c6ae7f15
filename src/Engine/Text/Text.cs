using System.Runtime.CompilerServices;

namespace Oravine.Engine.Text;

/// <summary>
/// What a label shows: a key of the language's texts with what stands in for a missing one and the values
/// for its places ("{0}"), or plain text. Plain strings turn into it by themselves, and so do interpolated
/// ones, whose whole numbers are then written as the language does: <c>label.Text = $"x{1200}"</c> shows "x1,200".
/// </summary>
[InterpolatedStringHandler]
public struct Text : IEquatable<Text>
{
    private readonly string? _key;
    private readonly object?[]? _values;
    private string? _fallback;

    /// <summary>For the compiler, which then appends the parts of an interpolated string.</summary>
    public Text(int literalLength, int formattedCount) => _fallback = "";

    private Text(string? key, string? fallback, object?[]? values) => (_key, _fallback, _values) = (key, fallback, values);

    /// <summary>The key, or null for plain text.</summary>
    public readonly string? Key => _key;

    public static Text Of(string key) => new(key, key, null);

    public static Text Of(string key, string fallback, params object?[] values) =>
        new(key, fallback, values.Length == 0 ? null : [.. values]);

    public static Text Plain(string? text) => new(null, text, null);

    public static implicit operator Text(string text) => Plain(text);

    public static bool operator ==(Text a, Text b) => a.Equals(b);
    public static bool operator !=(Text a, Text b) => !a.Equals(b);

    public void AppendLiteral(string text) => _fallback += text;

    public void AppendFormatted(string? text) => _fallback += text;

    public void AppendFormatted<T>(T value, string? format = null) => _fallback += Localisation.Write(value, format);

    public readonly bool Equals(Text other) => _key == other._key && _fallback == other._fallback
        && (_values == other._values || _values.AsSpan().SequenceEqual(other._values));

    public override readonly bool Equals(object? other) => other is Text text && Equals(text);

    public override readonly int GetHashCode() => HashCode.Combine(_key, _fallback);

    /// <summary>The text in the present language.</summary>
    public override readonly string ToString() => _key == null ? _fallback ?? "" : Localisation.Get(_key, _fallback, _values ?? []);
}
