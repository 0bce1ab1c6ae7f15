using Oravine.Game.Base.Common.Flights;

namespace Oravine.Game.Home.Currency;

/// <summary>How a piece of a reward flies from where it was earned to its counter: in a bow, growing on the way.</summary>
internal static class RewardFlight
{
    private const float PieceSize = 104;

    private static readonly GenericAtoBConfig Way = new()
    {
        MoveAnimationData = new() { Duration = 0.75f, Curve = Curve.EaseInOut() },
        ScaleAnimationData = new() { Duration = 0.25f, Curve = Curve.EaseInOut() },
        MovementCurveOffset = new() { Enabled = true, MinPosition = new(60, 0), MaxPosition = new(260, 0), Distance = 1500 },
    };

    /// <param name="counter">On the counter's object; the piece goes with it.</param>
    public static void Launch(Component counter, string icon, Vector3 from, SceneObject target, Action arrived)
    {
        var flight = new GenericAToB();
        var piece = new Picture(icon) { Size = new(PieceSize), Content = [flight] };
        counter.Owner.Add(piece);
        flight.Play(from, new Vector3(0.3f), target, Vector3.One, Way, counter.DestroyToken, () =>
        {
            piece.Destroy();
            arrived();
        }).Forget();
    }
}
