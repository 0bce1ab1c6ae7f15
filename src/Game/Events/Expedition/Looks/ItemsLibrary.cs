namespace Oravine.Game.Events.Expedition.Looks;

/// <summary>How one item looks, as its makers lay it down.</summary>
/// <param name="ItemName">As interactions name it.</param>
/// <param name="InteractionStates">What is shown in each state of the item, in order.</param>
/// <param name="PassedState">What is left of it; none for the library's own.</param>
/// <param name="CharacterInteraction">The character's animation, when the item has one of its own.</param>
public sealed record ExpeditionItemReferenceConfig(
    string ItemName, IReadOnlyList<SceneObject?>? InteractionStates, SceneObject? PassedState = null, SceneObject? InteractionEffect = null,
    string? CharacterInteraction = null, SceneObject? OverlayInteractionEffect = null);

/// <summary>Brings more into a bundle than itself.</summary>
public interface IAdditionalObjectsInBundle
{
    IReadOnlyList<object> GetAdditionalAssets();
}

/// <summary>The library as its makers fill it, with the objects themselves.</summary>
public sealed class ExpeditionItemsLibraryReferencesConfig : IAdditionalObjectsInBundle
{
    /// <summary>The library that is made of this one.</summary>
    public ExpeditionItemsLibraryConfig? ItemsLibraryConfig { get; init; }

    public List<ExpeditionItemReferenceConfig> Items { get; init; } = [];

    public SceneObject? DefaultPassedItemState { get; init; }

    public SceneObject? DefaultInteractionEffect { get; init; }

    public string? DefaultCharacterInteraction { get; init; }

    public SceneObject? DefaultOverlayEffect { get; init; }

    public IReadOnlyList<object> GetAdditionalAssets()
    {
        IEnumerable<object?> defaults = [DefaultPassedItemState, DefaultInteractionEffect, DefaultOverlayEffect];
        var ofItems = Items.SelectMany(item => (IEnumerable<object?>)[.. item.InteractionStates ?? [], item.InteractionEffect, item.PassedState]);
        return [.. defaults.Concat(ofItems).Append(ItemsLibraryConfig).OfType<object>()];
    }
}

/// <summary>How one item looks, by the names of its objects.</summary>
public sealed record ExpeditionItemConfig(
    string ItemName, List<string>? InteractionStates, string? PassedState, string? InteractionEffect, string? CharacterInteraction,
    string? OverlayInteractionEffect);

/// <summary>The library with which the game works. It only names what is loaded when it is needed.</summary>
public sealed class ExpeditionItemsLibraryConfig
{
    public List<ExpeditionItemConfig> Items { get; set; } = [];

    public string? DefaultInteractionEffect { get; set; }

    public string? DefaultPassedItemState { get; set; }

    public string? DefaultCharacterInteraction { get; set; }

    public string? DefaultOverlayEffect { get; set; }

    public void UpdateConfig(ExpeditionItemsLibraryReferencesConfig itemsLibraryReferencesConfig)
    {
        Items =
        [
            .. itemsLibraryReferencesConfig.Items.Select(item => new ExpeditionItemConfig(
                item.ItemName,
                item.InteractionStates == null ? null : [.. item.InteractionStates.Select(state => state?.Name ?? "")],
                item.PassedState?.Name,
                item.InteractionEffect?.Name,
                item.CharacterInteraction,
                item.OverlayInteractionEffect?.Name)),
        ];
        DefaultInteractionEffect = itemsLibraryReferencesConfig.DefaultInteractionEffect?.Name;
        DefaultPassedItemState = itemsLibraryReferencesConfig.DefaultPassedItemState?.Name;
        DefaultCharacterInteraction = itemsLibraryReferencesConfig.DefaultCharacterInteraction;
        DefaultOverlayEffect = itemsLibraryReferencesConfig.DefaultOverlayEffect?.Name;
    }
}
