using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.Boosters.Logic;

/// <summary>The Claw. Its tap only begins the choice of a shooter.</summary>
public sealed class ShuffleLogicController(BoosterLogicServices services) : BoosterLogicController<ShuffleBoosterStat>(BoosterType.Claw, services)
{
    public bool OnShuffleButtonDown()
    {
        SignalBus.Get<VedevIvuveClawBoosterClickedSignal>().Invoke();
        return TryChoosePayment() && UseShuffle();
    }

    public bool UseShuffle() => Services.Boosters.TryUseBooster(BoosterType.Claw);

    public void AddStat(Dictionary<string, object?> dictionary) => dictionary["ShuffleUsage"] = UseCount;
}
