using Oravine.Game.Base.Common;
using Oravine.Game.Home.Currency;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>The look of the store, on its own or as a page of the lobby: a stall with an awning, under which the shelves pass.</summary>
internal static class StoreFrame
{
    private const float HeaderHeight = 212;

    // It begins above the display, so that its upper corners are never seen.
    private static readonly Mould Sign = new(Tone.Calm) { Radius = 40, Lip = 14, IsGlossy = false };
    private static readonly Mould Wall = Moulds.Bar with { Radius = 0, Light = 0 };

    /// <param name="bottom">What lies over the shelves at the foot of the display.</param>
    public static SceneObject Build(string name, NewStoreController shelves, CoinVisualizer coins, float bottom, params SceneItem[] more)
    {
        shelves.CoveredBelow = bottom;
        return Build(name, shelves.View, () => shelves.Width, coins, bottom: 0, more);
    }

    /// <param name="width">Of the shelves, with the room at their sides.</param>
    public static SceneObject Build(string name, ScrollArea shelves, Func<float> width, CoinVisualizer coins, float bottom, params SceneItem[] more)
    {
        (shelves.Inset, shelves.FadeLength) = (new(0, 0, HeaderHeight + 40, bottom), 60);
        var boards = new Plate(Wall) { Inset = default };
        var pattern = new PatternPicture(Pictures.Get("icons/sparkle", 96)) { Inset = default, MotifSize = 72, Pitch = 220, Color = Color.White.WithAlpha(0.12f) };
        var wall = new PlayArea("Wall") { boards, pattern, new StoreRevampVisualsView(boards), new UVRectScrollView(pattern) };
        var awning = new Slot("Awning") { AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Offset = new(0, -HeaderHeight + 20), Size = new(0, 120) };
        var roof = new PlayArea("Roof")
        {
            awning,
            new Plate(Sign, "Sign") { AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Size = new(80, HeaderHeight + 80), Offset = new(0, 80) },
            new Headline(Text.Of("TAB_STORE"), textSize: 68) { Dock = Side.Top, Offset = new(40, -56), Size = new(290, 104) },
        };
        return new Slot(name)
        {
            Inset = default, Tappable = true,
            Content = [new Valley(), wall, shelves, roof, new FollowsShelves(width, wall, roof, awning), coins.Pill, .. more],
        };
    }

    /// <summary>Keeps the stall as wide as its shelves, which spread out in a wide window.</summary>
    private sealed class FollowsShelves(Func<float> width, Element wall, Element roof, Element awning) : Component, ILateUpdate
    {
        private float _width;

        public void LateUpdate()
        {
            if (_width == width())
                return;
            _width = width();
            wall.Size = roof.Size = new(_width, 0);
            awning.DestroyChildren();
            var lengths = MathF.Max(1, MathF.Round(_width / Display.Width));
            for (var i = 0; i < lengths; i++)
                awning.Add(new Picture("backgrounds/store-awning") { AnchorMin = new(i / lengths, 0), AnchorMax = new((i + 1) / lengths, 1) });
        }
    }
}
