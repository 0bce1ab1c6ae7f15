using Oravine.Game.Base.Configuration.States.Transport;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>Sorts the failures of a reply. A reply without a list of them has none.</summary>
public static class StateResponseUtility
{
    public static string[] GetMissingDomains(IEnumerable<StateFailResponse> failResponses) =>
        [.. failResponses.Where(failure => failure.IsMissing).Select(failure => failure.Domain)];

    /// <summary>The failures of domains that this client knows.</summary>
    public static StateFailResponse[] GetCompatibleFailedResponses(IReadOnlySet<string> compatibleDomains, IEnumerable<StateFailResponse>? failResponses) =>
        [.. (failResponses ?? []).Where(failure => compatibleDomains.Contains(failure.Domain))];
}
