using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Common;

/// <summary>A named countdown that views can follow.</summary>
public interface ITimeCounterProvider
{
    string Id { get; }

    BindableProperty<TimeSpan> TimeLeft { get; }
}

/// <summary>Finds countdowns by name. The first provider of a name has it.</summary>
public sealed class TimeCountersHandler
{
    private readonly Dictionary<string, BindableProperty<TimeSpan>> _timeLeft = [];

    public TimeCountersHandler(IReadOnlyList<ITimeCounterProvider> providers, ILogger logger)
    {
        foreach (var provider in providers)
        {
            if (!_timeLeft.TryAdd(provider.Id, provider.TimeLeft))
                logger.Error($"Failed to add timeCounterProvider {provider.Id} because it's already added.");
        }
    }

    public bool TryGetTimeCounterProvider(string id, [NotNullWhen(true)] out BindableProperty<TimeSpan>? property) =>
        _timeLeft.TryGetValue(id, out property);
}
