namespace Oravine.Game.Interface.Widgets.Avatars;

/// <summary>In a cosmetic's template: what is only seen while the item is the chosen one in the selection.</summary>
public sealed class CosmeticSelectionArtwork(SceneObject selectionArtwork) : Component
{
    public SceneObject Artwork => selectionArtwork;
}
