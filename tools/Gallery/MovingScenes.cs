using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Tools.Gallery;

/// <summary>Views that fly, zoom or change their clothes.</summary>
internal static class MovingScenes
{
    private static readonly GenericAtoBConfig Flight = new()
    {
        MoveAnimationData = new() { Duration = 3, Curve = Curve.EaseInOut() },
        MovementCurveOffset = new() { Enabled = true, Distance = 800, MinPosition = new(-120, 0), MaxPosition = new(-320, 60) },
        ScaleAnimationData = new() { Duration = 3 },
    };

    /// <summary>Coins on their way to the player's purse, each a little later than the one before.</summary>
    [Template("common/flight")]
    private static SceneObject Coins()
    {
        var scene = new Slot("Flight") { Inset = default, Content = [new Valley()] };
        var purse = new Pill("icons/coin", "1,250") { Size = new(280, 80) }.At(Side.Top, 0, -104);
        var chest = new Picture("icons/chest-open") { Size = new(360), Offset = new(0, -500) };
        scene.Content = [purse, chest];
        for (var i = 0; i < 9; i++)
        {
            var flyer = new GenericAToB();
            scene.Add(new Picture("icons/coin") { Size = new(110), Shadow = 6, Active = false, Content = [flyer] });
            Fly(flyer, i * 0.2f).Forget();
        }

        return scene;

        async Task Fly(GenericAToB flyer, float delay)
        {
            await Wait.Seconds(delay);
            flyer.Owner.Active = true;
            await flyer.Play(chest.WorldPosition, new(1.1f), purse.Find("Icon")!, new(0.8f), Flight, default, flyer.Owner.Destroy);
        }
    }

    /// <summary>A map seen whole and close, and one card in two skins.</summary>
    [Template("common/maps-and-skins")]
    private static SceneObject MapsAndSkins()
    {
        var winter = new SkinDefinition();
        winter.SetSprite("picture", Pictures.Get("icons/ice", 256));
        winter.SetColor("title", Palette.Blue);
        winter.SetLocalizationKey("title", "SALE");
        var (plain, dressed) = (Card(), Card());
        foreach (var place in dressed.GetAllBelow<ISkinnable>())
            place.TryApply(winter);
        return new Slot("Maps")
        {
            Inset = default,
            Content =
            [
                new Valley(),
                new Panel("Maps and skins")
                {
                    Size = new(1010, 1800),
                    Content = [new Column(60) { Content = [Map(0), Map(0.8f), new Row(60) { Content = [plain, dressed] }] }],
                },
            ],
        };
    }

    private static Plate Map(float zoom)
    {
        var map = new Slot("Land") { Size = new(1600, 1200), Content = [new Picture("headers/tournament") { Inset = default }] };
        for (var i = 0; i < 24; i++)
            map.Add(new Tile(i % 3 == 0 ? "icons/gift" : "icons/plant-2").At(Side.BottomLeft, 80 + i % 6 * 250, 80 + i / 6 * 270));
        var area = new PinchableScrollRect { Inset = new(12), Content = [map] };
        area.SetScale(zoom, lerp: true);
        if (zoom == 0)
            area.Add(new Starts(() => area.MaxZoomOut(lerp: true)));
        return new(new(Palette.Haze) { Radius = 30 }) { Size = new(860, 480), Content = [area] };
    }

    private static Plate Card()
    {
        var title = new LocalizedText("Summer") { Dock = Side.Bottom, Offset = new(0, 40), Size = new(340, 70), Style = Lettering.Title, Color = Palette.Orange };
        title.Content = [new SkinnableLocalizedText("title"), new SkinnableGraphicColor("title")];
        return new(new(Color.White, Palette.Mist) { Radius = 52, LipColor = Palette.Haze, Lip = 14 }, "Card")
        {
            Size = new(390, 420),
            Content = [new Picture("icons/plant-4") { Size = new(250), Offset = new(0, 44), Content = [new SkinnableImageSprite("picture")] }, title],
        };
    }

    private sealed class Starts(Action start) : Component
    {
        protected override void OnStart() => Tween.Call(0.1f, start);
    }
}
