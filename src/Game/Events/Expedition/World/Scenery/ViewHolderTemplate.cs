using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>The root of a run: its camera, its gestures, and the place of its world.</summary>
internal static class ViewHolderTemplate
{
    // A little more than the height of the display in units of the drawings.
    private const float ShownHeight = 25;

    // A mouse button is held longer than a finger, and both longer than the strictest settings allow.
    private static readonly ExpeditionInputConfig Input = new(new TapSettings(0.4f, 0.12f), new DragSettings(0.08f, 0), new PinchSettings());

    [Template("Expedition/ViewHolder")]
    public static SceneObject Make()
    {
        var camera = new Camera { Depth = -1, Near = 0, Far = 2000, Height = ShownHeight, Background = Palette.Meadow, Sees = [ExpeditionLayers.World] };
        var world = new SceneObject("World") { Sight = ExpeditionLayers.World };
        var pointers = new Slot("Pointers") { Inset = new(0) };
        return new("Expedition")
        {
            new SceneObject("World camera") { Position = new(0, 0, -1000), Content = [camera] }, world, pointers, new WorldArtKeeper(),
            new ExpeditionViewHolder(world, camera, Input) { PopupTarget = pointers },
        };
    }

    /// <summary>Keeps the drawings from one chapter to the next.</summary>
    private sealed class WorldArtKeeper : Component
    {
        protected override void OnCreate() => WorldArt.Use().Forget("Expedition");

        protected override void OnDestroy() => WorldArt.Release();
    }
}
