using Oravine.Game.Interface.Widgets;

namespace Oravine.Tools.Gallery;

internal static class TextScenes
{
    private static readonly TextMaterial Outlined = new() { Outline = 7, OutlineColor = Palette.Deep };

    private static readonly TextStyle Title = new()
    {
        Size = 160, Weight = FontWeight.Black, Gradient = new(Color.Hex("#FFF6C4"), Color.Hex("#FFB020")),
        Material = Outlined with { Outline = 12, Shadow = 10 },
    };

    private static readonly Curve Arc = new(new(0, 0, 8, 8), new(0.5f, 2), new(1, 0, -8, -8));

    /// <summary>All that texts can do, side by side.</summary>
    [Template("texts")]
    private static SceneObject Texts() => new Picture(name: "texts")
    {
        Inset = default, Color = Palette.Lilac,
        Content =
        [
            Bent(new("Well done!") { Dock = Side.Top, Offset = new(0, -110), Size = new(1000, 200), Style = Title }, Arc, 2.6f),
            new Panel
            {
                Dock = Side.Top, Offset = new(0, -400), Size = new(1000, 1010),
                Content =
                [
                    new Column(6)
                    {
                        Inset = new(56, 40), StretchAcross = true,
                        Content =
                        [
                            Sample("English", "A new puzzle every day"),
                            Sample("Русский", "Новая головоломка"),
                            Sample("العربية", "لغز جديد كل يوم، المستوى 12"),
                            Sample("日本語", "毎日あたらしいパズル！"),
                            Sample("中文", "每天都有新的谜题"),
                            Sample("한국어", "매일 새로운 퍼즐"),
                            Sample("Emoji", "🎉 🚀 ❤️ 👍🏽 🏆 😀"),
                            Sample("Colours", "Win <#FF8A3D>500 coins</color> <b>today</b>"),
                        ],
                    },
                ],
            },
            new Row(30)
            {
                Dock = Side.Top, Offset = new(0, -1500), Size = new(1000, 210),
                Content = [Fitted("Short"), Fitted("A text of some length"), Fitted("A text that goes on and on and still finds room in its place")],
            },
            Toy("12", Palette.Red, -300),
            Toy("8", Palette.Yellow, -100),
            Toy("20", Palette.Blue, 100),
            Toy("4", Palette.Green, 300),
            new BigButton("Play on <sprite=0> 900") { Dock = Side.Top, Offset = new(0, -1980), Size = new(760, 224) },
            Bent(new("Round and round it goes") { Dock = Side.Bottom, Offset = new(0, 110), Size = new(1000, 80), Style = Lettering.Plain(56) }, null, 1),
            new Label("Up and down it follows") { Dock = Side.Bottom, Offset = new(0, 20), Size = new(1000, 80), Style = Lettering.Plain(56),
                Content = [new BetterCurveText { CurveScale = 8, UseRectBounds = true }] },
        ],
    };

    private static Label Bent(Label label, Curve? curve, float scale)
    {
        var effect = new CurvedText { CurveScale = scale };
        label.Add(effect);
        effect.VertexCurve = curve ?? effect.VertexCurve;
        return label;
    }

    private static Row Sample(string name, string text) => new(20, name)
    {
        MinSize = new(0, 108),
        Content =
        [
            new Label(name) { Size = new(200, 100), Color = Palette.Lilac, Style = new() { Size = 40, Align = TextAlign.Left } },
            new Label(text) { Size = new(660, 100), Color = Palette.Plum, Style = Lettering.OneLine(56) with { Align = TextAlign.Left } },
        ],
    };

    private static Plate Fitted(string text) => new(new(Palette.Violet) { Radius = 40, LipColor = Palette.Plum, Lip = 10 })
    {
        Size = new(310, 210),
        Content = [new Label(text) { Inset = new(24, 24, 16, 26), Style = new() { Size = 90, AutoSize = true } }],
    };

    private static Plate Toy(string number, Color color, float x) => new(new(color) { Radius = 60, Drop = 8 })
    {
        Dock = Side.Top, Offset = new(x, -1780), Size = new(140),
        Content = [new Label(number) { Inset = default, Style = new() { Size = 76, Weight = FontWeight.Black, Material = Outlined } }],
    };
}
