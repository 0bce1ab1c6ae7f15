namespace Oravine.Game.Base.Analytics.Parameters;

/// <summary>
/// A feature's share of what events tell. The feature binds it in its own installer; the parameters of a feature that
/// has no source are absent.
/// </summary>
public interface IParameterSource
{
    /// <summary>Is asked for every group, and adds nothing for those that are not its own.</summary>
    void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent);
}

/// <summary>Asks all features for a group of parameters.</summary>
/// <param name="sources">Found with the first event, since most of what they read reports events itself.</param>
public sealed class ParameterSources(Lazy<IParameterSource[]> sources)
{
    public void Add(IAnalyticsEvent analyticsEvent, params ReadOnlySpan<ParameterGroup> groups)
    {
        foreach (var group in groups)
        {
            foreach (var source in sources.Value)
                source.AddParameters(group, analyticsEvent);
        }
    }
}
