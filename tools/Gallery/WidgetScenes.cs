using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Paging;

namespace Oravine.Tools.Gallery;

/// <summary>The widgets that lay out, measure and fill what the kit draws.</summary>
internal static class WidgetScenes
{
    [Template("widgets")]
    private static SceneObject Widgets() => new Slot("Widgets")
    {
        Inset = default,
        Content =
        [
            new Valley(),
            new Panel("Widgets")
            {
                Size = new(1010, 2100), Offset = new(0, -40),
                Content =
                [
                    new Column(44)
                    {
                        Dock = Side.Top, Offset = new(0, -150),
                        Content =
                        [
                            Title("Bars with tips"), Bar(0.15f), Bar(0.6f), new Row(60) { Content = [Ring(0.2f, true), Ring(0.7f, true), Ring(0.7f, false)] },
                            Title("Words that flow"), Words(Alignment.UpperLeft), Words(Alignment.UpperCenter),
                            Title("A pager"), Pager(),
                            Title("A list of a thousand rows"), List(),
                        ],
                    },
                ],
            },
        ],
    };

    /// <summary>A lotus that opens, one that breathes, and the bud.</summary>
    [Template("lotus")]
    private static SceneObject Lotus()
    {
        var flowers = Enumerable.Range(0, 3).Select(_ => LotusAnimationController.Build(400)).ToList();
        flowers[0].Add(new Starts(() => flowers[0].Get<LotusAnimationController>()!.PlayLotusAnimation()));
        flowers[1].Add(new Starts(() => flowers[1].Get<LotusAnimationController>()!.OnlyLoopLotusAnimation()));
        return new Slot("Lotuses") { Inset = default, Content = [new Valley(), new Column(100) { Content = [flowers[0], flowers[1], flowers[2]] }] };
    }

    private sealed class Starts(Action start) : Component
    {
        protected override void OnStart() => start();
    }

    /// <summary>Signs on the four edges of a wide sprite, and a reel that turns with its width.</summary>
    [Template("refreshables")]
    private static SceneObject Refreshables()
    {
        var sprite = Show("icons/chest", new(620, 380), 1);
        var reel = new SceneObject("Reel") { Position = new(0, 620, 0), Content = [Show("icons/gear", new(220), 2)] };
        var turn = new WireSpriteSizeToRotation(sprite) { RotationFactor = 0.0005f };
        reel.Add(turn);
        var edges = Enum.GetValues<SpriteEdgeConstraint.Edge>().Select(edge => new SpriteEdgeConstraint(sprite, edge)).ToList();
        var all = new RefreshableSequence([turn, .. edges]);
        var root = new SceneObject("Refreshables") { new SceneObject("Sprite") { sprite }, reel, all, new Later(all.Refresh, 0.1f) };
        foreach (var edge in edges)
            root.Add(new SceneObject("Sign") { edge, Show("icons/star", new(110), 3) });
        return root;

        static SpriteRenderer Show(string picture, Vector2 size, int order) => new(Pictures.Get(picture, 400)) { Size = size, Order = order };
    }

    /// <summary>Ribbons of the same make: the pattern of the long ones is repeated, that of the short ones stretched.</summary>
    [Template("ribbons")]
    private static SceneObject Ribbons()
    {
        var pixels = Enumerable.Range(0, 16).SelectMany(x => x < 8 ? new byte[] { 255, 138, 196, 255 } : [251, 248, 255, 255]).ToArray();
        var stripes = new Sprite(new Texture(16, 1, pixels, "stripes") { Repeat = true });
        var root = new SceneObject("Ribbons");
        for (var i = 0; i < 6; i++)
        {
            var ribbon = new SpriteRenderer(stripes) { Size = new(100, 150) };
            var tiling = new StretchTiling(ribbon);
            root.Add(new SceneObject("Ribbon") { Position = new(0, 600 - i * 240, 0), Content = [ribbon, tiling] });
            tiling.Initialize(new() { StretchZoneStart = new(200, 1), StretchZoneEnd = new(500, 2) });
            ribbon.Size = new(100 + i * 160, 150);
        }

        return root;
    }

    /// <summary>Pages that follow the finger, and dots that follow a list.</summary>
    [Template("paging")]
    private static SceneObject Paging()
    {
        var pages = new[] { "icons/gift", "icons/crown", "icons/chest" }
            .Select(icon => (Icon: icon, Item: new PageItem())).ToList();
        var dots = new Row(18);
        var list = new RecyclingList(() => Page("icons/star"), (_, _) => { }, Axis.Horizontal) { Size = new(840, 220), RowLength = 840, Spacing = 0, Content = [new PaginationDotsView(dots)] };
        list.Show(5);
        list.JumpTo(1, offset: 420);
        return new Slot("Paging")
        {
            Inset = default,
            Content =
            [
                new Valley(),
                new Panel("Paging")
                {
                    Size = new(1010, 900),
                    Content =
                    [
                        new Column(40)
                        {
                            Offset = new(0, -50),
                            Content =
                            [
                                new ScrollArea { Size = new(840, 220), Enabled = false, Content = [PagesOf(pages)] },
                                list, dots,
                            ],
                        },
                    ],
                },
            ],
        };
    }

    private static Slot PagesOf(List<(string Icon, PageItem Item)> pages)
    {
        var row = new Slot("Pages") { Size = new(840, 220), Content = [new PagerController([.. pages.Select(page => page.Item)])] };
        foreach (var (icon, item) in pages)
        {
            var page = Page(icon);
            page.Add(item);
            row.Add(page);
        }

        return row;
    }

    /// <summary>Pictures that were loaded, and the stand-in for one that does not come.</summary>
    [PlayedScene("streamed")]
    private static void Streamed(TestGame game)
    {
        game.ExpectError("avatars/missing");
        game.Start().Screens.CloseAllScreensNow();
        Stage.Add(StreamedPictures());
    }

    private static SceneObject StreamedPictures()
    {
        AsyncImage[] images = [new(), new(), new()];
        images[0].Load(new ResourceAsset("icons/crown"));
        images[1].Load(new ResourceAsset("avatars/missing"));
        images[2].Load(new ResourceAsset("icons/gift"));
        return new Slot("Streamed")
        {
            Inset = default,
            Content =
            [
                new Valley(),
                new Panel("Streamed")
                {
                    Size = new(1010, 700),
                    Content = [new Row(30) { Content = [.. images.Select(image => (SceneItem)Framed(image))] }],
                },
            ],
        };
    }

    private static Plate Framed(AsyncImage image)
    {
        image.Inset = new(16);
        return new(new(Color.White) { Radius = 48, LipColor = Palette.Haze, Lip = 12 }) { Size = new(260), Content = [image] };
    }

    private static Label Title(string text) => new(text) { Style = Lettering.Plain(44), Color = Palette.Plum };

    private static Slot Bar(float value)
    {
        var fill = new GenericSlicedFilledImage(MouldPicture.ToSprite(new(Tone.Yellow) { Radius = 32, Lip = 11 }, 64)) { Inset = new(12) };
        var tip = new Picture("icons/star") { Size = new(96) };
        return new Slot("Bar")
        {
            Size = new(800, 88),
            Content = [new Plate(new(Palette.Deep) { Radius = 44 }) { Inset = default }, fill, tip, Progress(fill, tip, value)],
        };
    }

    private static Slot Ring(float value, bool clockwise)
    {
        var fill = new Picture(MouldPicture.ToSprite(new(Palette.Green) { Radius = 100 }, 180))
        {
            Inset = new(10), Mode = PictureMode.Filled, FillMethod = FillMethod.Radial360, FillOrigin = 2, FillClockwise = clockwise,
        };
        var tip = new Picture("icons/arrow") { Size = new(56) };
        return new Slot("Ring")
        {
            Size = new(200),
            Content = [new Plate(new(Palette.Haze) { Radius = 100 }) { Inset = default }, fill, tip, Progress(fill, tip, value)],
        };
    }

    private static GenericProgressBar Progress(Picture fill, SceneObject tip, float value)
    {
        var bar = new GenericProgressBar { FillImage = fill, Tips = [new() { TipRect = tip, TipRotationOffset = 90 }] };
        bar.SetProgress(value);
        return bar;
    }

    private static DynamicFlowLayoutGroup Words(Alignment align)
    {
        var words = new DynamicFlowLayoutGroup { Size = new(840, 0), Spacing = 16, YMargin = 4, Align = align };
        foreach (var word in new[] { "Chips", "wrap", "to", "a new row", "when one", "is full" })
            words.Add(new Badge(word, Palette.Violet));
        return words;
    }

    private static ScrollArea Pager()
    {
        var pages = new Row { Content = [Page("icons/gift"), Page("icons/crown"), Page("icons/chest")] };
        return new ScrollArea(Axis.Horizontal) { Size = new(840, 220), Content = [pages, new ScrollSnap(pages, 840)] };
    }

    private static Slot Page(string icon) => new() { Size = new(840, 220), Content = [new Tile(icon) { Size = new(264, 200) }] };

    private static RecyclingList List()
    {
        var list = new RecyclingList(
            () => new Plate(new(Color.White) { Radius = 36, LipColor = Palette.Haze, Lip = 10 }) { Size = new(800, 110), Content = [new Label { Style = Lettering.Body, Color = Palette.Plum }] },
            (row, index) => ((Label)row.Children[0]).Text = $"Row {index + 1}")
        {
            Size = new(840, 380), RowLength = 110, Spacing = 16, Margin = 16,
        };
        list.Show(1000);
        list.JumpTo(500, offset: 40);
        return list;
    }
}
