/*
 * Builds the scene of the world map in code. Build first makes the pieces that are needed twice,
 * once as elements of the tree and once as properties of WorldMapView or ExpeditionWorldMapPopup,
 * and then puts the tree together around them. Show turns each banner into a scenario, which the
 * popup receives to play for a locked island or a completed map. Clouds and the sea are both
 * placed by Horizon, so changing it moves them together.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>The sea with the islands, below the map's name and the grand prize.</summary>
internal static class WorldMapTemplate
{
    // Just below the prize's plate.
    private const float Horizon = 480;

    // Enough for the widest window.
    private const int CloudsToEachSide = 12;

    [Template("Expedition/WorldMap")]
    private static SceneObject Build()
    {
        var islands = new ChaptersScrollerView(new()
        {
            PlaceLength = 590, Padding = 1, PaddingLength = 130, NormalizedOffsetFromViewportStart = 0.5f, NormalizedPositionOfItemPivotToUse = 0.5f, ScrollDuration = 1.6f,
        });
        // Stays empty here. WorldMapView fills it while assembling the map, if the model has a
        // grand prize.
        var prize = RewardHolders.Row(110, spacing: 10);
        var prizePlate = new Plate(Moulds.GoldFrame, "Grand prize")
        {
            Size = new(600, 236),
            Content =
            [
                new Plate(Moulds.VioletRays) { Inset = new(12, 12, 12, 28) },
                new Picture("world/chest-grand") { Size = new(190, 170), KeepShape = true, Anchor = Side.Left, Offset = new(112, 8), Shadow = 10 },
                new Label(Text.Of("EXPEDITION_MAP_PRIZE")) { Size = new(380, 50), Offset = new(96, 72), Style = Lettering.Edged(38) },
                prize.Element.At(Side.Center, 96, -20),
            ],
        };
        var close = new CloseButton();
        // Spans the whole play area and lies first in it, below the sea. WorldMapView makes it
        // tappable once the intro's scrolling has ended.
        var water = new Slot("Water") { Inset = default };
        var hint = Banner("EXPEDITION_ISLAND_CLOSED");
        var done = Banner("EXPEDITION_MAP_DONE");
        var (locked, completed) = (Show(hint), Show(done));
        var view = new WorldMapView { WorldMapScroll = islands, WorldMapScrollLayout = water, GrandPrizeRoot = prizePlate, GrandPrize = prize };
        return new Slot("World map")
        {
            Inset = default, Tappable = true,
            Content =
            [
                new Seascape(),
                new PlayArea
                {
                    Content =
                    [
                        water, new Slot("Sea") { Inset = new(0, 0, Horizon, 0), Content = [islands.List] }, Clouds(), new Headline(Text.Of("EXPEDITION_MAP_TITLE")).At(Side.Top, 0, -76),
                        prizePlate.At(Side.Top, 0, -238), close.At(Side.TopRight, -36, -68), hint.At(Side.Bottom, 0, 150), done.At(Side.Bottom, 0, 150),
                    ],
                },
                locked, completed, view,
                new ExpeditionWorldMapPopup { CloseButton = close, WorldMapView = view, LockedIslandScenario = locked, CompletedScenario = completed },
            ],
        };
    }

    /// <summary>The islands vanish behind them.</summary>
    private static Slot Clouds()
    {
        var bank = new Slot("Clouds") { Dock = Side.Top, Offset = new(0, -Horizon) };
        // Runs from -12 to 12, so 25 pictures. They are 420 wide but 210 apart, so neighbours
        // overlap by half. Adding CloudsToEachSide keeps the remainder from going negative: -12
        // gives fog-1, -11 gives fog-2, -10 gives fog-3.
        for (var i = -CloudsToEachSide; i <= CloudsToEachSide; i++)
            bank.Add(new Picture($"world/fog-{(i + CloudsToEachSide) % 3 + 1}") { Size = new(420), KeepShape = true, Offset = new(i * 210, i % 2 == 0 ? 26 : -6) });
        return bank;
    }

    private static Plate Banner(string text) => new(Moulds.Bubble, text)
    {
        Size = new(900, 150), Active = false, Content = [new Label(Text.Of(text)) { Inset = new(40, 40, 10, 22), Style = Lettering.Plain(46) with { Wrap = true }, Color = Palette.Plum }],
    };

    private static Scenario Show(Plate banner)
    {
        var scenario = new Scenario();
        scenario.Add(_ =>
        {
            // The scenario may start again while the banner is still fading from the last time.
            // Without this, the old fade would go on working against the new showing.
            Tweens.Kill(banner);
            (banner.Active, banner.Alpha) = (true, 1);
        });
        scenario.Add(_ => banner.PopIn());
        // The banner stands for 2.4 seconds and then fades. This leaves its alpha at 0, which is
        // why the first step sets it back to 1.
        scenario.Add(_ => banner.FadeTo(0, 0.4f).Delay(2.4f));
        scenario.Add(_ => banner.Active = false);
        return scenario;
    }
}
