namespace Oravine.Game.Economy.Ads.Network.StandIn;

/// <summary>The game's own strip in the place of a banner. It takes no taps, and what stands at the foot of a level makes room for it.</summary>
public sealed class OwnAdStrip(Picture plate) : Component
{
    public const string Template = "Ads/Banner";

    private const float Height = 110;

    // Above the screens, and below the first pop-up.
    private const int Order = 149;

    public Color Background { set => plate.Color = value; }

    protected override void OnCreate()
    {
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Screens, Order);
    }

    protected override void OnEnable() => BannerSpace.Height = Height;

    protected override void OnDisable() => BannerSpace.Height = 0;

    [Template(Template)]
    private static SceneObject Build()
    {
        var plate = new Picture { Inset = default, Color = Palette.Plum };
        var words = new Label(Text.Of("ads_strip_text")) { Style = Lettering.Plain(46), Color = Color.White };
        return new Slot("Banner advert")
        {
            Anchor = Side.Bottom,
            Pivot = Side.Bottom,
            Size = new(Display.Width, Height),
            Content =
            [
                plate,
                new Row(24) { Inset = default, Content = [new Picture("icons/plant-4") { Size = new(84), MinSize = new(84) }, words] },
                new OwnAdStrip(plate),
            ],
        };
    }
}
