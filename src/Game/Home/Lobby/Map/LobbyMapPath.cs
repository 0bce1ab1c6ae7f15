namespace Oravine.Game.Home.Lobby.Map;

/// <summary>The five slots at their places on the valley's path, and their way from one place to the next.</summary>
public sealed class LobbyMapPath : Element
{
    private const float MoveDelay = 0.35f;
    private const float MoveSeconds = 0.6f;
    private const float HopHeight = 70;

    // Where the path runs, from the middle of the display's lower edge, and how wide a marker is at that distance.
    private static readonly (Vector2 Place, float Width)[] Stops =
    [
        (new(-79, 645), 370), (new(238, 1025), 260), (new(-199, 1243), 224), (new(155, 1452), 175), (new(-87, 1600), 146),
    ];

    public LobbyMapPath(bool isRevamped) : base("Path")
    {
        Inset = default;
        Items = [.. Stops.Select(stop => new LobbyMapLevelPreviewItem(stop.Width, isRevamped) { Anchor = Side.Bottom, Offset = stop.Place })];
        var now = Items[0];
        now.Marker.Name = "Now";
        Content = [.. Items.Skip(1).Reverse()];
        if (isRevamped)
        {
            now.Content = [Marks.Sparkle(180, 180, 76), Marks.Sparkle(-196, 56, 52), Marks.Sparkle(204, -70, 40)];
            Add(new Rays { Anchor = Side.Bottom, Offset = Stops[0].Place + new Vector2(0, 200), Size = new(900) });
        }

        Add(now);
    }

    /// <summary>The nearest first.</summary>
    public IReadOnlyList<LobbyMapLevelPreviewItem> Items { get; }

    /// <summary>Ends all motion, and puts each slot at its own place.</summary>
    public void Reset()
    {
        Tweens.Kill(this);
        foreach (var (i, item) in Items.Index())
        {
            item.ResetMotion();
            item.Offset = Stops[i].Place;
        }
    }

    /// <summary>Each slot but the first hops to the place before it.</summary>
    public Tween MoveOn() => Tween.To(0f, 1f, MoveSeconds, ShowWay).Ease(Ease.InOutSine).Delay(MoveDelay).Unscaled().Of(this);

    /// <summary>A level appears at the far end.</summary>
    public void GreetFarthest() => Items[^1].PopIn();

    private void ShowWay(float share)
    {
        for (var i = 1; i < Stops.Length; i++)
        {
            var (from, to) = (Stops[i], Stops[i - 1]);
            Items[i].Offset = Vector2.Lerp(from.Place, to.Place, share) + new Vector2(0, HopHeight * MathF.Sin(share * MathF.PI));
            Items[i].Scale = new(float.Lerp(1, to.Width / from.Width, share));
        }
    }
}
