using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Hands out the bars of the chapters' stages. A bar has the id of its chapter.</summary>
public interface IProgressBarService
{
    /// <summary>The listener is called with each change of the bar, once however often it is added.</summary>
    void AddListenerToProgressBarReceived(string progressBarID, Action<ExtendedProgressBarData>? listener);

    void RemoveProgressBarReceivedListener(string progressBarID, Action<ExtendedProgressBarData>? listener);

    ExtendedProgressBarData? GetProgressBarDataByID(string? progressBarID);

    /// <summary>Nobody can set the bars from outside: false.</summary>
    bool UpdateProgress<T>(IReadOnlyDictionary<string, T> progress);
}

public sealed class ExpeditionProgressBarService(IExpeditionDataProvider dataProvider) : IProgressBarService, IExpeditionScopedService
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<string, Action<ExtendedProgressBarData>> _listeners = [];

    public Task InitializeAsync()
    {
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<ExpeditionStageDataChangedSignal>(), OnStageDataChanged);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void AddListenerToProgressBarReceived(string progressBarID, Action<ExtendedProgressBarData>? listener)
    {
        if (listener == null)
            return;
        RemoveProgressBarReceivedListener(progressBarID, listener);
        _listeners[progressBarID] = _listeners.GetValueOrDefault(progressBarID) + listener;
    }

    public void RemoveProgressBarReceivedListener(string progressBarID, Action<ExtendedProgressBarData>? listener)
    {
        if (!_listeners.TryGetValue(progressBarID, out var listeners))
            return;
        if (listeners - listener is { } rest)
            _listeners[progressBarID] = rest;
        else
            _listeners.Remove(progressBarID);
    }

    public ExtendedProgressBarData? GetProgressBarDataByID(string? progressBarID) => dataProvider.GetProgressBarDataById(progressBarID);

    public bool UpdateProgress<T>(IReadOnlyDictionary<string, T> progress) => false;

    private void OnStageDataChanged(string progressBarID)
    {
        if (_listeners.TryGetValue(progressBarID, out var listeners) && GetProgressBarDataByID(progressBarID) is { } bar)
            listeners(bar);
    }
}
