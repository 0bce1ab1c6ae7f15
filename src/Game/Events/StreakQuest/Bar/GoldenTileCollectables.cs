using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>Brings the points that were earned in a level to the bar.</summary>
public interface IGoldenTileClaimableCollectable
{
    void PrepareToCollect(int amount);

    /// <param name="action">Called when they have arrived.</param>
    void PlayClaimableAnimation(Action action);
}

/// <summary>A golden tile with a number of points: one stands on the bar, one flies to it.</summary>
public sealed class GoldenTileCollectableVisualiser : Element
{
    public const float SizeOnBar = 118;

    private readonly Label _amount = new(name: "Tile amount") { Inset = default, Style = Lettering.Edged(64) };
    private readonly Scenario _flyScenario;

    /// <param name="place">Where it flies to, from its anchor.</param>
    public GoldenTileCollectableVisualiser(string name, Vector2 place = default) : base(name)
    {
        Size = new(SizeOnBar);
        _flyScenario = new()
        {
            { _ => this.PopIn(0.2f), false }, _ => this.SlideTo(place, 0.2f).Ease(Ease.InBack).Unscaled(),
            new PlaySoundCommand { SoundFxType = SoundFxType.LotusArrived }, _ => Active = false,
        };
        Content = [new Picture("icons/golden-tile") { Inset = default, Shadow = 6 }, _amount, _flyScenario];
    }

    public void Initialize(int collectableAmount) => _amount.Text = $"{collectableAmount}";

    public void InitializeForClaimAnimation(int tileCount, Vector2 start)
    {
        Initialize(tileCount);
        (Active, Alpha, Offset, Scale) = (true, 0, start, Vector3.One);
    }

    public async Task MoveToProgressBarPosition(Action onCompleted)
    {
        await _flyScenario.ExecuteCommandsSafe();
        if (!IsDestroyed)
            onCompleted();
    }
}

/// <summary>The flight of the present bar.</summary>
/// <param name="initialPlace">Where it begins, from the bar's middle.</param>
public sealed class GoldenTileClaimableCollectable(GoldenTileCollectableVisualiser collectable, Vector2 initialPlace) : IGoldenTileClaimableCollectable
{
    public void PrepareToCollect(int amount) => collectable.InitializeForClaimAnimation(amount, initialPlace);

    public void PlayClaimableAnimation(Action action) => collectable.MoveToProgressBarPosition(action).Forget();
}
