using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>
/// Shows the player's own skateboards in their turn at the start of a level, and ends with the attempt: on a board that
/// stands still it would never be over, and the way out of the level waits for it.
/// </summary>
public sealed class VedevIvuveSkateboardIntroAction : GameAction
{
    private readonly Subscriptions _subscriptions = new();
    private readonly ExtraSkateboards _skateboards;
    private readonly int _count;

    public VedevIvuveSkateboardIntroAction(int priority, int count, ExtraSkateboards skateboards) : base(priority)
    {
        (_count, _skateboards) = (count, skateboards);
        _subscriptions
            .On(SignalBus.Get<VedevIvuveLevelUnloadSignal>(), Cancel)
            .On(SignalBus.Get<LevelAttemptClosedSignal>(), Cancel);
    }

    public override void Run()
    {
        base.Run();
        Play().Forget();
    }

    protected override void OnInterrupted() => Abandon();

    protected override void Dispose()
    {
        _subscriptions.Clear();
    }

    private async Task Play()
    {
        try
        {
            await _skateboards.PlayInventoryAnimationAndRevealAsync(_count, () => IsCancelled);
        }
        finally
        {
            if (!IsCancelled)
                Complete();
        }
    }
}
