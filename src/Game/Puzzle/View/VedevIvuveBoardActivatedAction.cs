using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View;

/// <summary>Tells a board that the player may begin, unless the level has ended before.</summary>
public sealed class VedevIvuveBoardActivatedAction : GameAction
{
    private readonly Subscriptions _subscriptions = new();
    private readonly VedevIvuveLevelView _level;

    public VedevIvuveBoardActivatedAction(int priority, VedevIvuveLevelView level) : base(priority)
    {
        _level = level;
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelUnloadSignal>(), Cancel);
    }

    public override void Run()
    {
        base.Run();
        if (_level.Exists())
            _level.NotifyBoardActivated();
        Complete();
    }

    protected override void Dispose() => _subscriptions.Clear();
}
