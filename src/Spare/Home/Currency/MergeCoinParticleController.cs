namespace Oravine.Game.Home.Currency;

/// <summary>So many coins, rising from where they were earned until they fade.</summary>
public sealed class MergeCoinParticleController : Element
{
    private readonly Label _amount = new() { Style = Lettering.On(Palette.Umber, 64) };
    private Sequence? _sequence;

    public MergeCoinParticleController() : base("Earned coins")
    {
        Active = false;
        Add(new Row(12) { Content = [new Picture("icons/coin") { Size = new(80), MinSize = new(80) }, _amount] });
    }

    public float RiseTime { get; init; } = 1;

    public float FadeOutTime { get; init; } = 0.3f;

    public float RiseDistance { get; init; } = 120;

    public float InitialDelay { get; init; }

    public void StartAnimation(int coins, Vector3 from)
    {
        _sequence?.Kill();
        (Active, Alpha, WorldPosition) = (false, 1, from);
        _amount.Text = $"{coins}";
        _sequence = new Sequence()
            .InsertCallback(InitialDelay, () => Active = true)
            .Insert(InitialDelay, this.SlideTo(Offset + new Vector2(0, RiseDistance), RiseTime))
            .Insert(InitialDelay + RiseTime - FadeOutTime, this.FadeTo(0, FadeOutTime));
    }
}
