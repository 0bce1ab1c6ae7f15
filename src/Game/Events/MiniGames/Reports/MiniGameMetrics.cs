using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.MiniGames.Reports;

/// <summary>One count of something that happened.</summary>
/// <param name="Action">What.</param>
public sealed record MiniGameMetric(string? Action, params MetricDimension[] Dimensions)
{
    public float? Value { get; init; }
}

/// <summary>Counts what the keyed signals of mini-games tell, whichever event they are about. A game derives its own for what only it has.</summary>
public abstract class MiniGameMetrics(IMetricsReporter metricsReporter, ILogger logger) : IService
{
    private readonly List<Action> _endings = [];

    public virtual Task InitializeAsync()
    {
        Listen();
        return Task.CompletedTask;
    }

    public virtual Task DeinitializeAsync()
    {
        _endings.ForEach(end => end());
        _endings.Clear();
        return Task.CompletedTask;
    }

    protected static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    protected abstract void Listen();

    protected void Count<TSignal>(string handlerName, Func<MiniGameMetric> describe) where TSignal : BaseSignal, new() =>
        Listen<TSignal>(handlerName, _ => describe());

    /// <param name="describe">Null for what is not counted.</param>
    protected void Count<TSignal, TPayload>(string handlerName, Func<TPayload, MiniGameMetric?> describe) where TSignal : BaseSignal, new() =>
        Listen<TSignal>(handlerName, arguments => arguments is [_, TPayload payload, ..] ? describe(payload) : null);

    protected void Send(string handlerName, string eventId, Func<MiniGameMetric?> describe) => Reporting.Try(
        () =>
        {
            if (describe() is { } metric)
                metricsReporter.Send(MiniGameConst.MiniGame, metric.Value ?? 0, [new("type", metric.Action ?? ""), new("event_id", eventId), .. metric.Dimensions]);
        },
        e => logger.Error($"Error reporting {handlerName}. {e}", MiniGameUtils.LogTag));

    private void Listen<TSignal>(string handlerName, Func<object?[], MiniGameMetric?> describe) where TSignal : BaseSignal, new()
    {
        var signal = SignalBus.Get<TSignal>();
        Action<ISignal, object?[]?> handler = (_, arguments) =>
        {
            if (arguments is [string eventId, ..])
                Send(handlerName, eventId, () => describe(arguments));
        };
        signal.Subscribe(handler);
        _endings.Add(() => signal.Unsubscribe(handler));
    }
}
