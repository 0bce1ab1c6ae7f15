using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>What the notices of the teams say.</summary>
public sealed record TeamsFloatingTextConfig
{
    public required IReadOnlyList<Entry> Entries { get; init; }

    public Entry? Find(TeamsFloatingTextId id) => Entries.FirstOrDefault(entry => entry?.Id == id);

    /// <summary>What is wrong with the texts, one line for each fault.</summary>
    public IEnumerable<string> ValidateEntries()
    {
        var seen = new HashSet<TeamsFloatingTextId> { TeamsFloatingTextId.None };
        foreach (var entry in Entries)
        {
            if (entry == null)
            {
                yield return "Null entry.";
                continue;
            }

            if (!seen.Add(entry.Id))
                yield return $"Invalid or duplicate ID: {entry.Id}.";
            if (string.IsNullOrWhiteSpace(entry.LocalizationKey))
                yield return $"{entry.Id}: missing localization key.";
            if (string.IsNullOrWhiteSpace(entry.DefaultText))
                yield return $"{entry.Id}: missing default text.";
            if (!entry.TryPreview(out _))
                yield return $"{entry.Id}: invalid placeholders. Only existing numeric messages accept {{0}}.";
            if (entry.HasNumber && entry.DefaultText?.Contains("{0}") != true)
                yield return $"{entry.Id}: keep the existing {{0}} number placeholder.";
        }

        foreach (var id in Enum.GetValues<TeamsFloatingTextId>().Where(id => !seen.Contains(id)))
            yield return $"Missing entry: {id}.";
    }

    /// <param name="DefaultText">Shown in languages without a translation.</param>
    /// <param name="HasNumber">The text has a place for one number, "{0}".</param>
    /// <param name="ExampleNumber">Stands there while the text is written.</param>
    public sealed record Entry(TeamsFloatingTextId Id, string LocalizationKey, string DefaultText, bool HasNumber = false, int ExampleNumber = 0)
    {
        /// <summary>Notes for those who write the texts. The game reads none of them.</summary>
        public string? Category { get; init; }

        public string? Triggers { get; init; }

        public string? PlaceholderDescription { get; init; }

        public Text With(object?[]? arguments) => Text.Of(LocalizationKey, DefaultText, arguments ?? []);

        public string Resolve(params object?[] arguments) => With(arguments).ToString();

        /// <summary>The text as it will look; false when its places don't fit what the notice carries.</summary>
        public bool TryPreview([NotNullWhen(true)] out string? text)
        {
            try
            {
                text = string.Format(DefaultText ?? "", HasNumber ? [ExampleNumber] : Array.Empty<object>());
                return true;
            }
            catch (FormatException)
            {
                text = null;
                return false;
            }
        }
    }
}
