using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>The valley behind a screen. It fills the display, however wide the window is.</summary>
public sealed class Valley : Element
{
    /// <summary>With the path of levels.</summary>
    public static readonly Panorama Path = new("valley-path", "valley/sky", "valley/mountains", "valley/meadows", "valley/sides", "valley/path", "valley/front");

    /// <summary>The path of levels in the evening, with its lamps and windows lit and a castle on the horizon.</summary>
    public static readonly Panorama Evening =
        new("valley-evening", "valley/league-sky", "valley/mountains", "valley/meadows", "valley/sides", "valley/path", "valley/front", "valley/evening") { InEvening = 1..6 };

    /// <summary>With the clearing on which a level is played.</summary>
    public static readonly Panorama Clearing = new("valley-clearing", "valley/sky", "valley/mountains", "valley/meadows", "valley/sides", "valley/front", "valley/clearing");

    /// <summary>With a low horizon and no sky, for screens that celebrate in front of a sky of their own.</summary>
    public static readonly Panorama Festival = new("valley-festival", "valley/mountains", "valley/meadows", "valley/sides", "valley/festival") { Lowered = 700, HasSky = false };

    private readonly Panorama _view;

    public Valley(Panorama? view = null) : base("Valley") => (_view, Inset) = (view ?? Path, default);

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        _view.Draw(painter, new(area.Left, area.Bottom, 0), new(area.Width, 0, 0), new(0, area.Height, 0));
        // The player goes on to a level from here, and should not find it bare.
        if ((_view == Path || _view == Evening) && _view.IsReady)
            Clearing.Prepare();
    }
}
