/*
 * Keeps the requests in the order they came and lets the last one decide
 * Pointer.TakesSeveralFingers. Callers set and reset under their own keys, while the signal has a
 * key to itself. Each change of the list ends in UpdateState.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>Says whether more than one finger counts; the newest request holds. The game needs no more than one.</summary>
public interface IMultiTouchService
{
    void SetForcedMultiTouchState(string key, bool isMultiTouchEnabled);

    /// <summary>Takes back the newest request of the key.</summary>
    void ResetForcedMultiTouchState(string key);
}

public sealed class MultiTouchService(IErrorReporter errorReporter) : IMultiTouchService, IListener
{
    /// <summary>
    /// Oldest first. After (A, true) and (B, false) several fingers are off; once B is reset, A is
    /// last again and they are on.
    /// </summary>
    private readonly List<(string Key, bool IsEnabled)> _forceSetters = [];

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<EnableUIMultiTouchSignal>(), OnAsked);

    public void SetForcedMultiTouchState(string key, bool isMultiTouchEnabled)
    {
        _forceSetters.Add((key, isMultiTouchEnabled));
        UpdateState();
    }

    public void ResetForcedMultiTouchState(string key)
    {
        // Searched from the end, so a key that was set twice has to be reset twice.
        var index = _forceSetters.FindLastIndex(setter => setter.Key == key);
        if (index < 0)
        {
            errorReporter.ReportError(
                ReportLogTag.Global, nameof(MultiTouchService), nameof(ResetForcedMultiTouchState),
                $"Error occured while trying to remove force set multi touch state by key {key}: force set with this key doesn't exist.", "",
                ELogType.Error, ErrorSource.CUSTOM, "", nameof(ResetForcedMultiTouchState));
            return;
        }

        _forceSetters.RemoveAt(index);
        UpdateState();
    }

    private void OnAsked(bool isEnabled)
    {
        const string key = nameof(EnableUIMultiTouchSignal);
        // The signal holds one entry at most. Asking again moves it to the end, and switching off
        // only withdraws it, so that an older request of another key can still keep several
        // fingers on.
        _forceSetters.RemoveAll(setter => setter.Key == key);
        if (isEnabled)
            _forceSetters.Add((key, true));
        UpdateState();
    }

    public void OnRemoteConfigUpdated() => UpdateState();

    /// <summary>
    /// An empty list does not match the pattern and gives false.
    /// </summary>
    public void UpdateState() => Pointer.TakesSeveralFingers = _forceSetters is [.., var last] && last.IsEnabled;
}
