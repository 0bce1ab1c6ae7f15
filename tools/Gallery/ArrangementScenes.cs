/*
 * Builds two gallery templates for widgets that arrange, scale, shade or animate other items. The
 * first is a tall panel with one column, in which a title stands above each row of samples. Small
 * factory methods make the samples and put each on a white plate from Field, often the same
 * factory with other numbers so that the results can be compared side by side. The second template
 * lays out flipping tiles and starts them through a tester. Widgets that need targets or a delayed
 * start are created first, set up, and only then placed in their plate.
 */
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Play.Levels.Editor;

namespace Oravine.Tools.Gallery;

/// <summary>The widgets that spread, scale, shade and letter other things.</summary>
internal static class ArrangementScenes
{
    [Template("arrangement")]
    private static SceneObject Arrangement() => new Slot("Arrangement")
    {
        Inset = default,
        Content =
        [
            new Valley(),
            new Panel("Arrangement")
            {
                Size = new(1010, 2100), Offset = new(0, -40),
                Content =
                [
                    new Column(36)
                    {
                        Dock = Side.Top, Offset = new(0, -150),
                        Content =
                        [
                            Title("Spread between two ends"), new Row(30) { Content = [Across(reversed: false), Across(reversed: true), Upright()] },
                            Title("Shadows and shine"),
                            new Row(30) { Content = [Shaded(new(0, 0, 0, 0.35f), 8), Shaded(Palette.Red.WithAlpha(0.5f), -14), Shining(0.05f, 1), Shining(0.15f, -1), Shining(0.6f, 1)] },
                            Title("Growing as two others meet"), new Row(30) { Content = [Between(60), Between(130), Between(220)] },
                            Title("Letters in perspective"), new Row(30) { Content = [Perspective(0.6f), Perspective(-0.6f)] },
                            Title("Letters that pop in"), new Row(30) { Content = [PopIn(1.75f), PopIn(1.5f), PopIn(0)] },
                            Title("Loading, and colours drawn by lot"),
                            new Row(30) { Content = [Loading(), Dot(Channel.Red), Dot(Channel.Green), Dot(Channel.Blue), Dot(Channel.Alpha), Dot(Channel.All)] },
                            Title("Links in a text"),
                            new Label("Read the <link=\"https://oravine.example/terms\"><color=#49B4FF>terms</color></link> and the <link=\"\"><color=#49B4FF>privacy policy</color></link>.")
                                { Style = Lettering.Body, Color = Palette.Plum },
                        ],
                    },
                ],
            },
        ],
    };

    /// <summary>Tiles that flip over, one after the other.</summary>
    [Template("flipping tiles")]
    private static SceneObject Tiles()
    {
        // Kept in a variable because one and the same tester must stand in the scene and receive
        // the delayed ActivateTest call.
        var tester = new RotatingTileTester();
        return new Slot("Tiles") { Inset = default, Content = [new Valley(), .. Flipping(), tester, new Later(tester.ActivateTest, 0)] };
    }

    private static IEnumerable<SceneItem> Flipping()
    {
        var templates = TileVisualizersContainer.Basic.TileVisualizers;
        // Runs over whatever the container holds, so a visualizer added there appears here without
        // a change to this loop.
        for (var i = 0; i < templates.Count; i++)
        {
            // The entries are factories, hence the call after the index: each tile gets a
            // visualizer of its own.
            var (tile, type) = (new Plate(new(Color.White) { Radius = 40, LipColor = Palette.Haze, Lip = 10 }) { Size = new(170) }, templates[i]());
            // The controller refers to the same plate and visualizer that lie beside it in the
            // slot. The positions are centred for five tiles: index 0 lands at x = (0 - 2) * 200 =
            // -400, index 2 at 0 and index 4 at 400.
            yield return new Slot("Tile") { Content = [tile, type, new RotatingTileController(tile, type) { TargetPosition = new((i - 2) * 200, 300, 0) }] };
        }
    }

    private static Label Title(string text) => new(text) { Style = Lettering.Plain(44), Color = Palette.Plum };

    private static Plate Field(float width, float height, params SceneItem[] content) =>
        new(new(Color.White) { Radius = 48, LipColor = Palette.Haze, Lip = 12 }) { Size = new(width, height), Content = [.. content] };

    /// <summary>
    /// Makes three new pictures on each call, medal-1 to medal-3, so no two layout groups share an
    /// item.
    /// </summary>
    private static SceneItem[] Medals() => [.. Enumerable.Range(1, 3).Select(place => (SceneItem)new Picture($"icons/medal-{place}") { Size = new(64) })];

    /// <summary>
    /// Both directions use the same medals and paddings, so the order of the medals is the only
    /// thing that should differ between the two plates.
    /// </summary>
    private static Plate Across(bool reversed) =>
        Field(320, 200, new HorizontalEndPointsLayoutGroup { Inset = new(50), PaddingLeft = 10, PaddingRight = 10, VerticalOffset = 6, ReverseArrangement = reversed, Content = Medals() });

    private static Plate Upright() => Field(160, 200, new EndPointsLayoutGroup { Inset = new(0, 0, 48, 60), Content = Medals() });

    /// <summary>
    /// One number gives both axes with opposite signs: 8 becomes (8, -8) and -14 becomes (-14, 14),
    /// which throws the shadow to the other side.
    /// </summary>
    private static Plate Shaded(Color color, float offset) =>
        Field(150, 170, new Picture("icons/crown") { Size = new(120), Content = [new MasterDissolveUIShadow { ShadowColor = color, ShadowOffset = new(offset, -offset) }] });

    private static Plate Shining(float shininess, float fromRight) => Field(150, 170, new Picture("icons/coin")
    {
        Size = new(120), Content = [new SpriteSpecularHelper { Shininess = shininess, LightRight = new(fromRight, 0, 0) }],
    });

    /// <summary>
    /// Places two magnets evenly around the middle, for example at x = -30 and 30 for a distance of
    /// 60, with the star between them that the scaler belongs to.
    /// </summary>
    private static Plate Between(float distance)
    {
        var (left, right) = (new Picture("icons/magnet") { Size = new(64) }, new Picture("icons/magnet") { Size = new(64) });
        (left.Offset, right.Offset) = (new(-distance / 2, 0), new(distance / 2, 0));
        // The reference distance is fixed at 130 instead of being taken from the targets. The
        // three samples at 60, 130 and 220 therefore lie below, at and above it.
        var scaler = new DistanceBasedScaler { AutoSetTargetsDistance = false, TargetsDistance = 130, MaxScale = new(1.8f) };
        scaler.SetTargets(left, right);
        return Field(280, 170, left, right, new Picture("icons/star") { Size = new(70), Content = [scaler] });
    }

    private static Plate Perspective(float strength)
    {
        // The strength is the only difference between the samples, and its sign turns the effect
        // round; the ground angle is the same for both.
        var effect = new TextPerspectiveEffect();
        effect.SetPerspectiveStrength(strength);
        effect.SetGroundAngle(0.3f);
        return Field(400, 180, new Label("Far away\nand near") { Inset = new(20), Style = Lettering.Title, Color = Palette.Violet, Content = [effect] });
    }

    /// <summary>
    /// The start times are staggered, so a single moment shows the samples at different stages: at
    /// 1.75 seconds one has just begun, one has run for 0.25 and one for 1.75.
    /// </summary>
    private static Plate PopIn(float start)
    {
        var effect = new TmpPopInEffect { CurveScale = 14, LetterPopUpTime = 0.25f };
        // Starts fully transparent, since the finished text would otherwise be visible until the
        // effect begins.
        var label = new Label("Well done") { Inset = new(10), Style = Lettering.On(Tone.Yellow, 48), Color = Palette.Yellow, Alpha = 0 };
        label.Add(effect);
        label.Add(new Later(() =>
        {
            // The label has to become visible before the effect plays, or the letters would pop in
            // unseen.
            label.Alpha = 1;
            effect.PlayPopInAnimation();
        }, start));
        return Field(280, 150, label);
    }

    private static Plate Loading() => Field(130, 130, new Picture("icons/loading") { Size = new(70), Content = [new LoadingCircle { PlaysOnEnable = true }] });

    /// <summary>
    /// All dots start from the same lilac, which leaves the channel as the only cause of a
    /// difference in how they are drawn.
    /// </summary>
    private static Plate Dot(Channel channel) => Field(130, 130, new Picture { Size = new(64), Color = Palette.Lilac, Content = [new RandomizeImageColor(channel)] });
}
