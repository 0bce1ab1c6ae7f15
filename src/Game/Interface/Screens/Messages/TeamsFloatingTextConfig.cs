namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>What the notices of the teams say.</summary>
public sealed record TeamsFloatingTextConfig
{
    public required IReadOnlyList<Entry> Entries { get; init; }

    public Entry? Find(TeamsFloatingTextId id) => Entries.FirstOrDefault(entry => entry.Id == id);

    /// <param name="DefaultText">Shown in languages without a translation.</param>
    public sealed record Entry(TeamsFloatingTextId Id, string LocalizationKey, string DefaultText)
    {
        public Text With(object?[]? arguments) => Text.Of(LocalizationKey, DefaultText, arguments ?? []);
    }
}
