using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;

namespace Oravine.Game.Play.GameLoop;

/// <summary>What is shown after a board: a cup and the way to the next one, or why it is over and another try.</summary>
public static class BoardResult
{
    public static void ShowWon(int board, int earnings, Action next)
    {
        var rays = new Picture("backgrounds/win-rays") { Size = new(3300), Offset = new(0, 320) };
        var headline = new Headline(Text.Of("BOARD_WON", "Well done!"), textSize: 116) { Size = new(840, 224), Dock = Side.Top, Offset = new(0, -392) };
        var cup = new Picture("icons/cup") { Size = new(440), Shadow = 16, Dock = Side.Top, Offset = new(0, -760) };
        var screen = new Slot("Result")
        {
            Inset = default, Alpha = 0,
            Content =
            [
                OnTop(), new Dim(), new Scenery("backgrounds/win-glow"), rays, FallingPaper(), headline, cup,
                new Label(Text.Of("BOARD_CLEARED", "Level {0} cleared", board)) { Style = Lettering.Plain(64), Color = Palette.Mist, Dock = Side.Top, Size = new(900, 90), Offset = new(0, -1270) },
            ],
        };
        if (earnings > 0)
            screen.Add(Earned(earnings));
        screen.Add(ButtonOn(screen, Text.Of("NEXT_BOARD", "Next"), next, -1700));
        Stage.Add(screen);

        screen.FadeTo(1, 0.2f);
        rays.TurnBy(new(0, 0, 360), 60).Ease(Ease.Linear).Loops(-1);
        headline.PopIn();
        cup.PopIn(0.5f);
    }

    public static void ShowOver(Text title, Text reason, string icon, Text button, Action next)
    {
        var panel = new Panel(title) { Size = new(900, 1060) };
        var screen = new Slot("Result") { Inset = default, Content = [OnTop(), new Dim(), panel] };
        panel.Content =
        [
            new Picture(icon) { Size = new(300), Shadow = 12, Dock = Side.Top, Offset = new(0, -190) },
            new Label(reason) { Dock = Side.Top, Offset = new(0, -530), Size = new(740, 170), Style = Lettering.Plain(54), Color = Palette.Plum },
            ButtonOn(screen, button, next, -740),
        ];
        Stage.Add(screen);
        panel.PopIn();
    }

    private static Plate Earned(int coins) => new(new(Palette.Deep) { Radius = 72 })
    {
        Size = new(600, 192), Dock = Side.Top, Offset = new(0, -1420),
        Content = [new Row(40) { Content = [new Picture("icons/coin") { Size = new(168) }, new Label($"+{coins}") { Style = Lettering.OneLine(100, FontWeight.Black) }] }],
    };

    private static ParticleElement FallingPaper() => new(new()
    {
        Duration = 10, Loops = true, Rate = 26, Maximum = 260, Shape = new BoxShape(new(1300, 0, 0), -Vector3.UnitY), Life = (6, 8), StartSpeed = (260, 460),
        StartSize = (24, 46), StartTurn = (0, 360), TurnSpeed = (-220, 220),
        StartColor = new((0, Palette.Red), (0.25f, Palette.Yellow), (0.5f, Palette.Green), (0.75f, Palette.Blue), (1, Palette.Pink)),
    }, "Paper") { Sprite = Pictures.Get("toys/crumb", 64), Dock = Side.Top, Offset = new(0, 60) };

    private static Canvas OnTop() => new() { Layer = SortingLayers.Popups };

    private static BigButton ButtonOn(SceneObject screen, Text text, Action next, float y) => new(text, () =>
    {
        screen.Destroy();
        next();
    }) { Size = new(640, 208), Dock = Side.Top, Offset = new(0, y) };
}
