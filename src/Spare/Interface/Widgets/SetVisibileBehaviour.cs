namespace Oravine.Game.Interface.Widgets;

/// <summary>Holds sprites for the other components and the animations of its object.</summary>
public sealed class SetVisibileBehaviour : Component
{
    public List<Sprite> Sprites { get; } = [];
}
