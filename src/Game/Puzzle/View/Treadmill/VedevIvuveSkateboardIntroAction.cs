using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>Draws the eye to the free boards and adds the player's own to them.</summary>
public sealed class VedevIvuveSkateboardIntroAction : GameAction
{
    private readonly VedevIvuveTreadmillView _treadmill;
    private readonly int _count;

    public VedevIvuveSkateboardIntroAction(int priority, int count, VedevIvuveTreadmillView treadmill) : base(priority)
    {
        (_count, _treadmill) = (count, treadmill);
        SignalBus.Get<VedevIvuveLevelUnloadSignal>().Subscribe(Cancel);
    }

    public override void Run()
    {
        base.Run();
        Play().Forget();
    }

    protected override void Dispose() => SignalBus.Get<VedevIvuveLevelUnloadSignal>().Unsubscribe(Cancel);

    private async Task Play()
    {
        try
        {
            await _treadmill.PlayExtraSkateboardAnimation();
            if (_treadmill.Exists() && !IsCancelled)
                _treadmill.RevealExtraSkateboards(_count);
        }
        finally
        {
            if (!IsCancelled)
                Complete();
        }
    }
}
