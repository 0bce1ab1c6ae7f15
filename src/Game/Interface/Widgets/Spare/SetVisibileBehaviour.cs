// Spare: the running game uses nothing in this file.
namespace Oravine.Game.Interface.Widgets.Spare;

/// <summary>Holds sprites for the other components and the animations of its object.</summary>
public sealed class SetVisibileBehaviour : Component
{
    public List<Sprite> Sprites { get; } = [];
}
