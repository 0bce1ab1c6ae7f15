using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Sinks;

namespace Oravine.Game.Tests.Base.Analytics.Catalogue;

/// <summary>A last sink in a running game, which hears every event from the moment it is made.</summary>
internal sealed class SentEvents : IAnalyticsWrapper
{
    public SentEvents(TestGame game)
    {
        game.Services.Instance<IAnalyticsWrapper>(this);
        AnalyticsWrapperSender.Instance.RefreshWrappers();
    }

    public List<IAnalyticsEvent> All { get; } = [];

    public AnalyticsSdkIdFlags IdFlag => AnalyticsSdkIdFlags.All | AnalyticsSdkIdFlags.AppLovin;

    /// <summary>The values of the named parameters with blanks between them; "-" for one that is absent.</summary>
    public static string Read(IEnumerable<KeyValuePair<string, object?>> parameters, string keys)
    {
        var values = parameters.ToDictionary();
        return string.Join(' ', keys.Split(' ').Select(key => FormattableString.Invariant($"{values.GetValueOrDefault(key, "-")}")));
    }

    public void SendEvent(IAnalyticsEvent evt) => All.Add(evt);

    /// <summary>One line for each event of that name.</summary>
    public IEnumerable<string> Read(string name, string keys) => [.. All.Where(sent => sent.Name == name).Select(sent => Read(sent.AsDictionary(), keys))];
}
