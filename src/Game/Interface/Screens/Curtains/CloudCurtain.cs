using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Screens.Curtains;

/// <summary>Two banks of clouds that meet in the middle of the display, while the world behind them changes.</summary>
internal sealed class CloudCurtain : Element
{
    private const float Seconds = 0.45f;

    // Enough for the widest window.
    private const int Columns = 4;
    private const float Apart = 720;

    private static readonly Color CloudTop = Color.Hex("#E6DDFB");
    private static readonly Color CloudBottom = Color.Hex("#C3B2F7");
    private static readonly Color Pale = Color.Hex("#EFE8FF");

    // Where the clouds stand on the inner edge of each half, by their share of the display's height.
    private static readonly (float Height, float Size, int Kind)[] Edge = [(0.96f, 860, 1), (0.8f, 980, 3), (0.62f, 900, 2), (0.45f, 1040, 1), (0.28f, 900, 3), (0.12f, 1060, 2), (-0.02f, 900, 1)];

    // Further out a few large ones.
    private static readonly (float Height, float Size, int Kind)[] Inner = [(0.88f, 1080, 2), (0.55f, 1300, 1), (0.22f, 1200, 3)];

    public CloudCurtain(string name) : base(name)
    {
        (Inset, Tappable) = (default, true);
        var (left, right) = (Half("Left clouds", isLeft: true), Half("Right clouds", isLeft: false));
        Closing.Add(_ => Move(right, from: 1.6f, to: 0), wait: false);
        Closing.Add(_ => Move(left, from: -1.6f, to: 0));
        Opening.Add(_ => Move(right, from: 0, to: 1.6f), wait: false);
        Opening.Add(_ => Move(left, from: 0, to: -1.6f));
        Content = [left, right, Closing, Opening];
    }

    public Scenario Closing { get; } = new();

    public Scenario Opening { get; } = new();

    /// <summary>One half of the display, with a bank of clouds that reaches beyond the middle.</summary>
    private static Slot Half(string name, bool isLeft)
    {
        var half = new Slot(name)
        {
            AnchorMin = new(isLeft ? 0 : 0.5f, 0), AnchorMax = new(isLeft ? 0.5f : 1, 1),
            Content = [new Plate(new(CloudTop, CloudBottom)) { Inset = default }],
        };
        for (var column = 0; column < Columns; column++)
        {
            foreach (var (height, size, kind) in Inner)
                half.Add(Cloud(column, height + column % 2 * 0.16f, size, (kind + column) % 3 + 1, column % 2 == 0 ? Color.White : Pale));
        }

        foreach (var (height, size, kind) in Edge)
            half.Add(Cloud(Columns, height, size, kind, Color.White));

        return half;

        // From the far side to the edge that meets the other half.
        Picture Cloud(int column, float height, float size, int kind, Color color) => new($"world/fog-{kind}")
        {
            Anchor = new(isLeft ? 1 : 0, height), Offset = new((isLeft ? -1 : 1) * (Columns - column) * Apart, 0), Size = new(size), KeepShape = true, Color = color,
        };
    }

    private static Tween Move(Slot half, float from, float to) =>
        Tween.To(from, to, Seconds, share => half.Offset = new(share * half.Rect.Width, 0)).Ease(to == 0 ? Ease.OutCubic : Ease.InCubic).Of(half).Unscaled();
}
