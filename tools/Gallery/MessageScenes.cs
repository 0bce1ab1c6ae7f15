using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Bubbles;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Tools.Gallery;

/// <summary>Speech bubbles on all sides of what they explain, and a floating warning.</summary>
internal static class MessageScenes
{
    [Template("screens/bubbles")]
    private static SceneObject Bubbles()
    {
        var tiles = new[] { ("icons/magnet", -380f, 300, 0, 1), ("icons/claw", 0, 0, 1, -1), ("icons/bomb", 400, -400, 0, -1) }
            .Select(place => (Tile: new Tile(place.Item1) { Offset = new(place.Item2, place.Item3) }, Anchor: new Vector2(place.Item4, place.Item5))).ToList();
        var root = new Slot("Bubbles") { Inset = default, Content = [new Valley(), Templates.Create(WarningNotificationManager.Template)] };
        foreach (var (tile, anchor) in tiles)
        {
            root.Add(tile);
            root.Add(new TextBubbleDisplayer("Bubble", 44));
        }

        root.Add(new Shows(() =>
        {
            var texts = new[] { "Short", "Adds one more slot to the holder for this level", "Blows up a group of blocks" };
            var bubbles = root.Children.OfType<TextBubbleDisplayer>().ToList();
            for (var i = 0; i < tiles.Count; i++)
                bubbles[i].Display(new(texts[i], new(0, tiles[i].Anchor.Y * 90), tiles[i].Tile, tiles[i].Anchor, BubbleTextDisplayKind.TextBubbleDisplayer));
            root.GetBelow<WarningNotificationManager>()!.Show(OfflineFloatingMessage.Of(FloatingMessageType.InsufficientCoins));
        }));
        return root;
    }

    private sealed class Shows(Action show) : Component
    {
        protected override void OnStart() => show();
    }
}
