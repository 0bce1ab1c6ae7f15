using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.MergeGames;

/// <summary>
/// Has the board stored in the frame in which it cost energy. The energy is gone on the disk at once, while the board is otherwise
/// stored a moment later.
/// </summary>
internal sealed class PaidTaps : IDisposable
{
    private readonly string _eventId;
    private readonly IMergeGameEngineActions _actions;
    private readonly IMergeGameEngineCurrencyController _currency;
    private int? _amount;

    public PaidTaps(string eventId, IMergeGameEngineActions actions, IMergeGameEngineCurrencyController currency)
    {
        (_eventId, _actions, _currency) = (eventId, actions, currency);
        actions.SimulationEnded += SaveIfPaid;
    }

    public void Dispose() => _actions.SimulationEnded -= SaveIfPaid;

    // Energy that has come meanwhile hides no payment; it only costs a save too many.
    private void SaveIfPaid()
    {
        if (_currency.CurrencyAmount == _amount)
            return;
        _amount = _currency.CurrencyAmount;
        SignalBus.Get<SaveMergeEngineSnapshotSignal>().Invoke(_eventId);
    }
}
