using Oravine.Game.Home.Currency;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>The look of the store, on its own or as a page of the lobby: a stall with an awning, under which the shelves pass.</summary>
internal static class StoreFrame
{
    private const float HeaderHeight = 212;

    // It begins above the display, so that its upper corners are never seen.
    private static readonly Mould Sign = new(Tone.Calm) { Radius = 40, Lip = 14, IsGlossy = false };

    /// <param name="bottom">What the shelves leave free at the foot of the display.</param>
    public static SceneObject Build(string name, NewStoreController shelves, CoinVisualizer coins, float bottom, params SceneItem[] more)
    {
        shelves.View.Inset = new(0, 0, HeaderHeight + 40, bottom);
        return new Slot(name)
        {
            Inset = default, Tappable = true,
            Content =
            [
                new Valley(),
                shelves.View,
                new Picture("backgrounds/store-awning") { Dock = Side.Top, Offset = new(0, -HeaderHeight + 20), Size = new(Display.Width, 120) },
                new Plate(Sign, "Sign") { Dock = Side.Top, Size = new(Display.Width + 60, HeaderHeight + 80), Offset = new(0, 80) },
                new Headline(Text.Of("TAB_STORE"), textSize: 68) { Dock = Side.Top, Offset = new(40, -56), Size = new(290, 104) },
                coins.Pill, .. more,
            ],
        };
    }
}
