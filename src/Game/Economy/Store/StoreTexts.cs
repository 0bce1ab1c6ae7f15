namespace Oravine.Game.Economy.Store;

internal static class StoreTexts
{
    /// <summary>A product's name in the player's language; its own name where the texts have none.</summary>
    public static Text NameOf(string? name) => Text.Of(InAppModel.GetNameLocalizationId(name), name ?? "");
}
