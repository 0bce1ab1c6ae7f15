using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>The backend's own files and pages.</summary>
internal static class StaticContent
{
    /// <summary>What relative addresses begin with; empty without a backend, so that only what was fetched earlier is found.</summary>
    public static string StaticContentUrl(this IBackendConfiguration backend) =>
        string.IsNullOrEmpty(backend.StaticContentHostName) ? "" : backend.StaticContentHostName.TrimEnd('/') + '/';

    /// <summary>Opens a web page outside the game. A link without a host leads to one of the backend's own.</summary>
    public static void OpenPage(this IBackendConfiguration backend, string? link)
    {
        var content = backend.StaticContentUrl() is { Length: > 0 } url ? new Uri(url) : null;
        var page = link is { Length: > 0 } && Uri.TryCreate(content, link, out var address) ? address.AbsoluteUri : null;
        if (page == null && content == null)
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
        else
            new OpenUrlCommand(page).Execute();
    }
}
