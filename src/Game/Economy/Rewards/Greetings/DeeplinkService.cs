using System.Web;

namespace Oravine.Game.Economy.Rewards.Greetings;

/// <summary>Knows the latest link with which the game was opened.</summary>
public interface IDeeplinkService
{
    /// <summary>Whether the link has this scheme and host; the query is empty when it has not.</summary>
    bool CheckDeeplink(string scheme, string host, out Dictionary<string, string> query);
}

public sealed class DeeplinkService : IDeeplinkService
{
    public bool CheckDeeplink(string scheme, string host, out Dictionary<string, string> query)
    {
        query = [];
        if (!Uri.TryCreate(Platform.Link, UriKind.Absolute, out var link) || link.Scheme != scheme || link.Host != host)
            return false;

        var fields = HttpUtility.ParseQueryString(link.Query);
        foreach (var name in fields.AllKeys)
        {
            if (!string.IsNullOrEmpty(name))
                query[name] = fields[name] ?? "";
        }

        return true;
    }
}
