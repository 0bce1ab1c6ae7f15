using System.Globalization;
using Newtonsoft.Json;
using Oravine.Engine.Scenes;
using Oravine.Engine.Storage;

namespace Oravine.Engine.Text;

/// <summary>
/// The texts of the present language: <c>content/texts/LANGUAGE/*.json</c>, each a map from key to text.
/// A key that the language lacks is taken from English.
/// </summary>
public static class Localisation
{
    private const string Fallback = "en";

    private static readonly Dictionary<string, Dictionary<string, string>> Languages = [];
    private static string _language = Fallback;
    private static Task<Dictionary<string, string>>? _prepared;

    static Localisation() => Stage.Closed += Reset;

    /// <summary>Raised after the language or its texts changed. Labels follow by themselves.</summary>
    public static event Action? Changed;

    /// <summary>The language's code: "en", "de", "zh-tw".</summary>
    public static string Language
    {
        get => _language;
        set
        {
            if (_language == value)
                return;
            _language = value;
            Fonts.Language = value;
            NotifyChanged();
        }
    }

    /// <summary>Whether the language is written from right to left.</summary>
    public static bool IsRightToLeft => _language is ['a', 'r', ..] or ['h', 'e', ..] or ['f', 'a', ..];

    /// <summary>
    /// Texts that come before the game's own, such as downloaded ones: null for a key it does not have, empty for one
    /// that is to show what its label says, or the game's own text where the label says nothing.
    /// </summary>
    public static Func<string, string?>? Override { get; set; }

    /// <summary>How the language writes numbers; "N0" groups the digits.</summary>
    public static NumberFormatInfo Numbers => NumbersOf(_language);

    internal static int Version { get; private set; }

    /// <summary>Reads the texts that every language falls back on on a worker thread: there are thousands.</summary>
    public static void Prepare() => _prepared = Task.Run(static () => Read(Fallback));

    /// <summary>The text of a key, or null.</summary>
    public static string? Find(string key)
    {
        if (Override?.Invoke(key) is { } first)
            return first.Length > 0 ? first : null;
        return FindOwn(key);
    }

    /// <summary>The text of a key with its values put in, or of what stands in for it.</summary>
    public static string Get(string key, string? fallback = null, params object?[] values)
    {
        var text = Find(key) ?? (fallback == null || fallback == key ? FindOwn(key) : fallback) ?? key;
        if (values.Length == 0)
            return text;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, values);
        }
        catch (FormatException)
        {
            Log.Error($"Failed to get localization text, Key: {key} Error: its values do not fill \"{text}\"", "Localization");
            return fallback ?? key;
        }
    }

    /// <summary>A whole number with its digits grouped as the language does.</summary>
    public static string Number(long value) => value.ToString("N0", Numbers);

    /// <summary>The number format of a language, or that of American English when it is not known.</summary>
    public static NumberFormatInfo NumbersOf(string code)
    {
        try
        {
            return CultureInfo.GetCultureInfo(code).NumberFormat;
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.GetCultureInfo("en-US").NumberFormat;
        }
    }

    /// <summary>To be called when <see cref="Override"/> has other texts than before.</summary>
    public static void NotifyChanged()
    {
        Version++;
        Changed?.Invoke();
    }

    private static void Reset()
    {
        Override = null;
        Language = Fallback;
    }

    private static string? FindOwn(string key)
    {
        if (TextsOf(_language).TryGetValue(key, out var own) && own.Length > 0)
            return own;
        return TextsOf(Fallback).TryGetValue(key, out var english) && english.Length > 0 ? english : null;
    }

    private static Dictionary<string, string> TextsOf(string code)
    {
        if (!Languages.TryGetValue(code, out var texts))
            Languages[code] = texts = code == Fallback && _prepared is { } prepared ? prepared.Result : Read(code);
        return texts;
    }

    private static Dictionary<string, string> Read(string code)
    {
        var texts = new Dictionary<string, string>();
        var folder = ContentFolder.File(Path.Combine("texts", code));
        if (!Directory.Exists(folder))
            return texts;
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            try
            {
                JsonConvert.PopulateObject(File.ReadAllText(file), texts);
            }
            catch (Exception e) when (e is JsonException or IOException)
            {
                Log.Error($"The texts in {file} cannot be read: {e.Message}", "Text");
            }
        }
        return texts;
    }
}
