using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>Keys in the air: each opens its group when it arrives.</summary>
public sealed class KeyFlights(BoardClock clock, VedevIvuveConfiguration configuration) : IVedevIvuveService
{
    // In which a key comes to the head of its column.
    private const float HeadSeconds = 0.3f;

    private readonly HashSet<int> _keys = [];
    private VedevIvuveLevelState _state = null!;

    /// <summary>While a key flies, what it will open still counts as closed, but the player is not stuck.</summary>
    public bool IsAnyKeyInFlight => _keys.Count > 0;

    public bool IsInFlight(int keyId) => _keys.Contains(keyId);

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => _state = state;

    public void DeinitializeLevel()
    {
        _keys.Clear();
        _state = null!;
    }

    /// <param name="isPicked">The claw takes it from its place.</param>
    public void Begin(int keyId, bool isPicked)
    {
        _keys.Add(keyId);
        if (isPicked)
            Fly(keyId);
        else
            clock.Board.After(HeadSeconds, () => Fly(keyId));
    }

    private void Fly(int keyId)
    {
        var seconds = FlightSeconds(keyId);
        SignalBus.Get<VedevIvuveKeyFliesSignal>().Invoke(keyId, seconds);
        clock.Board.After(seconds, () => Arrive(keyId));
    }

    private void Arrive(int keyId)
    {
        _keys.Remove(keyId);
        SignalBus.Get<UnlockerActivatedSignal>().Invoke(keyId);
        SignalBus.Get<VedevIvuveDestroyMachineSignal>().Invoke(new VedevIvuveDestroyMachineSignalPayload(
            keyId, VedevIvuveMachineDestroyAnimationType.Normal, VedevIvuveMachineDestroyLocation.Queue));
        _state.World.DestroyEntity(keyId);
    }

    private float FlightSeconds(int keyId)
    {
        var isWallKey = _state.World.GetEntity(keyId)!.GetComponent<ViewComponent>().ViewTypeId == ViewTypeIds.RemovableWallKey;
        var flight = isWallKey
            ? configuration.RemovableWallAnimationsConfiguration.CurvedFlight
            : configuration.ChainBlockerAnimationsConfiguration.KeyToChain;
        return flight.PrepareDelay + flight.Duration;
    }
}
