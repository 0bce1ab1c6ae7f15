/*
 * Lays out one page with samples of widgets that move, glow, count or spread things out, grouped
 * under titles. Each sample comes from a helper that builds its parts and joins them to the
 * component that drives them; Field makes the plates that many of them stand on. Samples that must
 * not begin while the page is being built are set off by Later, which gets a callback and its
 * delays. Glitter supplies the particles for both the doubled reward and the fading sparks.
 */
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Tools.Gallery;

/// <summary>The widgets that move, glow, count and spread things out.</summary>
internal static class EffectScenes
{
    [Template("effects")]
    private static SceneObject Effects() => new Slot("Effects")
    {
        Inset = default,
        Content =
        [
            new Valley(),
            new Panel("Effects")
            {
                Size = new(1010, 2100), Offset = new(0, -40),
                Content =
                [
                    new Column(40)
                    {
                        Dock = Side.Top, Offset = new(0, -150),
                        Content =
                        [
                            Title("Slices"), new Row(40) { Content = [Slice(0.3f), Slice(0.05f, "avatars/2"), Slice(0.4f, "avatars/2", clockwise: false), Slice(0.8f, "avatars/2")] },
                            Title("Places for rewards"), new Row(20) { Content = [Rewards(1), Rewards(2), Rewards(5), Rewards(9)] },
                            Title("Durations"), Durations(),
                            Title("A reward that is doubled"), Doubled(),
                            Title("Particles that fade before their parents"), new Row(60) { Content = [Sparks(1), Sparks(0.6f), Sparks(0.3f)] },
                            Title("Counting, wandering, following waypoints"), new Row(60) { Content = [Counter(), Wanderer(), Follower()] },
                        ],
                    },
                ],
            },
        ],
    };

    private static Label Title(string text) => new(text) { Style = Lettering.Plain(44), Color = Palette.Plum };

    private static Plate Field(float width, float height, params SceneItem[] content) =>
        new(new(Color.White) { Radius = 48, LipColor = Palette.Haze, Lip = 12 }) { Size = new(width, height), Content = [.. content] };

    /// <summary>
    /// Without art the shape is tinted green; with art the tint is white, which leaves the
    /// picture's own colours as they are.
    /// </summary>
    private static RadialSlice Slice(float amount, string? art = null, bool clockwise = true) => new(art)
    {
        Size = new(180), FillAmount = amount, FillOrigin = 2, FillClockwise = clockwise, Color = art == null ? Palette.Green : Color.White,
    };

    private static Plate Rewards(int count)
    {
        var rewards = TargetTransformsContainer.Build();
        // Gifts are added at full size and shrunk with their container: at 0.26, one 200 wide
        // takes up 52 of the plate's 200.
        rewards.Scale = new(0.26f);
        // The container chooses the places for the given count, and each place receives one gift.
        foreach (var target in rewards.Get<TargetTransformsContainer>()!.GetPositions(count))
            target.Add(new Tile("icons/gift") { Size = new(200, 184) });
        return Field(200, 200, rewards);
    }

    /// <summary>
    /// The seconds are picked to bring in larger units step by step: 59 seconds; 2 hours, 5 minutes
    /// and 5 seconds; 1 day, 2 hours, 3 minutes and 4 seconds. Each line shows one value in three
    /// formats.
    /// </summary>
    private static Column Durations() => new(8)
    {
        Content = [.. new[] { 59, 7505, 93784 }.Select(seconds => (SceneItem)new Label(string.Join("   ·   ",
            DurationNamingConvention.SecondsToWatchFormat(seconds), DurationNamingConvention.SecondsToOneLetterFormat(seconds),
            DurationNamingConvention.SecondsToLetterFormat(seconds))) { Style = Lettering.Body, Color = Palette.Violet })],
    };

    private static Plate Doubled()
    {
        var coins = new Pill("icons/coin", "250") { Anchor = Side.Left, Offset = new(200, 0) };
        var chest = new Picture("icons/chest") { Anchor = Side.Right, Offset = new(-140, 0), Size = new(160) };
        var burst = new ParticleElement(Glitter());
        // The burst is handed to the badge controller below, so it must not go off by itself when
        // the page appears.
        burst.Source.PlaysOnEnable = false;
        chest.Add(burst);
        var badges = new MultiplicationAnimationController(MultiplicationAnimation.Template, coins, chest, burst.Source);
        // One badge has arrived by the time of the picture, one swings and one flies.
        return Field(860, 220, coins, chest, badges, new Later(badges.SpawnAnimation, 0.45f, 0.85f, 1.75f));
    }

    private static Plate Sparks(float alpha)
    {
        // The opacity component shares a slot with the particles, and that slot is a child of the
        // field whose alpha it is to follow.
        var field = Field(220, 160, new Picture("icons/star") { Size = new(90) }, new Slot { Content = [new ParticleElement(Glitter(loops: true)), new InheritedParticleOpacity()] });
        // Only the field is faded; the particles' own colours are not touched.
        field.Alpha = alpha;
        return field;
    }

    /// <summary>
    /// A looping system sends out particles at a steady rate of 30 and has no burst. One that does
    /// not loop has a rate of 0 and relies on its burst of 40.
    /// </summary>
    private static ParticleSystem Glitter(bool loops = false) => new()
    {
        Loops = loops, Rate = loops ? 30 : 0, Bursts = loops ? [] : [new(0, 40)], Shape = new CircleShape(20), Life = (0.4f, 0.9f),
        StartSpeed = (60, 160), StartSize = (16, 34), StartColor = Palette.Orange, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };

    private static Plate Counter()
    {
        var number = new Label("0") { Style = Lettering.Title, Color = Palette.Plum };
        var counting = new UpdateTextAmountAnimation(4);
        // Counting is set off by Later even without a delay, so it begins when the label and the
        // animation are already part of the field.
        return Field(220, 160, number, counting, new Later(() => counting.UpdateTextAmount(0, 1000, number), 0));
    }

    private static Plate Wanderer() => Field(220, 160, new Picture("icons/ufo") { Size = new(110), Content = [new NoiseTransform { Frequency = 100, Amplitude = 60 }] });

    private static Plate Follower()
    {
        // The places go up the left side, across the top and down the right side. The bottom stays
        // open, and the yoyo loop leads back along the same way.
        var places = new[] { new Vector2(-70, -40), new(-70, 40), new(70, 40), new(70, -40) }
            .Select(place => new Plate(new(Palette.Haze) { Radius = 12 }) { Size = new(24), Offset = place }).ToArray();
        var tween = new TweenWaypoints([.. places.Select(place => new Waypoint(place))]) { Speed = 150, LoopType = WaypointLoop.Yoyo };
        // The tween is a child of the follower and the follower starts inactive, so the walk
        // begins only when Later activates it.
        var follower = new Picture("icons/skateboard") { Size = new(80), Active = false, Content = [tween] };
        // The waypoints have their places once the page is laid out.
        return Field(220, 160, [.. places, follower, new Later(() => follower.Active = true, 0.1f)]);
    }
}
