using Oravine.Game.Home.Currency;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>The look of the store, on its own or as a page of the lobby: a stall with an awning, under which the shelves pass.</summary>
internal static class StoreFrame
{
    private const float HeaderHeight = 212;

    // It begins above the display, so that its upper corners are never seen.
    private static readonly Mould Sign = new(Tone.Violet) { Radius = 40, Lip = 14 };

    /// <param name="bottom">What the shelves leave free at the foot of the display.</param>
    public static SceneObject Build(string name, NewStoreController shelves, CoinVisualizer coins, float bottom, params SceneItem[] more)
    {
        shelves.View.Inset = new(0, 0, HeaderHeight + 40, bottom);
        return new Slot(name)
        {
            Inset = default, Tappable = true,
            Content =
            [
                Scenery.Stretched("backgrounds/lobby-sky"), new Scenery("backgrounds/lobby-cloud-1"), new Scenery("backgrounds/lobby-cloud-2"),
                new Scenery("backgrounds/lobby-hills-far"), new Scenery("backgrounds/lobby-hills-middle"), new Scenery("backgrounds/lobby-hills-near"),
                shelves.View,
                new Picture("backgrounds/store-awning") { Dock = Side.Top, Offset = new(0, -HeaderHeight + 20), Size = new(4500, 120) },
                new Plate(Sign, "Sign") { AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Size = new(80, HeaderHeight + 80), Offset = new(0, 80) },
                new Label(Text.Of("TAB_STORE")) { Dock = Side.Top, Offset = new(0, -94), Size = new(420, 110), Style = Lettering.On(Tone.Violet, 92) },
                coins.Pill, .. more,
            ],
        };
    }
}
