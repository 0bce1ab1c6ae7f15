using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Tools.Gallery;

/// <summary>All that texts can do, side by side.</summary>
public static class Texts
{
    private static readonly Color Deep = Color.Hex("#3A2A5C");
    private static readonly Color Plum = Color.Hex("#4B3B86");

    private static readonly TextMaterial Outline = new() { Outline = 8, OutlineColor = Deep, Shadow = 8, ShadowColor = Deep };

    [Template("Texts")]
    public static SceneObject Build()
    {
        var root = new Slot("Texts")
        {
            new Picture(name: "Sky") { Color = Color.Hex("#8272C4"), Inset = new(0) },
            Line(-90, 170, "Well done!", new() { Size = 150, Weight = FontWeight.Black, Material = Outline, Gradient = new(Color.Hex("#FFF3B0"), Color.Hex("#FFB020")) }).With(new CurvedText { CurveScale = 2.4f, VertexCurve = Arc }),

            new Picture(name: "Paper") { Color = Color.Hex("#FBF8FF"), Dock = Side.Top, Offset = new(0, -330), Size = new(1005, 1010) },
            Script(-360, "English", "A new puzzle every day"),
            Script(-480, "Русский", "Новая головоломка каждый день"),
            Script(-600, "العربية", "لغز جديد كل يوم، المستوى 12"),
            Script(-720, "日本語", "毎日あたらしいパズル！"),
            Script(-840, "中文", "每天都有新的谜题"),
            Script(-960, "한국어", "매일 새로운 퍼즐"),
            Script(-1080, "Emoji", "🎉 🚀 ❤️ 👍🏽 🏆 😀"),
            Script(-1200, "Tags", "Win <#FF8A3D>500 coins</color> <sprite=0> <b>today</b>"),

            Line(-1390, 130, "Play on <sprite=0> 900", new() { Size = 100, Weight = FontWeight.Black, Material = new() { Shadow = 6, ShadowColor = Deep } }),
            Line(-1530, 130, "12   20   8", new() { Size = 110, Weight = FontWeight.Black, Material = Outline with { Shadow = 0 } }),
            Fitted(-340, "Short"),
            Fitted(0, "A text of some length"),
            Fitted(340, "A text that goes on and on and still has to find room in its place"),
            Line(-1960, 60, "<b>Bob</b> typed this, so its tags stay", new() { Size = 44 }, plain: true),
            Line(-2040, 300, "Round and round it goes", new() { Size = 80 }).With(new CurvedText()),
        };
        root.Inset = new(0);
        return root;
    }

    private static Curve Arc => new(new(0, 0, 8, 8), new(0.5f, 2), new(1, 0, -8, -8));

    private static Label Line(float top, float height, string text, TextStyle style, bool plain = false) => new(text)
    {
        Dock = Side.Top, Offset = new(0, top), Size = new(1005, height), Style = style, RichText = !plain,
    };

    private static Slot Script(float top, string name, string text)
    {
        var row = new Slot(name) { Dock = Side.Top, Offset = new(0, top), Size = new(1005, 110) };
        row.Add(new Label(name)
        {
            Dock = Side.Left, Offset = new(50, 0), Size = new(200, 110), Color = Color.Hex("#8272C4"),
            Style = new() { Size = 40, Align = TextAlign.Left },
        });
        row.Add(new Label(text)
        {
            Dock = Side.Right, Offset = new(-30, 0), Size = new(720, 110), Color = Plum,
            Style = new() { Size = 56, Align = TextAlign.Left, AutoSize = true },
        });
        return row;
    }

    private static Picture Fitted(float x, string text)
    {
        var box = new Picture(name: "Box") { Color = Color.Hex("#6C59B5"), Dock = Side.Top, Offset = new(x, -1690), Size = new(310, 220) };
        box.Add(new Label(text) { Inset = new(20), Style = new() { Size = 90, AutoSize = true } });
        return box;
    }

    private static T With<T>(this T owner, Component component) where T : SceneObject
    {
        owner.Add(component);
        return owner;
    }
}
