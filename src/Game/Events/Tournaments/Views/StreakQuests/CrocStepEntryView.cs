namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>One leaf of the path, or the bank before the first, and where the figures stand on it.</summary>
public sealed class CrocStepEntryView : Element
{
    private const float SinkingSeconds = 0.4f;

    // The player's own figure stands in front.
    private static readonly Vector2[] PlayersTargets =
        [new(0, -30), new(-104, 4), new(104, 4), new(-54, 50), new(54, 50), new(-146, -34), new(146, -34), new(0, 70)];

    private readonly Picture _leaf = new(null, "Leaf") { Size = new(430, 275), Offset = new(0, -52) };

    public CrocStepEntryView(RoundPictures look, int step, int goal) : base($"Step {step}")
    {
        look.Dress(_leaf, step == goal ? 2 : 1);
        _leaf.Active = step > 0;
        Add(_leaf);
    }

    /// <summary>On the path.</summary>
    public Vector2 TargetOf(int figure) => Offset + PlayersTargets[figure % PlayersTargets.Length];

    public void Shake() => _leaf.PunchScale(new(0.1f), 0.35f, 4);

    public void Fall()
    {
        _leaf.SlideTo(_leaf.Offset - new Vector2(0, 46), SinkingSeconds);
        _leaf.ScaleTo(0.7f, SinkingSeconds);
        _leaf.FadeTo(0, SinkingSeconds).OnComplete(() => Active = false);
    }
}
